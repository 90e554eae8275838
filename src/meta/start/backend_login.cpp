/*
 * Logs the player in and keeps what the answer brings. LogIn waits for the device's id, sends the
 * request and leaves the answer to HearAnswer, which runs as a routine of its own. On success
 * Accept stores the player's id and registers a push token that came too early.
 */
#include "meta/start/backend_login.h"

#include "game/boot/timers_manager.h"
#include "game/profile/identity.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"
#include "platform/clock.h"
#include "platform/log.h"
#include "platform/services/publisher.h"
#include "platform/services/push_messages.h"

namespace meta {

using game::GameSettings;
using platform::Clock;
using platform::LogInfo;
using platform::LogWarning;
using services::Account;
using services::PushMessages;
using services::Request;
namespace UserData = game::UserData;

platform::Routine BackendLogin::LogIn(Callback onLoggedIn, Callback onFailed) {
    // A known id ends the loop before its first wait.
    for (const double end = Clock::Now() + LongestWaitForId; !UserData::IsDeviceKnown() && Clock::Now() < end;)
        co_await platform::NextStep();
    if (!UserData::IsDeviceKnown()) {
        // Without an id no request is sent.
        if (onFailed) onFailed();
        co_return;
    }
    // Who knows this id has the account, so it stands in no log.
    const std::string customId = UserData::AdvertisingIdentifier() + "_" + GameSettings::BDUserId();
    const auto answer = Account::Here().LogIn(customId, Account::Unknown::CreateAccount);
    // As its own routine it outlives the wait below, so the callbacks may run after LogIn has
    // ended. A timeout itself calls neither of them.
    start.Start(HearAnswer(answer, onLoggedIn, onFailed));
    for (const double end = Clock::Now() + LongestWaitForAnswer; !answer.IsDone() && Clock::Now() < end;)
        co_await platform::NextStep();
}

// The parameters are copies, because LogIn's frame may be gone when the answer comes.
platform::Routine BackendLogin::HearAnswer(Request<services::Login> answer, Callback onLoggedIn, Callback onFailed) {
    co_await answer;
    if (answer.HasSucceeded()) {
        // The ids are set before the callback, which may need them.
        Accept(answer.Answer());
        if (onLoggedIn) onLoggedIn();
    } else {
        LogWarning("Here's some debug information: {}", answer.Failure());
        if (onFailed) onFailed();
    }
}

void BackendLogin::Accept(const services::Login& login) {
    UserData::CacheLoginIdentifier();
    GameSettings::ServerToken = login.playerId;
    GameSettings::SetUserID(login.playerId);
    services::Publisher::Here().SetUserId(login.playerId);
    onTick = game::TimersManager::Instance()->OnTimerUpdate.Subscribe(
        [](double elapsed) { GameSettings::SharedManager().CheckUserDataCallsDelayed(static_cast<float>(elapsed)); });
    LogInfo("Logged in as {}", login.playerId);
    // A newly created account has no older progress to load.
    if (!login.isNewlyCreated && GameSettings::UseRestoreProgress()) UserData::NeedToLoadOldUserData = true;
    // The exchange empties the cache, so the token is registered once.
    if (!cachedPushtoken.empty()) start.Start(RegisterPushNotifications(std::exchange(cachedPushtoken, "")));
}

// ---- Messages from the studio

void BackendLogin::HearPushTokens() {
    onToken = PushMessages::Here().TokenReceived.Subscribe([this](const std::string& token) {
        if (GameSettings::HasAccessToken())
            start.Start(RegisterPushNotifications(token));
        else
            cachedPushtoken = token;
    });
    // Started after subscribing, so that no early token is missed.
    PushMessages::Here().Start();
}

platform::Routine BackendLogin::RegisterPushNotifications(std::string token) {
    const Request<> registered = Account::Here().RegisterForPushMessages(token);
    co_await registered;
    if (registered.HasSucceeded())
        LogInfo("Push notification registered");
    else
        LogWarning("Push notification error: {}", registered.Failure());
}

}  // namespace meta
