/*
 * Offers the daily crystals in two ways: a button beside the room, and a window that is queued by
 * itself when the room has nothing else to show. Both need IsThere, but the button is also hidden
 * by room events and the season. The window comes once for each time the room is entered, as
 * OnRoomEntered clears the flag that OnNothingToShow sets.
 */
#include "meta/economy/daily_reward/daily_reward.h"

#include <utility>

#include "game/profile/ad_limits.h"
#include "game/profile/level_progress.h"
#include "meta/economy/daily_reward/daily_reward_popup.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/season_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/component_types.h"

namespace meta {
namespace {

bool IsThere() {
    constexpr int FirstLevel = 20;
    // The first level is counted by index, so index 19 is too early and 20 is enough.
    return game::UserData::GetLevelIndex() >= FirstLevel && game::UserData::IsAvailableDailyReward();
}

bool IsOn() {
    return IsThere() && !RoomHudPort::Current().IsRoomEvent() && !SeasonPort::Current().IsHeloweenAvailable();
}

// It offers itself once between two starts.
class DailyReward final : public RoomGuest {
    void OnRoomEntered() override { isDailyRewardShowed = false; }
    void OnNothingToShow() override {
        // The exchange sets the flag and gives its old value: false the first time, so the window
        // is queued, and true after that. IsThere is asked first, so a reward that isn't available
        // yet doesn't use up the one showing.
        if (!IsThere() || std::exchange(isDailyRewardShowed, true)) return;
        WindowQueueManager::Instance().EnqueueWindow(CrystalsPopupModel());
    }

    bool isDailyRewardShowed = false;
};

}  // namespace

void AddDailyReward() {
    platform::ComponentTypes::Add<DailyRewardPopup>();
    UIManager::CreateDailyRewardPopup.Is<DailyRewardPopup>(&DailyRewardPopup::Show);
    // Static because the guest is registered by reference and has to outlive this call.
    static DailyReward reward;
    RoomGuest::Add(reward);
    RoomButtons::Add({.view = "Daily Reward Button",
                      .operation = "OnDailyRewardClicked",
                      .isOn = IsOn,
                      .open = [] { UIManager::CreateDailyRewardPopup(); },
                      .looked = {RoomMoment::RoomBuilt, RoomMoment::RewardsGiven}});
}

}  // namespace meta
