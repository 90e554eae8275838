#pragma once

#include <map>
#include <nlohmann/json.hpp>

#include "plain_game/plain_game.h"

namespace boardlab {

using Landings = std::map<const engine::M3Element*, double>;  // of the last move: when each piece is down

// The open level as the labs tell it: its state, goals, pieces, and what covers the squares.
nlohmann::ordered_json ShowBoard(const plain_game::PlainGame& game, const Landings& landings = {});

}  // namespace boardlab
