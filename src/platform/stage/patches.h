#pragma once

#include <vector>

#include "platform/stage/painter.h"

namespace stage {

// A picture in pieces, the upper left one first. One with a border is laid out in the given size, in which its corners
// keep theirs if they fit. Without a border or a size it is a single piece in its own size.
std::vector<Patch> PatchesOf(const Sprite& sprite, Vector2 size);
Box Around(const std::vector<Patch>& patches);
Patch Cropped(Patch patch, const Box& kept);  // without width when nothing is left

}  // namespace stage
