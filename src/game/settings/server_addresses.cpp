/*
 * Composes the addresses of the studio server and of the content host from the launch settings,
 * the installation settings and the user id of GameSettings. Addresses of the server grow from
 * BaseUrl through ServerAPIURL, and those that ask for versions go on through
 * BaseConfigVersionUrl; files of content start from baseConfigUrl instead. The settings are read
 * again on each call, so a change in them shows in the next address.
 */
#include "game/settings/server_addresses.h"

#include <fmt/core.h>

#include "game/settings/game_settings.h"

namespace game {
namespace {

const LaunchSettings& Launch() { return GameSettings::SharedManager().launch; }

std::string Api(const char* path) { return ServerAddresses::ServerAPIURL() + path; }
std::string Config(const char* path) { return ServerAddresses::BaseConfigVersionUrl() + path; }
std::string Content(const std::string& path) { return Launch().baseConfigUrl + path; }

}  // namespace

std::string ServerAddresses::BaseUrl() {
    return fmt::format("https://{}.{}", Launch().gameURLName, Launch().baseDomain);
}
std::string ServerAddresses::IdentityUrl() {
    return fmt::format("https://{}-identity.{}", Launch().gameURLName, Launch().baseDomain);
}

std::string ServerAddresses::ServerAPIURL() { return BaseUrl() + "/api"; }
std::string ServerAddresses::RegisterURL() { return Api("/v3/register"); }
std::string ServerAddresses::UserDataURL() { return Api("/v3/attribute"); }
std::string ServerAddresses::UserDataOldURL() { return Api("/attribute"); }
std::string ServerAddresses::AdressablesURL() { return Api("/v4/object/version/assets"); }
std::string ServerAddresses::AnalyticsURL() { return Api("/v4/analytics/post"); }
std::string ServerAddresses::ChangeIDFAUrl() { return Api("/v1/link-idfa"); }
std::string ServerAddresses::PrizesURLGet() { return Api("/prizes/get/v2"); }
std::string ServerAddresses::PrizesURLApply() { return Api("/prizes/apply/v2"); }
std::string ServerAddresses::BaseConfigVersionUrl() { return Api("/object/version/config"); }
std::string ServerAddresses::BaseBundleVersionUrl() { return Api("/object/version/bundle/0_1_2"); }

// Config("/") ends in "/object/version/config/", and the id follows as the last part.
// LocalizationVersionsURL appends to this result, so anything added at the end here would land in
// the middle there.
std::string ServerAddresses::ConfigVersionsURL() { return Config("/") + GameSettings::BDUserId(); }
std::string ServerAddresses::M3LevelsVersionsURL() { return Config("/") + M3LevelsFileName(); }
std::string ServerAddresses::LocalizationVersionsURL() { return ConfigVersionsURL() + "_localization"; }

// The {0} doesn't pass through fmt here and stays in the text for the caller to fill in.
std::string ServerAddresses::ConfigURL() { return Content("/configs/" + GameSettings::BDUserId() + "_v{0}.json"); }
std::string ServerAddresses::BundleURL() { return Content("/bundles/" + GameSettings::BDUserId() + "_{0}"); }
std::string ServerAddresses::LocalizationURL() {
    return Content("/configs/" + GameSettings::BDUserId() + "_localization_v{0}.json");
}
std::string ServerAddresses::M3LevelsFileName() { return GameSettings::BDUserId() + "_levels"; }
// Unlike ConfigURL, this one fills in the version itself: for the user id "x" and version 7 the
// path is "/configs/x_levels_v7.json".
std::string ServerAddresses::M3LevelsURL(int version) {
    return Content(fmt::format("/configs/{}_v{}.json", M3LevelsFileName(), version));
}

std::string ServerAddresses::ContentCatalogueURL() {
    const InstallationSettings& ids = GameSettings::SharedManager().installation;
    // The release bucket is taken for exactly one name of the environment; any other name leads to
    // the development bucket. A custom bucket in the launch settings goes before both.
    const std::string& ownBucket =
        GameSettings::Environment() == "vq_release" ? ids.releaseBucketId : ids.developmentBucketId;
    const std::string& bucket = Launch().customBucketId.empty() ? ownBucket : Launch().customBucketId;
    return fmt::format(
        "https://{}{}/client_api/v1/buckets/{}/release_by_badge/latest/entry_by_path/content/?path=/ServerData/Android",
        ids.contentProjectId, ids.contentHost, bucket);
}

}  // namespace game
