#pragma once

#include "engine/board/m3_damage.h"

namespace engine {

struct RuleRooms;

// Bonuses that fly to a target of their own choice, also out of honey pots and key bunches.
class Kites {
public:
    explicit Kites(RuleRooms& allRooms) : rooms(allRooms) {}

    void ActivateKiteBonus(M3Element& kite, double delay, const ExtraDamageData& extra);
    void ActivateKiteBonusesFrom(Position source, int count, double delay, bool createHoney,
                                 const ExtraDamageData& extra = {});
    void ActivateKeyBunchKiteBonusesFrom(Position source, int count, double delay);
    void ActivateHoneyPotKiteBonusesFrom(Position source, int count, double delay);

    M3Element* GetTargetForKite(bool createHoney);
    M3Cell* GetTargetForKeysBunchKite();
    M3Cell* GetTargetForHoneyPotKite();

private:
    int HoneyPriority(const M3Cell& cell) const;

    RuleRooms& rooms;
};

}  // namespace engine
