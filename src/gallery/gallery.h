#pragma once

namespace gallery {

void Hang();  // every picture of the exhibition, into an empty world

}  // namespace gallery
