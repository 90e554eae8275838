/*
 * Makes the phone's notification channels and schedules the reminders that call a player back.
 * Init adds a group and two channels; SetupNotifications clears what was planned and plans anew
 * from the lives, the first launch and the current room. Reminders go through
 * SingleInLocalTimeShift, which looks up their words and names the local channel, so Init has to
 * have added that one first.
 */
#include "game/boot/notification_manager.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_clock.h"
#include "game/settings/game_settings.h"
#include "platform/asked_names.h"
#include "platform/services/notifications.h"

namespace game {

using namespace std::chrono_literals;
using services::Notifications;

namespace {

// The title and the body are keys of the localization, not the words themselves. The shift counts
// from the moment of scheduling.
struct Reminder {
    std::chrono::seconds shift;
    const char* title;
    const char* body;
};

constexpr std::chrono::days Day{1};
const Reminder Newcomer{1h, "alarm_title_newcomer"_text, "alarm_body_newcomer_1h"_text};
// Each run of SetupNotifications counts these from its own time, so they come 3, 7 and 30 days
// after the last run.
const Reminder Always[]{{3 * Day, "alarm_title"_text, "alarm_body_72h"_text},
                        {7 * Day, "alarm_title"_text, "alarm_body_168h"_text},
                        {30 * Day, "alarm_title"_text, "alarm_body_30d"_text}};

// By room. In all others the first one speaks.
const Reminder OfRooms[]{{23h, "alarm_title_23h_room1"_text, "alarm_body_23h_room1"_text},
                         {23h, "alarm_title_23h_room2"_text, "alarm_body_23h_room2"_text},
                         {23h, "alarm_title_23h_room3"_text, "alarm_body_23h_room3"_text}};

// Indices 0 to 2 have their own entry; -1 or 3 gets entry 0.
const Reminder& OfRoom(int index) {
    const bool hasOne = index >= 0 && index < static_cast<int>(std::size(OfRooms));
    return OfRooms[hasOne ? index : 0];
}

// Init and SingleInLocalTimeShift both take the id from here, since a reminder must name the very
// channel that was added.
constexpr const char* LocalChannel = "good morning, garden_notifications_channel_local_v777";

}  // namespace

void NotificationManager::Init() {
    constexpr const char* Group = "good morning, garden_notifications";
    Notifications& phone = Notifications::Here();
    // The group comes first because the channels refer to it by its id.
    phone.AddGroup(Group, "Good Morning, Garden Notifications");
    phone.AddChannel({.id = LocalChannel,
                      .name = "Good Morning, Garden Local Notifications Channel",
                      .groupId = Group,
                      .vibrates = true,
                      .sound = ""});
    phone.AddChannel({.id = "good morning, garden_notifications_channel_remote_v777",
                      .name = "Good Morning, Garden Remote Notifications Channel",
                      .groupId = Group,
                      .vibrates = true,
                      .sound = ""});
}

std::int64_t NotificationManager::TimeToAllLivesRestore() {
    const int missing = UserData::MaxLives - UserData::GetLivesCount();
    if (missing <= 0) return 0;
    // Seconds until the last missing life is back. If 2 are missing, a life takes 1800 seconds and
    // the last one came 600 seconds ago, that is 2 * 1800 - 600 = 3000. It falls below zero when
    // that time has passed, so the caller checks for it.
    return UserData::LastLivesIncrementDate() + std::int64_t{missing} * UserData::TimeToResetLive - PlainTimestamp();
}

void NotificationManager::SetupNotifications() {
    constexpr int OldestSystem = 28;
    if (!UserData::NeedToRegisterNotifications || GameSettings::getSDKInt() < OldestSystem) return;
    // Each reminder gets a new id, so without this a second run would add to the old ones and not
    // replace them.
    Notifications::Here().Clear();
    const auto remind = [](const Reminder& each) { SingleInLocalTimeShift(each.shift, each.title, each.body); };
    // Only a player with no lives left is told, and for the time when all are back, not the first.
    if (const std::int64_t seconds = TimeToAllLivesRestore(); UserData::GetLivesCount() <= 0 && seconds > 0)
        remind({std::chrono::seconds(seconds), "alarm_title_lives_restored"_text, "alarm_body_lives_restored"_text});
    if (UserData::IsFirstLaunch()) remind(Newcomer);
    for (const Reminder& each : Always) remind(each);
    remind(OfRoom(UserData::CurrentRoomIndex()));
}

void NotificationManager::SingleInLocalTimeShift(std::chrono::seconds shift, const char* titleKey,
                                                 const char* bodyKey) {
    // The words are looked up now and not when the reminder shows, so after a change of language
    // they stay as they were until the next setup.
    Notifications::Here().Schedule({.id = nextNotificationId++,
                                    .title = DataManager::GetUILocalization(titleKey),
                                    .body = DataManager::GetUILocalization(bodyKey),
                                    .at = platform::WallClock::Now() + shift,
                                    .payload = "",
                                    .icon = "ic_stat_em_default",
                                    .largeIcon = "ic_large_em_default",
                                    .channelId = LocalChannel});
}

}  // namespace game
