#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// What explodes after a win: the bonuses that stand on the board, and one more for every move left.
class FinalBlowBonuses {
public:
    explicit FinalBlowBonuses(RuleRooms& allRooms) : rooms(allRooms) {}

    void StartPass();  // fires what is there and turns the moves left into bonuses
    void Place(double delay);
    bool AreLeft() const;  // for another pass
    void Reset();

private:
    void ActivateAllBonuses(double delay);
    int CalculateLimitWinActions();
    std::vector<int> DrawPowers();
    void CreateFirefliesFinalBlow(double delay);
    void SimpleSpawnFinalBlowBonuses(double delay);
    void ReplaceByBonus(M3Element& marble, int power, double delay);

    RuleRooms& rooms;
    std::vector<int> FinalBlowTargetsData;  // powers of bonuses still to place
    bool _infinityWinActionsAdded = false;  // the bonuses that depend on no limit have been given
};

}  // namespace engine
