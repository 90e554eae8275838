#include "meta/economy/weekly/weekly_calendar.h"

#include "game/profile/level_progress.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"

namespace meta {

void AddWeeklyCalendar() {
    RoomButtons::Add({.view = "Weekly Button",
                      .operation = "OnWeeklyClicked",
                      .isOn =
                          [] {
                              constexpr int FirstLevel = 10;
                              return game::UserData::GetLevelIndex() >= FirstLevel &&
                                     !RoomHudPort::Current().IsRoomEvent() &&
                                     UIManager::CreateWeeklyBonusWindow.IsBuilt();
                          },
                      .open = [] { WindowQueueManager::Open(WeeklyPopupModel(true)); }});
}

}  // namespace meta
