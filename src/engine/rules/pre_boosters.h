#pragma once

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Bonuses that the player takes into a level: placed on marbles one after the other, or doubling every kite.
class PreBoosters {
public:
    explicit PreBoosters(M3EngineLine& owner) : engine(owner) {}

    void CheckAvailablePreboosters();
    void ConfigPreBoosters();
    bool HaveSavingBonus() const { return hasLightningPrebonus > 0 || hasBombPlusKitePrebonus > 0; }
    void Reset();

    int hasLightningPrebonus = 0;
    int hasBombPlusKitePrebonus = 0;
    int hasBombPrebonus = 0;
    int hasSpringPrebonus = 0;
    int hasDoubleKitePrebonus = 0;

private:
    void OnPreboosterUsed(PreBoosterType type);

    M3EngineLine& engine;
    bool isDoubleKiteShowed = false;
};

}  // namespace engine
