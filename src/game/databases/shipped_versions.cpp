/*
 * Compares the version numbers written in versions.txt with those of this build and deletes the
 * databases whose number is behind. Without a readable note all three are deleted and the build's
 * numbers are written. Old texts and levels count as renewed at once, but the number of an old
 * story is raised apart, by KeepDialogsVersion, and until then a check still finds the story old.
 * Errors end in the log and don't reach the caller.
 */
#include "game/databases/shipped_versions.h"

#include <algorithm>
#include <optional>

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

// An absent file and an unreadable one give the same answer, nullopt, which CheckVersions takes as
// a reason to delete everything.
std::optional<CachingVersions> Held() {
    try {
        const auto text = Files::Read(VersionsFile());
        if (!text) return std::nullopt;
        CachingVersions held;
        platform::ReadJson(*text, held);
        return held;
    } catch (const std::exception& error) {
        platform::LogWarning("versions.txt can't be read: {}", error.what());
        return std::nullopt;
    }
}

void Write(const CachingVersions& versions) {
    Files::Write(VersionsFile(), platform::WriteJson(versions, platform::JsonStyle::Whole));
}

CachingVersions OfThisBuild() {
    return {GameSettings::CachedLocalizationVersion(), GameSettings::CachedDialogsVersion(),
            GameSettings::CachedLevelsVersion()};
}

void RenewOld(CachingVersions held) {
    DBManager& databases = DBManager::Instance();
    const CachingVersions build = OfThisBuild();
    if (held.cachedDialogsVersion < build.cachedDialogsVersion) {
        databases.dialogsDB.Delete();
        GameSettings::NoodToRepairDialogs = true;
    }
    const bool areTextsOld = held.cachedLocalizationVersion < build.cachedLocalizationVersion;
    const bool areLevelsOld = held.cachedLevelsVersion < build.cachedLevelsVersion;
    if (areTextsOld) databases.localizationDB.Delete();
    if (areLevelsOld) databases.levelsDB.Delete();
    if (!areTextsOld && !areLevelsOld) return;
    // Comes after the deletions: if one throws, the old numbers stay and the next check tries
    // again. With 3, 5, 2 held and 4, 6, 2 in the build this writes 4, 5, 2, the dialogs number
    // still behind. The larger number wins, so a held one above the build's isn't lowered.
    Write({std::max(held.cachedLocalizationVersion, build.cachedLocalizationVersion), held.cachedDialogsVersion,
           std::max(held.cachedLevelsVersion, build.cachedLevelsVersion)});
}

void DeleteAll() {
    // Each deletion has its own catch, so one that fails doesn't keep the others from being tried
    // or the numbers from being written.
    const auto remove = [](auto& database) {
        try {
            database.Delete();
        } catch (const std::exception& error) {
            platform::LogWarning("{}", error.what());
        }
    };
    remove(DBManager::Instance().localizationDB);
    remove(DBManager::Instance().dialogsDB);
    remove(DBManager::Instance().levelsDB);
}

template <typename Change>
void ChangeHeld(Change change) {
    try {
        CachingVersions held = Held().value_or(OfThisBuild());
        change(held);
        Write(held);
    } catch (const std::exception& error) {
        platform::LogWarning("The story will be looked at again at the next start: {}", error.what());
    }
}

}  // namespace

void CheckVersions() {
    try {
        if (const std::optional<CachingVersions> held = Held()) {
            RenewOld(*held);
        } else {
            DeleteAll();
            Write(OfThisBuild());
        }
    } catch (const std::exception& error) {
        platform::LogError("The versions of the databases can't be checked: {}", error.what());
    }
}

void KeepDialogsVersion() {
    ChangeHeld([](CachingVersions& held) { held.cachedDialogsVersion = GameSettings::CachedDialogsVersion(); });
}

void ForgetDialogsVersion() {
    // One less is enough to be behind: 5 held against 5 in the build becomes 4, so the next
    // CheckVersions deletes the dialogs and asks for the repair.
    ChangeHeld([](CachingVersions& held) { --held.cachedDialogsVersion; });
}

}  // namespace game
