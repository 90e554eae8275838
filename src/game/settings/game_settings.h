#pragma once

#include <cstdint>
#include <string>

#include "game/settings/launch_settings.h"
#include "game/settings/server_addresses.h"
#include "game/settings/version.h"
#include "platform/component.h"
#include "platform/event.h"
#include "platform/wall_clock.h"

namespace game {

// The settings of the running game, its clock, and whether it is logged in. The first one made holds for the whole run,
// also when the boot scene is loaded again.
class GameSettings : public platform::Component, public ServerAddresses {
public:
    using ApplicationType = LaunchSettings::ApplicationType;

    GameSettings(LaunchSettings launchSettings, AppSettings appSettings, InstallationSettings installationSettings);

    static GameSettings& SharedManager();

    static ApplicationType AppType() { return SharedManager().launch.appType; }
    static bool IsGame() { return AppType() == ApplicationType::Game; }
    static bool IsLevelDesigner() { return AppType() == ApplicationType::LevelDesigner; }
    static constexpr bool IsAndroid = true;
    static constexpr bool IsIOS = false;

    static Version& GameVersion() { return SharedManager().gameVersion; }
    static std::string& Platform() { return SharedManager().launch.platform; }
    static bool FullErrorLog() { return SharedManager().launch.fullErrorLog; }
    static bool UseDummyInApp() { return SharedManager().launch.useDummyInApp; }
    static bool UsePreBoosters() { return SharedManager().launch.usePreBoosters; }
    static int CachedLocalizationVersion() { return SharedManager().launch.cachedLocalizationVersion; }
    static int CachedDialogsVersion() { return SharedManager().launch.cachedDialogsVersion; }
    static int CachedLevelsVersion() { return SharedManager().launch.cachedLevelsVersion; }

    static bool UseServer();  // set, and the device is online
    static const std::string& Environment() { return SharedManager().curAppSettings.environment; }
    static bool UseCheats() { return SharedManager().curAppSettings.useCheats; }
    static bool UseRestoreProgress() { return SharedManager().curAppSettings.useRestoreProgress; }
    static bool DebugOVIX() { return SharedManager().curAppSettings.debugOVIX; }

    // Whole seconds since 1970 with the developers' shift. Countdowns, offers and events go by it; only lost lives come
    // back by PlainTimestamp().
    static std::int64_t Timestamp();
    static std::int64_t TimestampMilliseconds();  // without the shift, for analytics
    static platform::WallClock::Instant StampToUnixDateTime(std::int64_t seconds);
    static platform::WallClock::LocalTime StampToLocalDateTime(std::int64_t seconds);

    static std::string Password();  // names this installation; made at the first call
    static void SetPassword(const std::string& password);
    static std::string GetAnalyticsUniqueID();  // another one at each call
    static std::string AuthData();              // the body of a register request to the studio server

    static std::string UserID();  // at the backend; empty before the first login
    static void SetUserID(const std::string& id);
    static std::string BDUserId();
    static bool HasAccessToken() { return !ServerToken.empty(); }
    static bool AccessTokenIsExpired() { return TokenExpires != -1 && TokenExpires < Timestamp(); }

    static int getSDKInt();
    static void RestartApp();

    // Counts down to the next `sendToServer`, which has the profile's copy in the cloud renewed.
    void CheckUserDataCallsDelayed(float elapsed);
    void ForceSendToServerTimer(float seconds);

    LaunchSettings launch;
    AppSettings curAppSettings;
    InstallationSettings installation;
    Version gameVersion;
    platform::Event<> sendToServer;

    // These outlive a restart of the game inside the process.
    static inline std::string ServerToken;           // the player's id at the backend after a login
    static inline std::int64_t TokenExpires = -1;    // in Timestamp's seconds; -1 is never
    static inline std::int64_t addTime = 0;          // shifts the game's clock
    static inline bool NoodToRepairDialogs = false;  // the story's database was replaced
    static inline std::string AdressablesDownloadUrl = "REPLACE_WITH_REAL_URL";

protected:
    void Created() override;
};

}  // namespace game
