#pragma once

#include <string>
#include <vector>

#include "platform/services/local/stand_in.h"
#include "platform/services/notifications.h"
#include "platform/services/push_messages.h"
#include "platform/services/updates.h"

namespace services {

// Notifications that nobody sees. They arrive when their time has come.
class LocalNotifications : public Notifications, public StandIn {
public:
    LocalNotifications();

    void AddGroup(const std::string& id, const std::string& name) override;
    void AddChannel(const NotificationChannel& channel) override;
    void Schedule(const Notification& notification) override;
    void Clear() override;

    void Click(int id);  // on one that is shown

private:
    void ShowThoseDue();

    std::vector<Notification> pending;
    std::vector<Notification> shown;
    platform::Subscription onPoll;
};

class LocalPushMessages : public PushMessages, public StandIn {
public:
    LocalPushMessages() : StandIn("push") {}

    void Start() override;
    std::string Token() override { return token; }

    NextAnswer<std::string> next{.value = "local"};

private:
    std::string token;
};

// A store that has no update unless it is told so.
class LocalUpdates : public Updates, public StandIn {
public:
    LocalUpdates() : StandIn("updates") {}

    Request<UpdateInfo> Look() override;
    Request<UpdateResult> UpdateNow(const UpdateInfo& info) override;

    NextAnswer<UpdateInfo> next;
    NextAnswer<UpdateResult> nextUpdate{.value = UpdateResult::Cancelled, .delay = 5};
};

}  // namespace services
