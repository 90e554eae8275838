#pragma once

#include <string>

namespace meta {

std::string PlayersName();  // as it was typed, for our own texts; the hedgehog's own when it has none

// In place of "%username%".
std::string WithPlayersName(std::string text, const std::string& name = PlayersName());

}  // namespace meta
