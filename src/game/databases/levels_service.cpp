/*
 * Stores level texts in one table, where a level is found by its index, its kind and the test
 * branch together. Both constructors end by creating the table and its index, so the queries can
 * rely on them. Reads that name no branch ask for the current player's group at each call, while
 * writes name the branch themselves, so sets of several groups can lie side by side.
 */
#include "game/databases/levels_service.h"

#include "game/settings/player_port.h"
#include "platform/preferences.h"
#include "storage/database_files.h"
#include "storage/table.h"

using game::BDLevel;
using platform::JsonMember;

// The conditions and the index below spell the columns as these names do, and the compiler doesn't
// compare them.
template <>
constexpr auto platform::JsonMembers<BDLevel> = std::tuple{
    JsonMember{"id", &BDLevel::id},
    JsonMember{"levelIndex", &BDLevel::levelIndex},
    JsonMember{"json", &BDLevel::json},
    JsonMember{"levelKind", &BDLevel::levelKind},
    JsonMember{"abBranch", &BDLevel::abBranch},
};

namespace game {
namespace {

storage::Table<BDLevel> Levels(storage::Database& file) { return {file, "BDLevel"}; }

void ForgetDownloadedLevels() { platform::Preferences::Delete("LevelsVersion"); }

}  // namespace

LevelsService::LevelsService(const std::string& fileName)
    : LevelsService(storage::DatabaseFiles::OpenShipped(fileName, ForgetDownloadedLevels)) {}
LevelsService::LevelsService(storage::Database opened) : storage::DataService(std::move(opened)) {
    CreateLevelsTables();
}

void LevelsService::CreateLevelsTables() {
    Levels(File()).Create();
    Levels(File()).Index({"levelIndex", "levelKind", "abBranch"});
}

// Removes the levels of all branches, then makes the table again at once, since the other methods
// query it without looking whether it exists.
void LevelsService::ClearLevelsDB() {
    Levels(File()).Drop();
    CreateLevelsTables();
}

std::optional<BDLevel> LevelsService::GetLevelByIndex(int index, M3LevelKind kind, UserLevelsABTests branch) {
    return Levels(File()).First(
        "levelIndex = ? AND levelKind = ? AND abBranch = ?",
        {std::int64_t{index}, static_cast<std::int64_t>(kind), static_cast<std::int64_t>(branch)});
}

std::optional<BDLevel> LevelsService::GetLevelByIndex(int index, M3LevelKind kind) {
    return GetLevelByIndex(index, kind, PlayerPort::Current().LevelsGroup());
}

int LevelsService::GetLevelsCountByKind(M3LevelKind kind) {
    return Levels(File()).Count(
        "levelKind = ? AND abBranch = ?",
        {static_cast<std::int64_t>(kind), static_cast<std::int64_t>(PlayerPort::Current().LevelsGroup())});
}

void LevelsService::UpdateOrInsertLevel(int index, const std::string& json, M3LevelKind kind,
                                        UserLevelsABTests branch) {
    // Looking first keeps a level to one row: a second text for level 5 of the same kind and
    // branch replaces the first one and keeps its id.
    if (std::optional<BDLevel> level = GetLevelByIndex(index, kind, branch)) {
        level->json = json;
        Levels(File()).Update(*level);
    } else {
        Levels(File()).Insert({.levelIndex = index, .json = json, .levelKind = kind, .abBranch = branch});
    }
}

}  // namespace game
