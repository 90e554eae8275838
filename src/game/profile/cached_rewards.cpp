#include "game/profile/cached_rewards.h"

#include "game/profile/profile.h"
#include "game/records/balance.h"

namespace game {

void UserData::CacheReward(RewardType type, int count, bool overrideVal) {
    if (!LoadedProfile()) return;
    int& cached = ChangeProfile().progress.cachedRewards.Ensure(type);
    cached = overrideVal ? count : AddToBalance(cached, count);
}

int UserData::GetCachedReward(RewardType type) { return GetCachedReward().Get(type); }

const platform::OrderedMap<RewardType, int>& UserData::GetCachedReward() { return Profile().progress.cachedRewards; }

void UserData::RemoveCachedReward(RewardType type) {
    if (GetCachedReward().Has(type)) ChangeProfile().progress.cachedRewards.Remove(type);
}

void UserData::RemoveCachedReward() {
    if (!GetCachedReward().empty()) ChangeProfile().progress.cachedRewards.clear();
}

int UserData::SendCachedReward(RewardType type) {
    const int count = GetCachedReward(type);
    if (count == 0) return 0;
    M3ProgressModel& progress = ChangeProfile().progress;
    progress.cachedRewards.Remove(type);
    progress.flyingRewards.Ensure(type) += count;
    return count;
}

void UserData::EndRewardFlight(RewardType type, int count) {
    const int left = Profile().progress.flyingRewards.Get(type) - count;
    auto& flying = ChangeProfile().progress.flyingRewards;
    if (left > 0)
        flying.Ensure(type) = left;
    else
        flying.Remove(type);
}

}  // namespace game
