#pragma once

#include <string>

#include "platform/event.h"
#include "platform/services/service.h"
#include "platform/wall_clock.h"

namespace services {

struct NotificationChannel {
    std::string id;
    std::string name;
    std::string groupId;
    bool vibrates = false;
    std::string sound;  // empty: the phone's own
};

struct Notification {
    int id = 0;
    std::string title;
    std::string body;
    platform::WallClock::Instant at;
    std::string payload;  // JSON; comes back with a click
    std::string icon;
    std::string largeIcon;
    std::string channelId;
    bool isRemote = false;  // sent from outside, not scheduled by the game
};

// What the phone shows of the game while nobody plays. It stays with the phone when the game ends.
class Notifications : public Service<Notifications> {
public:
    virtual void AddGroup(const std::string& id, const std::string& name) = 0;
    virtual void AddChannel(const NotificationChannel& channel) = 0;

    virtual void Schedule(const Notification& notification) = 0;
    virtual void Clear() = 0;  // those to come and those that are shown

    platform::Event<const Notification&> Received;
    platform::Event<const Notification&> Clicked;
};

}  // namespace services
