#pragma once

#include <optional>
#include <string_view>

#include "platform/color.h"

namespace stage {

// "#FF8800", with or without the sign; none when it is no colour.
std::optional<platform::Color> ColorFromHex(std::string_view hex);

}  // namespace stage
