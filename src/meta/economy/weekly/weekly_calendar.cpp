#include "meta/economy/weekly/weekly_calendar.h"

#include "game/profile/level_progress.h"
#include "game/profile/weekly_calendar.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/asked_names.h"

namespace meta {

namespace {

constexpr int FirstLevel = 10;

// By itself it opens when there is one, and from some way on each day.
class WeeklyCalendar final : public RoomGuest {
    void OnRewardsGiven(bool isAfterLevel) override {
        constexpr int FirstLevelOfEachDay = 20;
        const int level = game::UserData::GetLevelIndex();
        if ((level >= FirstLevelOfEachDay || (level == FirstLevel && isAfterLevel)) &&
            game::UserData::IsHasWeeklyBonus())
            WindowQueueManager::Instance().EnqueueWindow(WeeklyPopupModel(false));
    }
};

}  // namespace

void AddWeeklyCalendar() {
    static WeeklyCalendar calendar;
    RoomGuest::Add(calendar);
    RoomButtons::Add({.view = "Weekly Button",
                      .operation = "OnWeeklyClicked",
                      .isOn =
                          [] {
                              return game::UserData::GetLevelIndex() >= FirstLevel &&
                                     !RoomHudPort::Current().IsRoomEvent() &&
                                     UIManager::CreateWeeklyBonusWindow.IsBuilt();
                          },
                      .open = [] { WindowQueueManager::Open(WeeklyPopupModel(true)); }});
}

void RemindOfWeeklyBonus() {
    constexpr int LastLevelWithout = 18, Days = 42;
    constexpr std::chrono::seconds Morning = std::chrono::hours(10) + std::chrono::minutes(1);
    if (game::UserData::IsHasWeeklyBonus() && game::UserData::GetLevelIndex() > LastLevelWithout)
        NotificationManager::PeriodicalInLocalTime(Morning, "alarm_title_daily_10AM"_text, "alarm_body_daily_10AM"_text,
                                                   Days);
}

}  // namespace meta
