#pragma once

#include <string>

namespace meta {

// What the support asks for: player, version, test group and levels, in one line.
std::string SupportLine();

}  // namespace meta
