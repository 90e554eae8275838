#include "meta/economy/win_streak/win_streak.h"

#include "game/profile/level_progress.h"
#include "game/profile/win_streak.h"
#include "game/settings/game_settings.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_hud_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"

namespace meta {
namespace {

bool LookWhetherItRuns() {
    const bool isOn = WinStreakPort::Current().IsWinstreakActive() && !RoomHudPort::Current().IsRoomEvent();
    game::UserData::WinStreakStarted = isOn;
    return isOn;
}

void OpenItOrItsSale() {
    if (game::GameSettings::Timestamp() < game::UserData::WinStreakEndTime())
        WindowQueueManager::Open(WinStreakModel());
    else
        WindowQueueManager::Open(WinStreakSalePopupModel());
}

class WinStreak final : public RoomGuest {
    void OnLevelLeft() override {
        if (WinStreakPort::Current().NeedWinStreakShow() && WinStreakPort::Current().HasWinStreakGrown())
            UIManager::CreateWinStreakFlashPopup(false);
    }
};

}  // namespace

void AddWinStreak() {
    static WinStreak streak;
    RoomGuest::Add(streak);
    RoomButtons::Add({.view = "Win Streak Button",
                      .operation = "OnWinStreakrClicked",
                      .isOn = LookWhetherItRuns,
                      .open = OpenItOrItsSale,
                      .hides = "Weekly Button"});
}

void RemindOfWinStreak() {
    constexpr int FirstLevel = 25;
    constexpr std::int64_t BetweenSales = 259200;
    const std::int64_t seconds =
        game::UserData::WinStreakSaleShowTime() + BetweenSales - game::GameSettings::Timestamp();
    if (game::UserData::GetLevelIndex() >= FirstLevel && seconds >= 1)
        NotificationManager::SingleInLocalTimeShift(
            {std::chrono::seconds(seconds), "alarm_title_winstreak_started"_text, "alarm_body_winstreak_started"_text});
}

}  // namespace meta
