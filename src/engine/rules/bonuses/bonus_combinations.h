#pragma once

#include <string>
#include <vector>

#include "engine/board/m3_damage.h"
#include "engine/board/room.h"

namespace engine {

struct RuleRooms;

// Bonuses that fire together, and how bonuses feed the mascot.
class BonusCombinations : public Room {
public:
    explicit BonusCombinations(RuleRooms& allRooms) : rooms(allRooms) {}
    void Reset(bool) override { superBonusCreatedCount = 0; }

    void ActivateLineXLine(M3Element& spring, double delay);
    void ActivateBombXLine(M3Element& bonus, double delay);
    void ActivateSuperBonus(M3Element& evoBomb, double delay);  // the larger the bomb, the more kites
    static int GetKiteCount(const M3Element& evoBomb);
    void MergeBonuses(M3Element& positionTarget, M3Element& visualTarget, std::vector<M3Element*> bonuses, double delay,
                      double duration);
    void RunPomexyObject(M3Element& element, double delay);
    // Only while his suitcase stands beside the board and isn't full.
    void FeedMascot(M3Element& element, int levelIndex, double delay);
    void ShowEffect(const std::string& effect, M3Element& element, double delay, M3Color color);

    int SuperBonusCreatedCount() const { return superBonusCreatedCount; }
    void CountSuperBonus() { ++superBonusCreatedCount; }

private:
    RuleRooms& rooms;
    int superBonusCreatedCount = 0;
};

}  // namespace engine
