#pragma once

#include <functional>
#include <string>

#include "platform/component.h"
#include "platform/event.h"
#include "platform/services/account.h"

namespace meta {

// Logs the player in at the backend by the id of the device. The game goes on without it, and a late answer still
// counts. From then on the cloud gets a copy of the profile.
class BackendLogin {
public:
    using Callback = std::function<void()>;

    explicit BackendLogin(platform::Component& owner) : start(owner) {}

    // Ends with the answer, or when it has waited long enough.
    platform::Routine LogIn(Callback onLoggedIn, Callback onFailed = {});

    void HearPushTokens();

    static constexpr double LongestWaitForId = 2;
    static constexpr double LongestWaitForAnswer = 5;

private:
    platform::Routine HearAnswer(services::Request<services::Login> answer, Callback onLoggedIn, Callback onFailed);
    void Accept(const services::Login& login);
    platform::Routine RegisterPushNotifications(std::string token);

    platform::Component& start;  // runs the routines
    std::string cachedPushtoken;
    platform::Subscription onTick, onToken;
};

}  // namespace meta
