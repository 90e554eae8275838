/*
 * Loads the three settings records that a start needs and lets single members be changed by name.
 * The JsonMembers tables tie each key to a field, and both loading and Change go through them.
 * LaunchSettings is put together from two files, the other two records from one each. Change
 * alters the records in memory and writes nothing back, so it has to run before they are handed to
 * GameSettings, which keeps its own.
 */
#include "game/settings/launch_settings.h"

#include <stdexcept>

#include "platform/shared_settings.h"

using game::AppSettings;
using game::InstallationSettings;
using game::LaunchSettings;
using platform::JsonMember;

// A new field needs a row here, or it can be neither loaded from a file nor reached by Change. The
// key is matched exactly, including its case.
template <>
constexpr auto platform::JsonMembers<LaunchSettings> = std::tuple{
    JsonMember{"appType", &LaunchSettings::appType},
    JsonMember{"fullErrorLog", &LaunchSettings::fullErrorLog},
    JsonMember{"useDummyInApp", &LaunchSettings::useDummyInApp},
    JsonMember{"usePreBoosters", &LaunchSettings::usePreBoosters},
    JsonMember{"version", &LaunchSettings::version},
    JsonMember{"platform", &LaunchSettings::platform},
    JsonMember{"supportAddress", &LaunchSettings::supportAddress},
    JsonMember{"packageId", &LaunchSettings::packageId},
    JsonMember{"useServer", &LaunchSettings::useServer},
    JsonMember{"gameURLName", &LaunchSettings::gameURLName},
    JsonMember{"baseDomain", &LaunchSettings::baseDomain},
    JsonMember{"baseConfigUrl", &LaunchSettings::baseConfigUrl},
    JsonMember{"customBucketId", &LaunchSettings::customBucketId},
    JsonMember{"userDataServerCallsDelay", &LaunchSettings::userDataServerCallsDelay},
    JsonMember{"userDataSendToServerCurTimer", &LaunchSettings::userDataSendToServerCurTimer},
    JsonMember{"cachedLocalizationVersion", &LaunchSettings::cachedLocalizationVersion},
    JsonMember{"cachedDialogsVersion", &LaunchSettings::cachedDialogsVersion},
    JsonMember{"cachedLevelsVersion", &LaunchSettings::cachedLevelsVersion},
    JsonMember{"logWorldLoading", &LaunchSettings::logWorldLoading},
    JsonMember{"logMatch3", &LaunchSettings::logMatch3},
    JsonMember{"logUserData", &LaunchSettings::logUserData},
    JsonMember{"logAnalytics", &LaunchSettings::logAnalytics},
    JsonMember{"logWebControllerCalls", &LaunchSettings::logWebControllerCalls},
    JsonMember{"useLevelsFromServerInEditor", &LaunchSettings::useLevelsFromServerInEditor},
    JsonMember{"useClans", &LaunchSettings::useClans},
    JsonMember{"sendCachedDataDelay", &LaunchSettings::sendCachedDataDelay},
    JsonMember{"serverCallCustomTimeout", &LaunchSettings::serverCallCustomTimeout},
    JsonMember{"analyticsBlockSendCount", &LaunchSettings::analyticsBlockSendCount},
    JsonMember{"configRequestDelay", &LaunchSettings::configRequestDelay},
    JsonMember{"locationBundleRequestDelay", &LaunchSettings::locationBundleRequestDelay},
    JsonMember{"authorizationDelay", &LaunchSettings::authorizationDelay},
    JsonMember{"tokenExpireCallsDelay", &LaunchSettings::tokenExpireCallsDelay},
    JsonMember{"tokenExpireCurTimer", &LaunchSettings::tokenExpireCurTimer},
};

// No key stands in more than one of the three tables. If one did, Change would set it only in the
// first record that has it, in the order launch, app, installation.
template <>
constexpr auto platform::JsonMembers<AppSettings> = std::tuple{
    JsonMember{"environment", &AppSettings::environment},
    JsonMember{"useCheats", &AppSettings::useCheats},
    JsonMember{"useRestoreProgress", &AppSettings::useRestoreProgress},
    JsonMember{"debugOVIX", &AppSettings::debugOVIX},
    JsonMember{"analytics", &AppSettings::analytics},
};

template <>
constexpr auto platform::JsonMembers<InstallationSettings> = std::tuple{
    JsonMember{"contentHost", &InstallationSettings::contentHost},
    JsonMember{"contentProjectId", &InstallationSettings::contentProjectId},
    JsonMember{"developmentBucketId", &InstallationSettings::developmentBucketId},
    JsonMember{"releaseBucketId", &InstallationSettings::releaseBucketId},
    JsonMember{"publisherApplicationId", &InstallationSettings::publisherApplicationId},
    JsonMember{"publisherSecret", &InstallationSettings::publisherSecret},
    JsonMember{"trackerId", &InstallationSettings::trackerId},
    JsonMember{"attributionKey", &InstallationSettings::attributionKey},
    JsonMember{"adVideoKey", &InstallationSettings::adVideoKey},
};

namespace game {
namespace {

using platform::Files;
using platform::LoadSettings;

// Works for any record with a JsonMembers table. The result tells whether the name was found,
// which lets Change go on to the next record.
template <typename Record>
bool ChangeMember(Record& record, std::string_view name, const platform::JsonValue& value) {
    for (const platform::JsonReader& member : platform::JsonReaders<Record>())
        if (member.key == name) return member.read(value, &record), true;
    return false;
}

}  // namespace

LaunchSettings LoadLaunchSettings() {
    // The shipped settings serve as the base on which versions.json is laid. If they leave
    // cachedLevelsVersion at -1 and versions.json says 12, the result is 12.
    const auto settings = platform::ShippedSettings<LaunchSettings, "game_settings">();
    return LoadSettings(Files::ContentFolder() / "databases/versions.json", settings);
}

AppSettings LoadAppSettings() { return platform::ShippedSettings<AppSettings, "app_settings">(); }

InstallationSettings LoadInstallationSettings() {
    return LoadSettings<InstallationSettings>(Files::DataFolder() / "installation.json");
}

void StartSettings::Change(std::string_view name, std::string_view json) {
    // The value has to be JSON text, so a string needs its own quotes: "vq_release" with them, but
    // true or 30 without. It is parsed before the name is looked up, and the document is kept in a
    // variable because the value is read from it below.
    const platform::JsonDocument document(json);
    const platform::JsonValue value = document.Root();
    // The search stops at the first record that knows the name. For useCheats, launch refuses, app
    // takes it, and installation isn't asked. Only when all three refuse is the name unknown.
    if (!ChangeMember(launch, name, value) && !ChangeMember(app, name, value) &&
        !ChangeMember(installation, name, value))
        throw std::runtime_error("there is no setting called " + std::string(name));
}

}  // namespace game
