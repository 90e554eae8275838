#pragma once

#include <optional>
#include <set>
#include <vector>

#include "engine/model/board_entities.h"

namespace engine {
struct RuleRooms;
}

namespace auto_player {

// Plays the tap rule like a careful person: looks at the board, its goals and the bonuses, and takes the best move in
// sight. It doesn't know what will fall.
class AutoPlayer {
public:
    explicit AutoPlayer(engine::RuleRooms& playedBoard) : rooms(playedBoard) {}

    std::optional<engine::Position> BestMove() const;  // the cell to tap; none when a tap does nothing anywhere

private:
    using Pieces = std::set<engine::M3Element*>;
    using Group = std::vector<engine::M3Element*>;

    double WorthOfMatch(const Group& marbles) const;
    double WorthOfBonuses(const Group& bonuses, const engine::M3Element& tapped) const;
    double WorthOfHits(const Pieces& hit) const;
    double WorthOfHit(engine::M3Element& piece) const;  // what it does for the goals
    double BestHit() const;                             // where a kite would fly
    Pieces HitBy(engine::M3Element& bonus) const;

    engine::RuleRooms& rooms;
};

}  // namespace auto_player
