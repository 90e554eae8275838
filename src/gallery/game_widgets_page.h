#pragma once

#include "platform/object.h"

namespace gallery {

// What the game adds to the widgets: things that can be dragged, popups, tooltips, menus, and the blink between scenes.
void HangGameWidgets(platform::Object& wall);

}  // namespace gallery
