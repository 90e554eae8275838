#pragma once

#include <nlohmann/json.hpp>

#include "engine/rules/rule_rooms.h"

namespace board_state {

// What stands on the board of a level and how far it has got, for who plays it from outside.
nlohmann::ordered_json Show(const engine::RuleRooms& rooms, bool isWon, int coins);

}  // namespace board_state
