#pragma once

#include <vector>

#include "engine/model/board_entities.h"
#include "platform/tween.h"

namespace engine {

class M3EngineLine;

// Bonuses that the player takes into a level: placed on marbles one after the other, or doubling every kite.
class PreBoosters {
public:
    explicit PreBoosters(M3EngineLine& owner) : engine(owner) {}

    void CheckAvailablePreboosters();  // takes over what was granted
    void ConfigPreBoosters();          // puts it on the board
    bool HaveSavingBonus() const { return hasLightningPrebonus > 0 || hasBombPlusKitePrebonus > 0; }
    void Reset();

    int hasLightningPrebonus = 0;
    int hasBombPlusKitePrebonus = 0;
    int hasBombPrebonus = 0;
    int hasSpringPrebonus = 0;
    int hasDoubleKitePrebonus = 0;

private:
    struct Grant;
    static const std::vector<Grant>& Grants();

    bool PlaceGrants();
    void PlaceBonus(platform::Sequence& placing, double time, M3Element& marble, M3ElementKind kind);
    void ShowDoubleKite();
    void SetInput(bool enabled);
    void OnPreboosterUsed(PreBoosterType type);

    M3EngineLine& engine;
    bool isDoubleKiteShowed = false;
};

}  // namespace engine
