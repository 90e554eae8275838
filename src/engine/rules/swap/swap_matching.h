#pragma once

#include <vector>

#include "engine/board/m3_damage.h"
#include "engine/model/grid.h"
#include "engine/rules/swap/match_processor.h"

namespace engine {

struct RuleRooms;

// Resolves the matches of one match loop: the strongest bonuses first, each from the matches that touch where it will
// stand, then the hits on every matched piece.
class SwapMatching {
public:
    SwapMatching(RuleRooms& allRooms, std::vector<MatchData>& found);

    void Resolve();

private:
    struct MatchedCell {
        std::vector<MatchData*> matches;
        M3Damage damage;
    };

    void QueueBombs();
    void QueueBonuses(bool (*deserves)(const MatchData&), int power);
    void Disable(const MatchData& match);
    void MergeInto(Position at);
    void LetPlainRunVanish(const MatchData& match);
    double LastArrival() const;
    Position FindSpawnPoint(const MatchData& match) const;

    RuleRooms& rooms;
    std::vector<MatchData>& matches;
    Grid<MatchedCell> cells;
};

}  // namespace engine
