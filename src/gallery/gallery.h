#pragma once

namespace gallery {

void Hang(int page);  // hangs all pages into an empty world, and turns to this one

}  // namespace gallery
