#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace platform {

// The end of a message about a word that is none of the known ones: "; there is price" when it nearly is that, "; there
// are en, ru" when they are few.
std::string InPlaceOf(std::string_view word, const std::vector<std::string_view>& known);

}  // namespace platform
