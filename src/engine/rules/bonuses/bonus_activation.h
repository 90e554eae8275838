#pragma once

#include <vector>

#include "engine/board/m3_damage.h"

namespace engine {

struct RuleRooms;

// What a bonus does when it goes off: which cells it hits, when, and which neighbours it pushes.
class BonusActivation {
public:
    explicit BonusActivation(RuleRooms& allRooms) : rooms(allRooms) {}

    void ActivateBonus(M3Element& bonus, double delay, const ExtraDamageData& extra = {}, bool createHoney = false);
    void ActivateEvoBombBonus(M3Element& bomb, double delay, bool isCombo, bool needCreateHoney);
    void ActivateSpringBonus(M3Element& spring, double delay, bool needCreateHoney);
    bool CanBonusCreateHoney(Position at, double delay) const;
    std::vector<M3Cell*> GetCellTargetsForEvoBomb(const M3Element& bomb, bool isCombo) const;

private:
    std::vector<M3Element*> GetPushTargetsForEvoBomb(const M3Element& bomb, bool isCombo) const;

    RuleRooms& rooms;
};

}  // namespace engine
