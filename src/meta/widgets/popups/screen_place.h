#pragma once

#include "views/rect.h"

namespace meta {

// Hangs a rectangle so that its pivot lies at this screen pixel, or as close as it can without leaving its container.
void PutOnScreen(views::Rect& rect, platform::Vector2 screen, platform::Vector2 pivot);

}  // namespace meta
