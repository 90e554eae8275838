#pragma once

#include <optional>
#include <string>

#include "game/settings/vocabulary.h"
#include "storage/data_service.h"

namespace game {

// One level of one branch, as a level text.
struct BDLevel {
    int id = 0;
    int levelIndex = 0;
    std::string json;
    M3LevelKind levelKind = M3LevelKind::Main;
    UserLevelsABTests abBranch = UserLevelsABTests::Old;
};

// "Levels.db". Players of different test groups may have different levels.
class LevelsService : public storage::DataService {
public:
    explicit LevelsService(const std::string& fileName);
    explicit LevelsService(storage::Database opened);

    void CreateLevelsTables();
    void ClearLevelsDB();

    std::optional<BDLevel> GetLevelByIndex(int index, M3LevelKind kind, UserLevelsABTests branch);
    std::optional<BDLevel> GetLevelByIndex(int index, M3LevelKind kind);  // of the player's group
    int GetLevelsCountByKind(M3LevelKind kind);                           // of the player's group
    void UpdateOrInsertLevel(int index, const std::string& json, M3LevelKind kind, UserLevelsABTests branch);

    // A transaction may stay open for many frames.
    void LevelsBeginTransaction() { File().Begin(); }
    void LevelsEndTransaction() { File().Commit(); }
};

}  // namespace game
