/*
 * Answers whether rewarded videos are available, from the counters in the profile, the host, the
 * network and the player's progress. A check may itself change a counter, as it can begin a new
 * day's count, and a finished video is counted only after the same check.
 */
#include "game/profile/ad_limits.h"

#include "game/profile/profile_store.h"
#include "game/settings/game_settings.h"
#include "platform/device.h"
#include "platform/log.h"

namespace game {
namespace {

using Placement = AdVideoCfg::PlacementType;

constexpr int oldestAndroidWithVideos = 28;
constexpr int lastLevelWithoutVideos = 18;

}  // namespace

bool UserData::IsAvailableReward(Placement placement) {
    if (!LoadedProfile()) {
        platform::LogError("CheckAvailableReward(...):'userData' is null");
        return false;
    }
    // The check may alter the counter, yet a mere question is no reason to save the profile.
    UserRewardModel* uses = ChangeProfileWithoutSaving().general.rewards.Find(placement);
    if (!uses) {
        platform::LogError("CheckAvailableReward(...): unsupported placement '{}'", platform::NameOf(placement));
        return false;
    }
    return uses->IsAvaiableReward();  // which also begins a new day's count
}

void UserData::UpdateRewardInfo(Placement placement) {
    // Checking first renews the day's count and rules out a null result of Find.
    if (IsAvailableReward(placement)) ChangeProfile().general.rewards.Find(placement)->UpdateRewardCounter();
}

bool UserData::IsAvailableDailyReward() {
    const bool canShow = ProfileStore::Current()->Host().CanShowVideo();
    return canShow && IsAvailableReward(Placement::Daily) && platform::Device::Here().isOnline;
}

void UserData::UpdateDailyRewardInfo() { UpdateRewardInfo(Placement::Daily); }

bool UserData::IsAdsAvailable() {
    // The comparison is strict: levelIndex 18 still gives false, 19 can give true.
    return GameSettings::getSDKInt() >= oldestAndroidWithVideos && Profile().general.sessionsCount >= 1 &&
           Profile().progress.levelIndex > lastLevelWithoutVideos;
}

}  // namespace game
