#pragma once

#include "views/rect.h"

namespace meta {

// Hangs a rectangle so that its pivot lies at this screen pixel.
void PutOnScreen(views::Rect& rect, platform::Vector2 screen, platform::Vector2 pivot);

}  // namespace meta
