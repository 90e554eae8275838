#pragma once

#include <vector>

#include "platform/stage/painter.h"

namespace stage {

// A picture in pieces, the upper left one first. In another size, nothing for its own, its corners keep theirs when it
// has a border.
std::vector<Patch> PatchesOf(const Sprite& sprite, Vector2 size);
Box Around(const std::vector<Patch>& patches);
Patch Cropped(Patch patch, const Box& kept);  // without width when nothing is left

}  // namespace stage
