#include "game/profile/cached_rewards.h"

#include "game/profile/balance.h"

namespace game {

void CachedRewards::CacheReward(RewardType type, int count, bool overrideVal) {
    if (!LoadedProfile()) return;
    int& cached = GetCachedReward().Ensure(type);
    cached = overrideVal ? count : AddToBalance(cached, count);
    SaveProfile();
}

int CachedRewards::GetCachedReward(RewardType type) { return GetCachedReward().Get(type); }
platform::OrderedMap<RewardType, int>& CachedRewards::GetCachedReward() { return Profile().progress.cachedRewards; }

void CachedRewards::RemoveCachedReward(RewardType type) {
    if (GetCachedReward().Remove(type)) SaveProfile();
}

void CachedRewards::RemoveCachedReward() {
    if (GetCachedReward().empty()) return;
    GetCachedReward().clear();
    SaveProfile();
}

}  // namespace game
