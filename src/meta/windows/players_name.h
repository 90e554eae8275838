#pragma once

#include <string>

namespace meta {

std::string PlayersName();                      // as it was typed; the hedgehog's own when it has none
std::string WithPlayersName(std::string text);  // in place of "%username%"

}  // namespace meta
