/*
 * Gives the daily crystals for a watched video. The reward is first cached in the profile and
 * applied after the popup has closed, or directly if the popup is gone by the time the video ends.
 * OnClaimClicked is another way out, which caches no crystals itself and applies what is already
 * cached under the place of the tutorials.
 */
#include "meta/economy/daily_reward/daily_reward_popup.h"

#include <fmt/core.h>

#include "game/profile/ad_limits.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/tutorial_progress.h"
#include "meta/ports/rewards_port.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"

namespace meta {

namespace UserData = game::UserData;
using Place = game::TAnalyticsResourceFlowPlace;

namespace {

constexpr platform::Color Inactive{0.45F, 0.45F, 0.52F, 1};

// The popup may have been opened by its button. Then the one that waits in the queue has nothing more to say.
void GiveWhatIsCached(Place place) {
    RewardsPort::Current().ApplyCachedRewards(place, false);
    WindowQueueManager::Instance().RemoveWindowFromQueueByType(WindowKind::CrystalsPopup, true);
}

}  // namespace

void DailyRewardPopup::Show() {
    countLbl->SetText(std::to_string(kDailyRewardCrystals));
    claimLbl->SetText(fmt::format("<sprite=video>{}", stage::Texts::Of("claim"_text)));
    // The button is grey while no video is available and gets its full colour back when one is.
    videos.Follow([this] { adsBtnBG->SetColor(video.IsAvailable() ? platform::Color() : Inactive); });
    SetOpenPosition(RoomHudPort::Current().ButtonPlace("Daily Reward Button"_template));
    CalculatePivot();
    BaseShowAnim();
}

void DailyRewardPopup::OnDailyrewardClicked() {
    // The popup can be gone before the video ends, so the callback holds a Ref that it can test,
    // not a bare this.
    video.Watch([popup = platform::Ref(*this)] {
        // Cached before the popup is looked at, so both branches below find the crystals there.
        // The day is marked as used in the same callback, so opening the popup alone doesn't spend
        // it.
        UserData::CacheReward(game::RewardType::Crystal, kDailyRewardCrystals, false);
        UserData::UpdateDailyRewardInfo();
        if (popup && popup->IsActive())
            popup->Hide();
        else
            GiveWhatIsCached(Place::DailyReward);
    });
}

void DailyRewardPopup::Hide() {
    // The callback captures nothing of the popup, as it runs when the popup has closed.
    Close([] { GiveWhatIsCached(Place::DailyReward); });
}

void DailyRewardPopup::OnClaimClicked() {
    // Cleared at the press and not after the closing, unlike the rewards.
    UserData::NeedToGivePreboosterByTutorial = false;
    Close([] { GiveWhatIsCached(Place::Tutorials); });
}

}  // namespace meta
