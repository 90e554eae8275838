#pragma once

#include <string_view>
#include <vector>

namespace platform {

// The one that was probably meant; empty when none is near.
std::string_view NearestWord(std::string_view word, const std::vector<std::string_view>& known);

}  // namespace platform
