#pragma once

#include "game/settings/vocabulary.h"
#include "platform/ordered_map.h"

// What was won in a level and waits to be credited in the room.
namespace game::UserData {

void CacheReward(RewardType type, int count, bool overrideVal);
int GetCachedReward(RewardType type);
const platform::OrderedMap<RewardType, int>& GetCachedReward();
void RemoveCachedReward(RewardType type);
void RemoveCachedReward();

}  // namespace game::UserData
