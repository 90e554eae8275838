/*
 * Ties the win streak into the rest of the game. AddWinStreak registers the component types, tells
 * UIManager which popup each creator makes, adds the manager as a room guest and describes the
 * room button by two functions: one says whether it is on, the other opens the streak or its sale.
 * RemindOfWinStreak plans a local notification for the next sale.
 */
#include "meta/economy/win_streak/win_streak.h"

#include "game/profile/level_progress.h"
#include "game/profile/win_streak.h"
#include "game/registry/data_manager.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/economy/win_streak/win_streak_btn.h"
#include "meta/economy/win_streak/win_streak_popups.h"
#include "meta/economy/win_streak/winstreak_manager.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"

template <>
constexpr auto platform::JsonMembers<meta::WinStreakLevel> =
    std::tuple{JsonMember{"isFirstLevel", &meta::WinStreakLevel::isFirstLevel}};

namespace meta {
namespace {

bool LookWhetherItRuns() {
    // A streak that runs keeps the button even when no level is left, while a mere sale needs a
    // level to play. A room event hides both.
    const bool isOn = WinStreakPort::Current().IsWinstreakActive() && !RoomHudPort::Current().IsRoomEvent() &&
                      (WinstreakManager::IsWinstreakBuyed() || game::DataManager::Instance().IsLevelLeft());
    // Asking also keeps the stored flag in step, and it is written only when it differs.
    if (game::UserData::WinStreakStarted() != isOn) game::UserData::WinStreakStarted = isOn;
    return isOn;
}

void OpenItOrItsSale() {
    if (WinstreakManager::IsWinstreakBuyed())
        WindowQueueManager::Open(WinStreakModel());
    else
        WindowQueueManager::Open(WinStreakSalePopupModel());
}

}  // namespace

void AddWinStreak() {
    platform::ComponentTypes::Add<WinStreakLevel, WinStreak, WinStreakBtn, WinStreakSalePopup, WinStreakPopup,
                                  WinStreakFlashPopup, WinStreakPrelosePopup>();
    UIManager::CreateWinStreakSalePopup.Is<WinStreakSalePopup>(&WinStreakSalePopup::Show);
    UIManager::CreateWinStreakPopup.Is<WinStreakPopup>(&WinStreakPopup::Show);
    UIManager::CreateWinStreakFlashPopup.Is<WinStreakFlashPopup>(&WinStreakFlashPopup::Show);
    UIManager::CreateWinStreakPrelosePopup.Is<WinStreakPrelosePopup>(&WinStreakPrelosePopup::Show);
    RoomGuest::Add(WinstreakManager::Instance());
    RoomButtons::Add({.view = "Win Streak Button",
                      .operation = "OnWinStreakrClicked",
                      .isOn = LookWhetherItRuns,
                      .open = OpenItOrItsSale,
                      .hides = "Weekly Button"});
}

void RemindOfWinStreak() {
    const std::int64_t seconds = WinstreakManager::SecondsToNextWinstreakEvent();
    // Once the next sale is due the seconds are zero or negative, and no reminder is planned.
    if (game::UserData::GetLevelIndex() >= WinstreakManager::kStartLevel &&
        game::DataManager::Instance().IsLevelLeft() && seconds >= 1)
        NotificationManager::SingleInLocalTimeShift(
            {std::chrono::seconds(seconds), "alarm_title_winstreak_started"_text, "alarm_body_winstreak_started"_text});
}

}  // namespace meta
