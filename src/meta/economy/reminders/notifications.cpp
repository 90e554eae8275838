/*
 * Connects the game with the phone's notification service. Initialize creates the channels,
 * subscribes to received and clicked notifications and fills phone; until then Schedule only logs
 * a warning and answers nothing. Both ScheduleLocal forms end in Schedule, one with a given
 * instant and one with the nearest matching local time. A target place travels as JSON in the
 * payload, and HandleNotificationClick reads it back and raises it to the local or remote
 * listeners.
 */
#include "meta/economy/reminders/notifications.h"

#include <fmt/chrono.h>

#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>
#include <optional>

#include "platform/json_text.h"
#include "platform/log.h"
#include "platform/services/notifications.h"
#include "platform/services/push_messages.h"

namespace meta {

using nlohmann::json;
using platform::WallClock;
using services::NotificationChannel;

namespace {

// Schedule writes at this path and HandleNotificationClick reads from it, so both have to use the
// same one.
const json::json_pointer TargetPlace("/payload/notificationTargetPlace");

struct OnThePhone {
    Notifications::Config config;
    std::string localChannelId;
    platform::Subscription onReceived;
    platform::Subscription onClicked;
};
std::optional<OnThePhone> phone;  // none before Initialize()

template <typename... Args>
void Log(fmt::format_string<Args...> text, Args&&... args) {
    // The text is formatted only when logging is on, but the arguments are evaluated by the caller
    // either way.
    if (Notifications::IsLoggingEnabled)
        platform::LogInfo("-*notifications*- {}", fmt::format(text, std::forward<Args>(args)...));
}

std::string AddChannel(const std::string& groupId, const std::string& kind, const Notifications::Config& config,
                       const Notifications::ChannelSettings& settings) {
    std::string kindInId = kind;
    kindInId[0] = static_cast<char>(std::tolower(kind[0]));
    // For the group "app_notifications", the kind "Local" and version 777 the id is
    // "app_notifications_channel_local_v777". Android doesn't let an app change the sound or
    // vibration of an existing channel, so new settings need a new version, which makes a new id.
    const NotificationChannel channel{.id = fmt::format("{}_channel_{}_v{}", groupId, kindInId, config.version),
                                      .name = fmt::format("{} {} Notifications Channel", config.appName, kind),
                                      .groupId = groupId,
                                      .vibrates = settings.vibration,
                                      .sound = settings.sound};
    services::Notifications::Here().AddChannel(channel);
    Log("notification channel is initialized: {}, {}", channel.id, channel.name);
    return channel.id;
}

void LogWhatCame(const char* how, const services::Notification& notification) {
    Log("{} {} notification {}, {}", how, notification.isRemote ? "remote" : "local", notification.title,
        notification.id);
}

void HandleNotificationClick(const services::Notification& notification) {
    LogWhatCame("click", notification);
    const json payload = platform::ParseIfJson(notification.payload);
    std::string place;
    // A payload that isn't JSON, or has no text at that path, leaves the place empty. The click is
    // still raised, so listeners must expect an empty string.
    if (payload.contains(TargetPlace) && payload[TargetPlace].is_string()) {
        place = payload[TargetPlace];
        Log("target: {}", place);
    }
    (notification.isRemote ? Notifications::RemoteNotificationClick : Notifications::LocalNotificationClick)
        .Raise(place);
}

std::optional<WallClock::LocalTime> Next(const Notifications::NearestTime& time) {
    // The longest gap between two 31sts is 61 days, as from 31 March to 31 May, so a later day
    // than that is never needed.
    constexpr int LongestWait = 62;  // days, enough to reach a 31st
    const WallClock::LocalTime now = WallClock::LocalNow();
    const auto today = std::chrono::floor<std::chrono::days>(now);
    for (std::chrono::days wait{0}; wait.count() <= LongestWait; ++wait) {
        const WallClock::LocalTime at = today + wait + std::chrono::hours(time.hour) +
                                        std::chrono::minutes(time.minute) + std::chrono::seconds(time.second);
        const auto day = static_cast<unsigned>(std::chrono::year_month_day(today + wait).day());
        // Day 0 stands for any day, otherwise it is the day of the month. The time must lie after
        // now, so one that equals this moment moves to the next fitting day. A day such as 32
        // never matches and ends in nullopt.
        if (at > now && (time.day == 0 || static_cast<unsigned>(time.day) == day)) return at;
    }
    return std::nullopt;
}

// Answers the notification's number.
std::optional<int> Schedule(WallClock::Instant date, const Notifications::Notification& notification) {
    static int nextNotificationId = 0;  // for the life of the process
    if (!phone) {
        platform::LogWarning("-*notifications*- Module is not initialized!");
        return std::nullopt;
    }
    const auto& [title, body, targetPlace, icon, largeIcon] = notification;
    json payload;
    // Without a target the JSON stays null and is sent as an empty string.
    if (!targetPlace.empty()) payload[TargetPlace] = targetPlace;
    services::Notifications::Here().Schedule(
        {.id = nextNotificationId,
         .title = title,
         .body = body,
         .at = date,
         .payload = payload.is_null() ? "" : platform::TextOfJson(payload),
         .icon = icon.empty() ? phone->config.defaultIcon : icon,
         .largeIcon = largeIcon.empty() ? phone->config.defaultLargeIcon : largeIcon,
         .channelId = phone->localChannelId});
    // The number moves on only after a notification has been handed over, so a call before
    // Initialize uses none up.
    return nextNotificationId++;
}

}  // namespace

void Notifications::Initialize(Config settings) {
    services::Notifications& center = services::Notifications::Here();
    std::string groupId = settings.appName + "_notifications";
    // The letters are taken as unsigned char because tolower is undefined for negative values,
    // which a plain char can hold.
    std::ranges::transform(groupId, groupId.begin(), [](unsigned char letter) { return std::tolower(letter); });
    // The group has to exist before the channels that name it.
    center.AddGroup(groupId, settings.appName + " Notifications");
    std::string localChannelId = AddChannel(groupId, "Local", settings, settings.localNotificationSettings);
    AddChannel(groupId, "Remote", settings, settings.remoteNotificationSettings);
    Log("device token: {}", DeviceToken());
    // This comes last, so nothing can be scheduled before the local channel has its id. The id of
    // the remote channel isn't kept, as Schedule uses only the local one. Another call would
    // replace the whole state, subscriptions included.
    phone.emplace(std::move(settings), std::move(localChannelId),
                  center.Received.Subscribe([](const auto& notification) { LogWhatCame("receive", notification); }),
                  center.Clicked.Subscribe(HandleNotificationClick));
}

void Notifications::ScheduleLocal(WallClock::Instant date, const Notification& notification) {
    if (const auto id = Schedule(date, notification))
        Log("init local notification {} on {:%F %T}", *id, std::chrono::floor<std::chrono::seconds>(date));
}

void Notifications::ScheduleLocal(const NearestTime& time, const Notification& notification) {
    const auto& [day, hour, minute, second] = time;
    const auto next = Next(time);
    if (!next) return platform::LogWarning("-*notifications*- {} d {}:{}:{} never comes", day, hour, minute, second);
    if (const auto id = Schedule(WallClock::ToInstant(*next), notification))
        Log("init local notification {} on nearest time {} d {}:{}:{}", *id, day, hour, minute, second);
}

void Notifications::Clear() { services::Notifications::Here().Clear(); }

std::string Notifications::DeviceToken() { return services::PushMessages::Here().Token(); }

}  // namespace meta
