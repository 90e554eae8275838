/*
 * Holds rewards in the profile until they are credited, and then hands each to the part that owns
 * it. A reward waits in cachedRewards; CreditCachedRewards gives most kinds out at once, but moves
 * coins to flyingRewards by SendCachedReward. CreditCoins later adds those to the wallet and ends
 * their flight, so it has to follow with the same count.
 */
#include "game/profile/cached_rewards.h"

#include "game/profile/boosters.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/paid_time.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/profile.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/records/balance.h"
#include "game/records/reward_traits.h"
#include "game/settings/game_settings.h"
#include "platform/log.h"

namespace game {
namespace {

void OpenTurnsOffer() {
    const std::int64_t end = UserData::StartBehind(UserData::TurnsOfferEndTime()) + UserData::TurnsOfferLength;
    UserData::NotePaidEnd(PaidTime::TurnsOffer, end);
    UserData::TurnsOfferEndTime = end;
    UserData::TurnsOfferBuyOrCancelTime = GameSettings::Timestamp();
}

}  // namespace

void UserData::CacheReward(RewardType type, int count, bool overrideVal) {
    if (!LoadedProfile()) return;
    int& cached = ChangeProfile().progress.cachedRewards.Ensure(type);
    cached = overrideVal ? count : AddToBalance(cached, count);
}

int UserData::GetCachedReward(RewardType type) { return GetCachedReward().Get(type); }

const platform::OrderedMap<RewardType, int>& UserData::GetCachedReward() { return Profile().progress.cachedRewards; }

void UserData::RemoveCachedReward(RewardType type) {
    // Looks first, so that removing what isn't there doesn't ask for a profile change.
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
    int& flying = progress.flyingRewards.Ensure(type);
    // Adds to what already flies, since a second batch may start before the first has landed.
    flying = AddToBalance(flying, count);
    return count;
}

void UserData::EndRewardFlight(RewardType type, int count) {
    // Takes off only this batch: with 700 flying and 500 landing, 200 stay saved. Nothing left, or
    // less, drops the entry.
    const int left = Profile().progress.flyingRewards.Get(type) - count;
    auto& flying = ChangeProfile().progress.flyingRewards;
    if (left > 0)
        flying.Ensure(type) = left;
    else
        flying.Remove(type);
}

UserData::CreditedRewards UserData::CreditCachedRewards(TAnalyticsResourceFlowPlace place,
                                                        const RoomCollection& collection) {
    CreditedRewards credited;
    // Lives until the return, so it spans the crediting as well as the clearing of the cache.
    const SavePause together;
    // Notes the count and credits it, but leaves the cache entry in place; the whole cache is
    // cleared at the end. Zero and negative counts are passed over.
    const auto take = [&](RewardType type, auto&& credit) {
        const int count = GetCachedReward(type);
        if (count <= 0) return;
        credited.counts.Ensure(type) = count;
        credit(count);
    };
    if (const int coins = SendCachedReward(RewardType::Coin); coins > 0)
        credited.counts.Ensure(RewardType::Coin) = coins;
    take(RewardType::Turns, [](int) { OpenTurnsOffer(); });
    take(RewardType::Crystal, [&](int count) { AddCrystals(count, place); });
    for (const RewardTraits& reward : Boosters())
        take(reward.type, [&](int count) { AddBoosterCount(reward.booster.kind, count, place); });
    for (const RewardTraits& reward : PreBoosters())
        take(reward.type, [&](int count) { AddPreBoosterCount(reward.preBooster, count); });
    take(RewardType::M3RoomObjects, [&](int count) {
        // Replaces the count that take has noted: 3 rewards of 5 objects each are answered as 15
        // objects, not 3.
        const int objects = count * collection.objectsInOne;
        credited.counts.Ensure(RewardType::M3RoomObjects) = objects;
        credited.isCollectionComplete = AddM3RoomObjects(objects, collection.maxCount);
    });
    take(RewardType::InfinityLives, [](int seconds) {
        // AddInfinityLives counts its duration from now, so the time up to the start is added in.
        // With now at 1000, a start of 1600 and 300 seconds, the duration is 900 and the end 1900.
        AddInfinityLives(StartBehind(GetInfinityLivesDate()) - GameSettings::Timestamp() + seconds);
        AddLives(MaxLives, false);  // which tells the counter
    });
    // Has to run before the cache is cleared. Coins have already left it, so what remains here
    // without a credited count had no branch above.
    for (const auto& [type, count] : GetCachedReward())
        if (count > 0 && !credited.counts.Has(type))
            platform::LogWarning("Nobody knows how to credit {} {}", count, platform::NameOf(type));
    RemoveCachedReward();
    return credited;
}

void UserData::CreditCoins(int count, TAnalyticsResourceFlowPlace place) {
    const SavePause together;
    AddCoins(count, place);
    EndRewardFlight(RewardType::Coin, count);
}

int UserData::CoinsWithFlying() {
    return AddToBalance(CoinsCount(), Profile().progress.flyingRewards.Get(RewardType::Coin));
}

}  // namespace game
