#pragma once

#include <string>

namespace meta {

std::string PlayersName();  // as it was typed; that of the hedgehog, who stands for the player, when none was

// In place of "%username%".
std::string WithPlayersName(std::string text, const std::string& name = PlayersName());

}  // namespace meta
