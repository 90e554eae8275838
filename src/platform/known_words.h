#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace platform {

// Goes on after a word that is none of the known ones: "; there is price" when it nearly is that, "; there are en, ru"
// when they are few.
std::string InPlaceOf(std::string_view word, const std::vector<std::string_view>& known);

}  // namespace platform
