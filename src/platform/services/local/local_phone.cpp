/*
 * Scheduled notifications wait in memory in pending, and a check in each poll phase of the frame
 * loop moves those that are due to shown and raises Received. Click works on shown alone, so an id
 * can be clicked only after its time has come. Push messages and updates answer from their
 * NextAnswer fields.
 */
#include "platform/services/local/local_phone.h"

#include <chrono>
#include <utility>

#include "platform/frame_loop.h"

namespace services {

LocalNotifications::LocalNotifications()
    : StandIn("notifications"),
      onPoll(platform::FrameLoop::At(platform::FramePhase::Poll).Subscribe([this] { ShowThoseDue(); })) {}

void LocalNotifications::AddGroup(const std::string& id, const std::string& groupName) {
    Note("add group", {{"id", id}, {"name", groupName}});
}

void LocalNotifications::AddChannel(const NotificationChannel& channel) {
    Note("add channel", {{"id", channel.id}, {"name", channel.name}});
}

void LocalNotifications::Schedule(const Notification& notification) {
    // The note tells whole seconds, rounded down, while the pending copy keeps the exact time.
    const auto at = std::chrono::floor<std::chrono::seconds>(notification.at).time_since_epoch();
    Note("schedule", {{"id", notification.id},
                      {"title", notification.title},
                      {"body", notification.body},
                      {"at", std::int64_t{at.count()}}});
    pending.push_back(notification);
}

void LocalNotifications::Clear() {
    Note("clear");
    pending.clear();
    shown.clear();
}

void LocalNotifications::ShowThoseDue() {
    if (pending.empty()) return;
    const platform::WallClock::Instant now = platform::WallClock::Now();
    // All that are due leave pending before the first event is raised, so a handler may call
    // Schedule or Clear without upsetting the walk through the list.
    std::vector<Notification> due;
    std::erase_if(pending, [&](const Notification& notification) {
        if (notification.at > now) return false;
        due.push_back(notification);
        return true;
    });
    for (const Notification& notification : due) {
        shown.push_back(notification);
        Received.Raise(notification);
    }
}

void LocalNotifications::Click(int id) {
    const auto clicked = std::ranges::find(shown, id, &Notification::id);
    if (clicked == shown.end()) return;
    // Taken out before the erase ends it; a second click on it finds nothing.
    const Notification notification = std::move(*clicked);
    shown.erase(clicked);
    After(0, [this, notification] { Clicked.Raise(notification); });
}

void LocalPushMessages::Start() {
    Note("start");
    Tell(next, [this] {
        // Set before the event, so that a handler that asks Token() gets the new one.
        token = next.value;
        TokenReceived.Raise(token);
    });
}

Request<UpdateInfo> LocalUpdates::Look() {
    Note("look");
    return Answer(next);
}

Request<UpdateResult> LocalUpdates::UpdateNow(const UpdateInfo&) {
    Note("update");
    return Answer(nextUpdate);
}

}  // namespace services
