#pragma once

#include <vector>

#include "platform/stage/painter.h"

namespace stage {

// A slanted band that brightens a picture in its own colours. It comes in at 0 and has left at 1.
void DrawLight(Painter& painter, Texture& texture, const std::vector<Patch>& patches, const Affine& place,
               double progress, float strength);

}  // namespace stage
