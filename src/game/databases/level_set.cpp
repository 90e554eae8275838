/*
 * Checks downloaded levels and stores them, spread over frames so that the game keeps running.
 * Mending works on the caller's container in place and falls back on what the database holds, so
 * it has to come before saving, which overwrites those levels. The position in a list is the
 * level's index in the database.
 */
#include "game/databases/level_set.h"

#include "engine/model/level_json.h"
#include "engine/model/m3_level.h"
#include "game/databases/db_manager.h"
#include "platform/log.h"
#include "platform/preferences.h"

namespace game {
namespace {

platform::Routine SaveBranch(std::vector<std::string> texts, UserLevelsABTests branch) {
    DBManager::Instance().levelsDB->LevelsBeginTransaction();
    for (std::size_t i = 0; i < texts.size(); ++i) {
        DBManager::Instance().levelsDB->UpdateOrInsertLevel(static_cast<int>(i), texts[i], M3LevelKind::Main, branch);
        co_await platform::EndOfFrame();
    }
    DBManager::Instance().levelsDB->LevelsEndTransaction();
    co_await platform::EndOfFrame();
}

// Parsing, configuring and the final check all report by throwing, so one catch covers each way a
// level can fail.
bool CanBePlayed(const std::string& text) {
    try {
        engine::M3Level level;
        level.Config(engine::ParseRecord<engine::M3LevelModel>(text), 0);
        level.RequirePlayable();
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

// Holds a reference across its pauses, so the list must outlive the routine.
platform::Routine MendBranch(std::vector<std::string>& texts, UserLevelsABTests branch) {
    constexpr std::size_t AFrame = 20;
    for (std::size_t i = 0; i < texts.size(); ++i) {
        // Pauses before indexes 19, 39, 59 and so on. It stands above the continue, so playable
        // levels count towards the pause too.
        if (i % AFrame == AFrame - 1) co_await platform::NextStep();
        if (CanBePlayed(texts[i])) continue;
        platform::LogWarning("The downloaded level {} can't be played", i + 1);
        const auto stored =
            DBManager::Instance().levelsDB->GetLevelByIndex(static_cast<int>(i), M3LevelKind::Main, branch);
        // With 10 levels, a bad one at index 4 and none stored there, indexes 0 to 3 remain and
        // the loop ends, since later levels can't follow a gap.
        if (stored)
            texts[i] = stored->json;
        else
            texts.resize(i);
    }
}

}  // namespace

platform::Routine MendLevels(LevelsContainer& levels) {
    co_await MendBranch(levels.defaultLevels, UserLevelsABTests::Old);
    co_await MendBranch(levels.branchB, UserLevelsABTests::New);
}

platform::Routine SaveLevels(LevelsContainer levels) {
    platform::LogInfo("Update levels Started");
    co_await SaveBranch(levels.defaultLevels, UserLevelsABTests::Old);
    co_await SaveBranch(levels.branchB, UserLevelsABTests::New);
    platform::Preferences::SetWhole("LevelsVersion", levels.levelsVersion);
    platform::LogInfo("Update levels Finished");
}

}  // namespace game
