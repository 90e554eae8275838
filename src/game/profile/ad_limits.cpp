#include "game/profile/ad_limits.h"

#include "game/profile/profile_store.h"
#include "game/settings/game_settings.h"
#include "platform/device.h"
#include "platform/log.h"
#include "platform/named_enum.h"

namespace game {
namespace {

using Placement = AdVideoCfg::PlacementType;

constexpr int oldestAndroidWithVideos = 28;
constexpr int lastLevelWithoutVideos = 18;

}  // namespace

bool AdLimits::IsAvailableReward(Placement placement) {
    UserProgressModel* profile = LoadedProfile();
    if (!profile) {
        platform::LogError("CheckAvailableReward(...):'userData' is null");
        return false;
    }
    UserRewardModel* uses = profile->general.rewards.Find(placement);
    if (!uses) {
        platform::LogError("CheckAvailableReward(...): unsupported placement '{}'", platform::NameOf(placement));
        return false;
    }
    return uses->IsAvaiableReward();
}

void AdLimits::UpdateRewardInfo(Placement placement) {
    if (IsAvailableReward(placement) && Profile().general.rewards.Find(placement)->UpdateRewardCounter()) SaveProfile();
}

bool AdLimits::IsAvailableDailyReward() {
    const bool canShow = ProfileStore::Current()->Host().CanShowVideo();
    return canShow && IsAvailableReward(Placement::Daily) && platform::Device::Here().isOnline;
}

void AdLimits::UpdateDailyRewardInfo() { UpdateRewardInfo(Placement::Daily); }

bool AdLimits::IsAdsAvailable() {
    return GameSettings::getSDKInt() >= oldestAndroidWithVideos && Profile().general.sessionsCount >= 1 &&
           Profile().progress.levelIndex > lastLevelWithoutVideos;
}

}  // namespace game
