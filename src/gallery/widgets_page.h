#pragma once

#include "platform/object.h"

namespace gallery {

// Every widget, in a window that scrolls. What they tell is written into the list beside them.
void HangWidgets(platform::Object& wall);

}  // namespace gallery
