#pragma once

#include "game/records/resource_flow.h"
#include "game/settings/vocabulary.h"
#include "platform/ordered_map.h"

// Rewards, also bought ones, that wait to be credited.
namespace game::UserData {

void CacheReward(RewardType type, int count, bool overrideVal);
int GetCachedReward(RewardType type);
const platform::OrderedMap<RewardType, int>& GetCachedReward();
void RemoveCachedReward(RewardType type);
void RemoveCachedReward();

// For a reward that is credited only when it has flown to its counter, as coins are. On its way it is no longer cached,
// but the saved profile keeps it, so that it is not lost when the game ends in between.
int SendCachedReward(RewardType type);             // how much flies
void EndRewardFlight(RewardType type, int count);  // in the frame in which it is credited

struct CreditedRewards {
    platform::OrderedMap<RewardType, int> counts;
    bool isCollectionComplete = false;  // that of the room's objects, just now
};
struct RoomCollection {  // of the player's room
    int objectsInOne = 1;
    int maxCount = 0;
};

// Gives the player all that is cached, and answers what may now be shown flying. Only the coins are his later: whoever
// lets them fly calls CreditCoins when they have arrived.
CreditedRewards CreditCachedRewards(TAnalyticsResourceFlowPlace place, const RoomCollection& collection);
void CreditCoins(int count, TAnalyticsResourceFlowPlace place);
int CoinsWithFlying();  // what the player has when all have arrived

}  // namespace game::UserData
