#pragma once

#include <string_view>

#include "platform/object.h"

namespace gallery {

// A button for each window, in each of its states. Escape leads back to them.
void HangWindows(platform::Object& wall);
void OpenExhibit(std::string_view name);

}  // namespace gallery
