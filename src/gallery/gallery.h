#pragma once

namespace gallery {

void Hang(int page);  // every picture of the exhibition, into an empty world

}  // namespace gallery
