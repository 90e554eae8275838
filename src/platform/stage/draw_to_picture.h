#pragma once

#include <functional>

#include "platform/stage/picture.h"
#include "platform/stage/place.h"

namespace stage {

class Painter;

// Draws to memory in place of the screen. Needs an open one, with or without a window; throws without.
Picture DrawToPicture(int width, int height, Color background, const std::function<void(Painter&, Vector2 size)>& draw);

}  // namespace stage
