#include "game/databases/shipped_versions.h"

#include "game/databases/database_files.h"
#include "game/databases/db_manager.h"
#include "game/settings/game_settings.h"
#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/log.h"

using game::CachingVersions;
using platform::JsonMember;

template <>
constexpr auto platform::JsonMembers<CachingVersions> = std::tuple{
    JsonMember{"cachedLocalizationVersion", &CachingVersions::cachedLocalizationVersion},
    JsonMember{"cachedDialogsVersion", &CachingVersions::cachedDialogsVersion},
    JsonMember{"cachedLevelsVersion", &CachingVersions::cachedLevelsVersion},
};

namespace game {
namespace {

using platform::Files;

Files::Path VersionsFile() { return Files::DataFolder() / "versions.txt"; }

void Write(const CachingVersions& versions) {
    Files::Write(VersionsFile(), platform::WriteJson(versions, platform::JsonStyle::Whole));
}

CachingVersions OfThisBuild() {
    return {GameSettings::CachedLocalizationVersion(), GameSettings::CachedDialogsVersion(),
            GameSettings::CachedLevelsVersion()};
}

// True when the copy was too old and is gone.
template <typename Service>
bool Renew(std::optional<Service> DBManager::*database, const std::string& fileName, int& held, int shipped) {
    if (held >= shipped) return false;
    (DBManager::Instance().*database)->CloseConnection();
    DatabaseFiles::Delete(fileName);
    held = shipped;
    return true;
}

void RenewOld(CachingVersions held) {
    const CachingVersions build = OfThisBuild();
    const DBManager::Names& names = DBManager::DBNames();
    bool isChanged = false;
    if (Renew(&DBManager::dialogsDB, names.dialogs, held.cachedDialogsVersion, build.cachedDialogsVersion))
        GameSettings::NoodToRepairDialogs = isChanged = true;
    isChanged |= Renew(&DBManager::localizationDB, names.localization, held.cachedLocalizationVersion,
                       build.cachedLocalizationVersion);
    isChanged |= Renew(&DBManager::levelsDB, names.levels, held.cachedLevelsVersion, build.cachedLevelsVersion);
    if (!isChanged) return;
    DBManager::Instance().NeedReload();  // the loader may ask for a text before the boot opens them
    Write(held);
}

void DeleteAll() {
    const DBManager::Names& names = DBManager::DBNames();
    for (const std::string& fileName : {names.localization, names.dialogs, names.levels}) {
        try {
            DatabaseFiles::Delete(fileName);
        } catch (const std::exception& error) {
            platform::LogWarning("{}", error.what());
        }
    }
}

}  // namespace

void CheckVersions() {
    try {
        if (const auto text = Files::Read(VersionsFile())) {
            CachingVersions held;
            platform::ReadJson(*text, held);
            RenewOld(held);
        } else {
            DeleteAll();
            Write(OfThisBuild());
        }
    } catch (const std::exception& error) {
        platform::LogError("The versions of the databases can't be checked: {}", error.what());
    }
}

}  // namespace game
