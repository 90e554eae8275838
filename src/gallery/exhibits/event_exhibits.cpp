/*
 * Opens the windows of events around the levels, each over a profile prepared for it. The helpers
 * write the state first and open the window after it, except Streak, which only prepares, so that
 * its entries can open different popups on it. Nothing here puts the profile back, so the state
 * stays for whatever opens next.
 */
#include "gallery/exhibits/event_exhibits.h"

#include "game/profile/profile.h"
#include "game/profile/room_progress.h"
#include "game/profile/weekly_calendar.h"
#include "game/profile/win_streak.h"
#include "game/settings/game_settings.h"
#include "meta/ports/room_objects_port.h"
#include "meta/windows/ui_manager.h"

namespace gallery {
namespace {

using meta::UIManager;
namespace UserData = game::UserData;

void Calendar(std::size_t usedDays) {
    // Called for its effect, with the result dropped: back() on the next line needs at least one
    // cycle in the list.
    UserData::GetWeeklyBonus();
    auto& cycle = game::ChangeProfile().weeklyProgress.weeklyBonuses.back();
    // Replaces the whole list, so 3 gives three days marked with 1, whatever was used before.
    cycle.usedBonuses.assign(usedDays, 1);
    UIManager::CreateWeeklyBonusWindow(true);
}

void Milestone(int level) {
    // Replaces the levels rewarded before, so that this one is the only one in the list.
    game::ChangeProfile().tutorials.rewardedLevels = {level};
    UIManager::CreateRewardPopup();
}

void Streak(int level) {
    UserData::StartWinStreak(level);
    UserData::UserZodiakSign = 5;
}

void Sale(bool isFree) {
    UserData::WinStreakIsFree = isFree;
    UIManager::CreateWinStreakSalePopup();
}

void RoomObjects(bool isComplete) {
    // Read once, so that both times below count from the same moment.
    const auto now = game::GameSettings::Timestamp();
    const int most = meta::RoomObjectsPort::Current().GetM3RoomObjectMaxCount();
    UserData::SetRoomObjectsTime(now + 200'000);
    UserData::SetRoomObjectsCleverTime(isComplete ? 0 : now + 1'700);
    // The call adds to what is there, so the current number is taken off first: with 5 in the
    // profile it adds 18 to reach 23. The complete case adds the full count.
    UserData::AddM3RoomObjects(isComplete ? most : 23 - UserData::GetRoomResource(), most);
    UIManager::CreateM3RoomObjectEventPopup();
}

}  // namespace

// In the streak entries the comma makes sure that the streak is set before the popup is created.
// The two flashes have empty closers.
std::vector<WindowExhibit> EventExhibits() {
    return {
        {"Calendar", [] { Calendar(3); }, [] { UIManager::CreateWeeklyBonusWindow.Call("OnHideClicked"); }},
        {"Level's reward", [] { Milestone(9); }, [] { UIManager::CreateRewardPopup.Call("OnClaimClicked"); }},
        {"Zodiac", [] { UIManager::CreateSelectZodiakPopup({}); },
         [] { UIManager::CreateSelectZodiakPopup.Call("Hide"); }},
        {"Clear night, free", [] { Sale(true); }, [] { UIManager::CreateWinStreakSalePopup.Call("Hide"); }},
        {"Clear night", [] { Sale(false); }, [] { UIManager::CreateWinStreakSalePopup.Call("Hide"); }},
        {"Streak", [] { Streak(2), UIManager::CreateWinStreakPopup(); },
         [] { UIManager::CreateWinStreakPopup.Call("Hide"); }},
        {"Streak at risk", [] { Streak(3), UIManager::CreateWinStreakPrelosePopup({}, {}); },
         [] { UIManager::CreateWinStreakPrelosePopup.Call("OnContinueClicked"); }},
        {"A star more", [] { Streak(2), UIManager::CreateWinStreakFlashPopup(false); }, [] {}},
        {"Stars lost", [] { Streak(3), UIManager::CreateWinStreakFlashPopup(true); }, [] {}},
        {"Room's objects", [] { RoomObjects(false); }, [] { UIManager::CreateM3RoomObjectEventPopup.Call("Hide"); }},
        {"Room's objects, all", [] { RoomObjects(true); },
         [] { UIManager::CreateM3RoomObjectEventPopup.Call("Hide"); }}};
}

}  // namespace gallery
