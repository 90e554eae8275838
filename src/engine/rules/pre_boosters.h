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
    bool HaveSavingBonus() const;      // one waits that makes a move, and there is room for it
    void Reset();

    int hasLightningPrebonus = 0;
    int hasBombPlusKitePrebonus = 0;
    int hasBombPrebonus = 0;
    int hasSpringPrebonus = 0;
    int hasDoubleKitePrebonus = 0;

private:
    struct Grant;
    static const std::vector<Grant>& Grants();

    std::size_t MarblesNeeded() const;
    bool PlaceGrants();
    void PlaceBonus(platform::Sequence& placing, double time, M3Element& marble, M3ElementKind kind);
    void ShowDoubleKite();
    void SetInput(bool enabled);
    void OnPreboosterUsed(PreBoosterType type);

    M3EngineLine& engine;
    bool isDoubleKiteShowed = false;
};

}  // namespace engine
