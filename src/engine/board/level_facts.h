#pragma once

#include "engine/model/vocabulary.h"

namespace engine {

class M3Tier;

// What every floor may know of the level that is open. Only its life cycle changes it.
struct LevelFacts {
    M3LevelKind levelKind = M3LevelKind::Main;
    int levelIndex = -1;
    int tierIndex = 1;  // 0 while the first tier plays
    int attemptNumber = -1;
    int tiersLeft = 0;                   // after the present one
    const M3Tier* cachedTier = nullptr;  // none while no level is open, and between tiers
    bool isFromConstructor = false;      // started by the level editor
    PreBoosterCounts constructorPreboosters;

    bool IsMain() const { return levelKind == M3LevelKind::Main; }
    bool IsTierLoaded() const { return cachedTier != nullptr; }
    bool LevelHaveNextTier() const { return tiersLeft > 0; }
    bool RunnedFromConstructor() const { return isFromConstructor; }
};

}  // namespace engine
