#pragma once

#include <string_view>

namespace tools {

// Names with their numbers by value: "Level 2" before "Level 10" before "Level 10a".
bool ComesBefore(std::string_view x, std::string_view y);

}  // namespace tools
