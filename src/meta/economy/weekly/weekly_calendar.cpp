/*
 * Brings the weekly calendar into the game in three ways: it opens by itself after rewards, by a
 * button in the room, and through a morning reminder. AddWeeklyCalendar registers the views, the
 * guest and the button, and ties UIManager's request to WeeklyWindow::Show. All three ways read
 * the player's level, each with its own bound, and the guest and the reminder also need a present
 * that still waits.
 */
#include "meta/economy/weekly/weekly_calendar.h"

#include "game/profile/level_progress.h"
#include "game/profile/weekly_calendar.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/economy/weekly/weekly_window.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"

using namespace meta;

template <>
constexpr auto platform::JsonMembers<WeeklyRewardModel> =
    std::tuple{JsonMember{"type", &WeeklyRewardModel::type}, JsonMember{"count", &WeeklyRewardModel::count},
               JsonMember{"spriteName", &WeeklyRewardModel::spriteName}};

template <>
constexpr auto platform::JsonMembers<WeeklyDayModel> = std::tuple{JsonMember{"rewards", &WeeklyDayModel::rewards}};

template <>
constexpr auto platform::JsonMembers<WeeklyCycle> = std::tuple{JsonMember{"items", &WeeklyCycle::items}};

template <>
constexpr auto platform::JsonMembers<WeeklyWindow> = std::tuple{JsonMember{"cycles", &WeeklyWindow::cycles}};

namespace {

// Shared by the guest and the button, so the button appears at the level at which the calendar
// first opens.
constexpr int FirstLevel = 10;

// The calendar opens by itself when the player reaches its first level, and every day from a later level on.
class WeeklyCalendar final : public RoomGuest {
    void OnRewardsGiven(bool isAfterLevel) override {
        constexpr int FirstLevelOfEachDay = 20;
        const int level = game::UserData::GetLevelIndex();
        const WindowQueueModel* open = WindowQueueManager::Instance().CurrentPopup();
        // Without this, rewards given while the calendar is on top would queue it a second time.
        if ((open && open->kind == WindowKind::WeeklyPopup) || RoomHudPort::Current().IsRoomEvent()) return;
        // At level 10 it opens just after a level was played, from 11 to 19 not by itself, and
        // from 20 on whenever rewards are given and a present waits. Once today's is taken,
        // IsHasWeeklyBonus keeps it shut.
        if ((level >= FirstLevelOfEachDay || (level == FirstLevel && isAfterLevel)) &&
            game::UserData::IsHasWeeklyBonus())
            WindowQueueManager::Instance().EnqueueWindow(WeeklyPopupModel(false));
    }
};

}  // namespace

void meta::AddWeeklyCalendar() {
    platform::ComponentTypes::Add<WeeklyObject, WeeklyWindow>();
    UIManager::CreateWeeklyBonusWindow.Is<WeeklyWindow>(&WeeklyWindow::Show);
    // The guest is static so that it outlives this call.
    static WeeklyCalendar calendar;
    RoomGuest::Add(calendar);
    // The button asks for no waiting present, so the player can look at the calendar after taking
    // today's. It passes true to the model where the guest passes false.
    RoomButtons::Add(
        {.view = "Weekly Button",
         .operation = "OnWeeklyClicked",
         .isOn = [] { return game::UserData::GetLevelIndex() >= FirstLevel && !RoomHudPort::Current().IsRoomEvent(); },
         .open = [] { WindowQueueManager::Open(WeeklyPopupModel(true)); }});
}

void meta::RemindOfWeeklyBonus() {
    // Level 19 is the first to be reminded, later than the first opening at 10.
    constexpr int LastLevelWithout = 18, Days = 42;
    // One minute past ten by the player's own clock.
    constexpr std::chrono::seconds Morning = std::chrono::hours(10) + std::chrono::minutes(1);
    if (game::UserData::IsHasWeeklyBonus() && game::UserData::GetLevelIndex() > LastLevelWithout)
        NotificationManager::PeriodicalInLocalTime(Morning, "alarm_title_daily_10AM"_text, "alarm_body_daily_10AM"_text,
                                                   Days);
}
