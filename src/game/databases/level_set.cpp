#include "game/databases/level_set.h"

#include "game/databases/db_manager.h"
#include "platform/log.h"
#include "platform/preferences.h"

namespace game {
namespace {

platform::Routine SaveBranch(std::vector<std::string> texts, UserLevelsABTests branch) {
    if (texts.empty()) co_return;  // players would be left without any
    DBManager::Instance().levelsDB->LevelsBeginTransaction();
    for (std::size_t i = 0; i < texts.size(); ++i) {
        DBManager::Instance().levelsDB->UpdateOrInsertLevel(static_cast<int>(i), texts[i], M3LevelKind::Main, branch);
        co_await platform::EndOfFrame();
    }
    DBManager::Instance().levelsDB->RemoveLevelsFrom(static_cast<int>(texts.size()), M3LevelKind::Main, branch);
    DBManager::Instance().levelsDB->LevelsEndTransaction();
    co_await platform::EndOfFrame();
}

}  // namespace

platform::Routine SaveLevels(LevelsContainer levels) {
    platform::LogInfo("Update levels Started");
    co_await SaveBranch(levels.defaultLevels, UserLevelsABTests::Old);
    co_await SaveBranch(levels.branchB, UserLevelsABTests::New);
    platform::Preferences::SetWhole("LevelsVersion", levels.levelsVersion);
    platform::LogInfo("Update levels Finished");
}

}  // namespace game
