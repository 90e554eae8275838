#pragma once

#include <string>

namespace meta {

// What the support asks for: player, test group, and the versions of game and levels, in one line.
std::string SupportLine();

}  // namespace meta
