#pragma once

#include <string_view>

#include "platform/object.h"

namespace meta {

// A short effect from the pool, at a screen pixel.
void Sparkle(std::string_view effect, platform::Object& parent, platform::Vector2 place);

}  // namespace meta
