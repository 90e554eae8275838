#include "meta/economy/daily_reward/daily_reward.h"

#include "game/profile/ad_limits.h"
#include "game/profile/level_progress.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/seasonal_event_port.h"
#include "meta/windows/ui_manager.h"

namespace meta {
namespace {

bool IsOn() {
    constexpr int LastLevelWithout = 19;
    return game::UserData::GetLevelIndex() > LastLevelWithout && game::UserData::IsAvailableDailyReward() &&
           !RoomHudPort::Current().IsRoomEvent() && !SeasonalEventPort::Current().IsHeloweenAvailable() &&
           UIManager::CreateDailyRewardPopup.IsBuilt();
}

}  // namespace

void AddDailyReward() {
    RoomButtons::Add({.view = "Daily Reward Button",
                      .operation = "OnDailyRewardClicked",
                      .isOn = IsOn,
                      .open = [] { UIManager::CreateDailyRewardPopup(); },
                      .looked = {RoomMoment::RoomBuilt, RoomMoment::RewardsGiven}});
}

}  // namespace meta
