#pragma once

#include <string>
#include <string_view>

namespace tools {

std::string Lowered(std::string_view text);  // its English and Russian letters

// Names by their letters, whether capital or small, and with their numbers by value: "Level 2" before "level 10".
bool ComesBefore(std::string_view x, std::string_view y);

}  // namespace tools
