#pragma once

#include <functional>

#include "platform/stage/picture.h"
#include "platform/stage/place.h"

namespace stage {

class Painter;

// Draws to memory in place of the screen. While none is open, one without a window opens.
Picture DrawToPicture(int width, int height, Color background, const std::function<void(Painter&, Vector2 size)>& draw);

}  // namespace stage
