#pragma once

#include <string>

#include "platform/event.h"
#include "platform/wall_clock.h"

namespace meta {

// What the game has the phone show while nobody plays, and where a click on it leads.
class Notifications {
public:
    struct ChannelSettings {
        bool vibration = true;
        std::string sound = "";  // empty: the phone's own
    };
    struct Config {
        std::string appName;
        int version = 0;  // a phone keeps a channel's settings until there is a new one
        std::string defaultIcon;
        std::string defaultLargeIcon;
        ChannelSettings localNotificationSettings = {};
        ChannelSettings remoteNotificationSettings = {};
    };
    struct Notification {
        std::string title;
        std::string body;
        std::string targetPlace = "";  // comes back with a click
        std::string icon = "";         // empty: the usual one
        std::string largeIcon = "";
    };
    struct NearestTime {
        int day = 0;  // of the month; 0: any
        int hour = 0;
        int minute = 0;
        int second = 0;
    };

    static void Initialize(Config settings);
    static void ScheduleLocal(platform::WallClock::Instant date, const Notification& notification);
    static void ScheduleLocal(const NearestTime& time, const Notification& notification);
    static void Clear();  // those to come and those that are shown
    static std::string DeviceToken();

    // With the notification's target place.
    static inline platform::Event<const std::string&> LocalNotificationClick;
    static inline platform::Event<const std::string&> RemoteNotificationClick;

    static inline bool IsLoggingEnabled = false;
};

}  // namespace meta
