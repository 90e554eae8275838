#pragma once

#include <set>
#include <vector>

#include "engine/model/board_entities.h"

namespace engine {
class Board;
}

namespace auto_player {

using Pieces = std::set<engine::M3Element*>;

// The sizes of the groups of marbles that will lie on the board when these pieces are gone and the others have fallen.
// What comes in from above is anybody's guess.
std::vector<int> GroupsWithout(const Pieces& gone, const engine::Board& board);

}  // namespace auto_player
