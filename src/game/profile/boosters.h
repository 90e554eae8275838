#pragma once

#include "game/profile/profile_store.h"

namespace game {

// Boosters that the player uses inside a level.
class Boosters {
public:
    static int GetBoosterCountByKind(M3BoosterKind kind);
    static bool BoosterIsViewed(M3BoosterKind kind);  // granted at least once
    static void AddBoosterCount(M3BoosterKind kind, int count, TAnalyticsResourceFlowPlace place);
    static void SetBoosterCount(M3BoosterKind kind, int count);
};

}  // namespace game
