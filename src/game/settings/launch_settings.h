#pragma once

#include <string>
#include <string_view>

#include "platform/free_values.h"
#include "platform/named_enum.h"

namespace game {

// What a build of the game sets in content/settings/game_settings.json.
struct LaunchSettings {
    enum class ApplicationType { None = -1, Game = 0, LevelDesigner = 1 };

    ApplicationType appType = ApplicationType::LevelDesigner;
    bool fullErrorLog = true;    // the error window shows what developers need
    bool useDummyInApp = false;  // purchases are simulated
    bool usePreBoosters = false;
    std::string version = "1.0.0";
    std::string platform;
    std::string supportAddress;                     // where players write to; empty: there is no button for that
    std::string packageId = "garden.good.morning";  // by which the store knows the game

    bool useServer = true;
    std::string gameURLName;  // the game's name on the studio server
    std::string baseDomain;
    std::string baseConfigUrl;  // of the content host
    std::string customBucketId;
    float userDataServerCallsDelay = 30;      // seconds between two renewals of the profile's cloud copy
    float userDataSendToServerCurTimer = 30;  // seconds until the next one

    // Versions of the databases that come with this build, in databases/versions.json.
    int cachedLocalizationVersion = -1;
    int cachedDialogsVersion = -1;
    int cachedLevelsVersion = -1;

    // Read by other builds only.
    bool logWorldLoading = true;
    bool logMatch3 = true;
    bool logUserData = true;
    bool logAnalytics = true;
    bool logWebControllerCalls = true;
    bool useLevelsFromServerInEditor = false;
    bool useClans = true;
    float sendCachedDataDelay = 3;
    float serverCallCustomTimeout = 15;
    int analyticsBlockSendCount = 50;
    int configRequestDelay = 600;
    int locationBundleRequestDelay = 15;
    int authorizationDelay = 15;
    float tokenExpireCallsDelay = 3600;
    float tokenExpireCurTimer = 30;
};

// What sets one kind of build apart from another, in content/settings/app_settings.json.
struct AppSettings {
    std::string environment;  // of the server; "vq_release" has the released content
    bool useCheats = false;
    bool useRestoreProgress = false;  // a cloud copy that is ahead takes the place of the profile
    bool debugOVIX = false;
    platform::FreeValues analytics;  // handed to the analytics service as it is
};

// What belongs to whoever publishes the game, in installation.json in the data folder.
struct InstallationSettings {
    std::string contentHost;
    std::string contentProjectId;
    std::string developmentBucketId;
    std::string releaseBucketId;

    std::string publisherApplicationId{};
    std::string publisherSecret{};
    std::string trackerId{};
    std::string attributionKey{};
    std::string adVideoKey{};
};

LaunchSettings LoadLaunchSettings();
AppSettings LoadAppSettings();
InstallationSettings LoadInstallationSettings();

// All that a start of the game goes by.
struct StartSettings {
    LaunchSettings launch = LoadLaunchSettings();
    AppSettings app = LoadAppSettings();
    InstallationSettings installation = LoadInstallationSettings();

    void Change(std::string_view name, std::string_view json);  // throws when none of them has such a member
};

}  // namespace game
