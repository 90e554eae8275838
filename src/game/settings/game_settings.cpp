/*
 * Keeps the first GameSettings created as the shared one, through which the static getters reach
 * the launch and app settings. SharedManager throws until Created has run. Player ids and saving
 * go through PlayerPort, the password through Preferences, and a countdown raises sendToServer.
 */
#include "game/settings/game_settings.h"

#include <fmt/core.h>

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "game/settings/game_clock.h"
#include "game/settings/player_port.h"
#include "game/settings/unique_id.h"
#include "platform/device.h"
#include "platform/object.h"
#include "platform/preferences.h"

namespace game {
namespace {

using platform::Device;
using platform::Preferences;

platform::Ref<GameSettings> shared;

}  // namespace

GameSettings::GameSettings(LaunchSettings launchSettings, AppSettings appSettings,
                           InstallationSettings installationSettings)
    : launch(std::move(launchSettings)),
      curAppSettings(std::move(appSettings)),
      installation(std::move(installationSettings)) {}

void GameSettings::Created() {
    // A later instance returns here, so it neither replaces the shared one nor stays across
    // scenes.
    if (shared) return;
    shared = *this;
    GetObject().StayAcrossScenes();
}

GameSettings& GameSettings::SharedManager() {
    if (!shared) throw std::logic_error("The game has no settings yet");
    return *shared;
}

// The device is asked first, so offline this gives false even before there are settings.
bool GameSettings::UseServer() { return Device::Here().isOnline && SharedManager().launch.useServer; }

std::int64_t GameSettings::Timestamp() { return PlainTimestamp() + addTime; }

std::int64_t GameSettings::TimestampMilliseconds() { return platform::WallClock::Now().time_since_epoch().count(); }

platform::WallClock::Instant GameSettings::StampToUnixDateTime(std::int64_t seconds) {
    // An Instant counts in finer units than seconds, so an unbounded stamp could overflow in the
    // conversion.
    constexpr std::int64_t first = -62135596800, last = 253402300799;  // the years 1 to 9999
    return platform::WallClock::Instant(std::chrono::seconds(std::clamp(seconds, first, last)));
}

platform::WallClock::LocalTime GameSettings::StampToLocalDateTime(std::int64_t seconds) {
    return platform::WallClock::ToLocal(StampToUnixDateTime(seconds));
}

std::string GameSettings::Password() {
    // An empty password counts as none, so setting "" makes the next call create a new one.
    if (Preferences::Text("password").empty()) SetPassword(NewGuid());
    return Preferences::Text("password");
}

void GameSettings::SetPassword(const std::string& password) { Preferences::SetText("password", password); }

std::string GameSettings::GetAnalyticsUniqueID() {
    return HashText(fmt::format("{}_{}", NewGuid(), TimestampMilliseconds()));
}

std::string GameSettings::AuthData() {
    std::string request;
    // The brace list becomes an array without keys, so the order of these values is part of the
    // format.
    nlohmann::json::to_msgpack({Platform(), Environment(), Password(), PlayerPort::Current().AdvertisingId()}, request);
    return request;
}

std::string GameSettings::UserID() { return PlayerPort::Current().ServerId(); }
void GameSettings::SetUserID(const std::string& id) { PlayerPort::Current().SetServerId(id); }
std::string GameSettings::BDUserId() { return fmt::format("{}_{}", Platform(), Environment()); }

int GameSettings::getSDKInt() { return Device::Here().androidVersion; }

void GameSettings::RestartApp() {
    PlayerPort::Current().SaveNow();
    Device::Here().relaunch();
}

void GameSettings::CheckUserDataCallsDelayed(float elapsed) {
    float& left = launch.userDataSendToServerCurTimer;
    left -= elapsed;
    if (left > 0) return;
    // The countdown restarts before the event, so a handler can still shorten it by
    // ForceSendToServerTimer. With 0.5 left and 0.7 elapsed it restarts at the full delay, and the
    // extra 0.2 is dropped.
    left = launch.userDataServerCallsDelay;
    sendToServer.Raise();
}

void GameSettings::ForceSendToServerTimer(float seconds) {
    if (float& left = launch.userDataSendToServerCurTimer; left > 0) left = seconds;
}

}  // namespace game
