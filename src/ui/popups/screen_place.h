#pragma once

#include "platform/stage/canvas.h"
#include "views/rect.h"

namespace ui {

// Hangs a rectangle so that its pivot lies at this screen pixel, or as close as it can without leaving its container.
void PutOnScreen(views::Rect& rect, platform::Vector2 screen, platform::Vector2 pivot);

// Where a thing of the world is seen, in units of this canvas from its lower left.
platform::Vector2 WorldToUIPosition(const platform::Object& thing, const stage::Canvas& canvas);

}  // namespace ui
