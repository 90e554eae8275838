/*
 * Plans the reminders a player gets after leaving the game. When the screen is paused,
 * SetupNotifications clears what was scheduled and runs each function of Plan, and these pass a
 * delay and text keys to SingleInLocalTimeShift, which puts in the player's name and hands the
 * result to Notifications. As the plan is rebuilt at each pause, its delays count from the latest
 * one.
 */
#include "meta/economy/reminders/notification_manager.h"

#include <string>

#include "game/content/name_of_room.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/profile.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_clock.h"
#include "game/settings/game_settings.h"
#include "meta/economy/reminders/notifications.h"
#include "meta/economy/season/season.h"
#include "meta/economy/weekly/weekly_calendar.h"
#include "meta/economy/win_streak/win_streak.h"
#include "meta/ports/room_port.h"
#include "meta/windows/players_name.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/stage/screen.h"

namespace meta {

using namespace std::chrono_literals;
using game::DataManager;
using platform::WallClock;
namespace UserData = game::UserData;

namespace {

constexpr std::chrono::days Day{1};

// ---- The plan

void RemindOfLives() {
    // The reminder comes only to a player with no lives at all, yet it is timed for the moment
    // when all are back. A time below one second means they are already due, so nothing is
    // planned.
    const std::int64_t seconds = NotificationManager::TimeToAllLivesRestore();
    if (UserData::GetLivesCount() > 0 || seconds < 1) return;
    NotificationManager::SingleInLocalTimeShift(
        {std::chrono::seconds(seconds), "alarm_title_lives_restored"_text, "alarm_body_lives_restored"_text});
}

void RemindNewcomers() {
    if (UserData::IsFirstLaunch())
        NotificationManager::SingleInLocalTimeShift({1h, "alarm_title_newcomer"_text, "alarm_body_newcomer_1h"_text});
}

void RemindOfTheHouse() {
    for (const auto& [after, text] : {std::pair(3 * Day, "alarm_body_72h"_text),
                                      {7 * Day, "alarm_body_168h"_text},
                                      {30 * Day, "alarm_body_30d"_text}})
        NotificationManager::SingleInLocalTimeShift({after, "alarm_title"_text, text});
}

constexpr int MostRoomsWithTexts = 20;  // later ones share the first room's
constexpr auto HasTexts = [](const game::RoomSO& room) { return room.roomIndex < MostRoomsWithTexts; };
const game::NameOfRoom TitleOfRoom(platform::AskedName::Kind::Text, "alarm_title_23h_room{}", 1, HasTexts);
const game::NameOfRoom BodyOfRoom(platform::AskedName::Kind::Text, "alarm_body_23h_room{}", 1, HasTexts);

// In the season's room, and in those without texts of their own, the player gets the texts of the first room.
void RemindOfTheRoom() {
    const int current = UserData::CurrentRoomIndex();
    // Room 19 keeps its own texts, while 20 and -1 both become 0.
    const int room = current >= 0 && current < MostRoomsWithTexts ? current : 0;
    NotificationManager::SingleInLocalTimeShift({23h, TitleOfRoom.Of(room), BodyOfRoom.Of(room)});
}

constexpr void (*Plan[])() = {RemindOfWeeklyBonus, RemindOfLives,   RemindNewcomers, RemindOfTheHouse,
                              RemindOfWinStreak,   RemindOfTheRoom, RemindOfSeason};

// The phone knows no tags such as <b>, so the player's name stands there as it was typed.
std::string ToThePlayer(const std::string& key) {
    // Both title and body pass through here. A player who hasn't typed a name gets what
    // PlayersName() gives.
    const std::string typed = UserData::UserName();
    return WithPlayersName(DataManager::GetUILocalization(key), typed.empty() ? PlayersName() : typed);
}

}  // namespace

NotificationManager::NotificationManager()
    : onPaused(stage::Screen::Paused().Subscribe([] {
          // Without a room nothing is planned and the first launch isn't used up. The flag is
          // cleared only after the plan is made, since RemindNewcomers reads it; the other way
          // round its reminder would never be scheduled.
          if (!RoomPort::Current()) return;
          if (game::LoadedProfile()) SetupNotifications();
          UserData::IsFirstLaunch = false;
      })) {}

void NotificationManager::Init() {
    UseCheats = false;
    Notifications::Initialize({.appName = "Good Morning, Garden",
                               .version = 777,
                               .defaultIcon = "ic_stat_em_default",
                               .defaultLargeIcon = "ic_large_em_default"});
}

void NotificationManager::SetupNotifications() {
    constexpr int OldestSystem = 28;
    // This returns before Clear, so reminders that are already scheduled stay when the plan is
    // skipped.
    if (UseCheats || !UserData::NeedToRegisterNotifications || game::GameSettings::getSDKInt() < OldestSystem) return;
    Notifications::Clear();
    for (const auto& remind : Plan) remind();
}

void NotificationManager::SingleInLocalTimeShift(const NotificationParams& reminder) {
    Notifications::ScheduleLocal(
        WallClock::Now() + reminder.timeShift,
        {.title = ToThePlayer(reminder.localizationKeyTitle), .body = ToThePlayer(reminder.localizationKeyBody)});
}

void NotificationManager::PeriodicalInLocalTime(std::chrono::seconds timeOfDay, const char* titleKey,
                                                const char* bodyKey, int repeatCount) {
    if (repeatCount <= 0) return platform::LogWarning("repeatCount[{}] must be greater than 0.", repeatCount);
    // The day starts at local midnight. At 18:00 a timeOfDay of 20 hours gives today at 20:00, and
    // at 21:00 it gives tomorrow.
    WallClock::LocalTime next = std::chrono::floor<std::chrono::days>(WallClock::LocalNow()) + timeOfDay;
    if (next < WallClock::LocalNow()) next += Day;
    // The days are added in local time and each is converted by itself, so the hour on the clock
    // stays the same when summer time begins or ends.
    for (; repeatCount > 0; --repeatCount, next += Day)
        Notifications::ScheduleLocal(WallClock::ToInstant(next), {.title = DataManager::GetUILocalization(titleKey),
                                                                  .body = DataManager::GetUILocalization(bodyKey)});
}

std::int64_t NotificationManager::TimeToAllLivesRestore() {
    const int missing = UserData::MaxLives - UserData::GetLivesCount();
    if (missing <= 0) return 0;
    // The lives come back one after another, counted from the last one. With 5 missing, 1800
    // seconds for each and the last one 600 seconds ago, 9000 - 600 leaves 8400. The result can
    // fall to zero or below when that time has passed but the count hasn't been raised yet.
    const std::int64_t seconds =
        UserData::LastLivesIncrementDate() + std::int64_t{missing} * UserData::TimeToResetLive - game::PlainTimestamp();
    platform::LogInfo("Restored {} lives on in '{}'sec.", missing, seconds);
    return seconds;
}

}  // namespace meta
