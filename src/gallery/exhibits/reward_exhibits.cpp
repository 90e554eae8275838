/*
 * Shows the video screen and the daily reward, with or without a video to watch. The screen lives
 * in an optional, so filling it opens the exhibit and emptying it closes it.
 */
#include "gallery/exhibits/reward_exhibits.h"

#include <optional>

#include "game/profile/profile.h"
#include "meta/economy/videos/video_screen.h"
#include "meta/ports/ad_video_port.h"
#include "meta/windows/ui_manager.h"

namespace gallery {
namespace {

using meta::UIManager;

std::optional<meta::VideoScreen> video;

struct OneVideo : meta::AdVideoPort {
    // Connects as it is built, so creating the object is enough to offer a video.
    OneVideo() { Connect(); }
    bool CanShowVideo() const override { return true; }
};

void DailyReward(bool isThere) {
    game::ChangeProfile().progress.levelIndex = 30;
    game::ChangeProfile().general.sessionsCount = 1;
    // Lives until the function returns, so the port is there while the popup is created.
    std::optional<OneVideo> one;
    if (isThere) one.emplace();
    UIManager::CreateDailyRewardPopup();
}

void CloseDailyReward() { UIManager::CreateDailyRewardPopup.Call("OnClaimClicked"); }

}  // namespace

std::vector<WindowExhibit> RewardExhibits() {
    return {{"Video", [] { video.emplace(); }, [] { video.reset(); }},
            {"Daily reward", [] { DailyReward(true); }, CloseDailyReward},
            {"Daily reward, taken", [] { DailyReward(false); }, CloseDailyReward}};
}

}  // namespace gallery
