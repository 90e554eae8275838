#pragma once

#include "game/profile/profile_store.h"

namespace game {

// What was won in a level and waits to be credited in the room.
class CachedRewards {
public:
    static void CacheReward(RewardType type, int count, bool overrideVal);
    static int GetCachedReward(RewardType type);
    static platform::OrderedMap<RewardType, int>& GetCachedReward();
    static void RemoveCachedReward(RewardType type);
    static void RemoveCachedReward();
};

}  // namespace game
