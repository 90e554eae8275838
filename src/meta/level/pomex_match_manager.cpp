/*
 * Answers the board's engine from the player's profile and hands level starts and exits on to the
 * scene object GameStart. Boosters are counted in UserData, while a win moves the stored progress
 * on and caches rewards. Rewards can be cached more than once in a level, so two private counters
 * remember what was cached before and CacheMore passes on the difference. ResetCachedCoins has to
 * come between two levels, or the totals of the first would be taken off the second. Several
 * methods read the shared engine line, which must exist by then.
 */
#include "meta/level/pomex_match_manager.h"

#include <algorithm>

#include "engine/board/turn_facts.h"
#include "engine/ports/board_config.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/coins.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/turn/m3_engine_line.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/level/level_ports.h"
#include "meta/level/match_game_start.h"
#include "meta/level/template_profile/providers.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_objects_port.h"
#include "meta/ports/win_streak_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/log.h"

namespace meta {

namespace UserData = game::UserData;
using game::RewardType;

// ---- The level that runs

bool PomexMatchManager::IsGame() const { return engine::MatchSettings::Instance().IsGame; }
bool PomexMatchManager::IsUseCheats() const { return game::GameSettings::UseCheats(); }

// The kind is fixed to Main; the index is the profile's, so after OnLevelWin it already names the
// next level.
std::pair<engine::M3LevelKind, int> PomexMatchManager::GetRunningLevelInfo() {
    return {engine::M3LevelKind::Main, UserData::GetLevelIndex()};
}

int PomexMatchManager::GetAttemptsCount(engine::M3LevelKind kind) { return UserData::AttemptCountForM3LevelKind(kind); }

void PomexMatchManager::PlayConstructorLevel(engine::M3Level& level, const engine::PreBoosterCounts& preboosters) {
    GameStart.RunLevelFromConstructor(level, preboosters);
}

void PomexMatchManager::ExitLevel() { GameStart.ExitLevel(); }

std::optional<engine::DialogsHolder> PomexMatchManager::LoadDialogs() { return GameStart.dialogs; }

void PomexMatchManager::DebugLog(std::string_view text) { platform::LogInfo("{}", text); }

// ---- Boosters

bool PomexMatchManager::IsBoosterAvailable(engine::M3BoosterKind kind) const {
    return UserData::GetBoosterCountByKind(kind) > 0;
}

void PomexMatchManager::OnBoosterUsed(engine::M3BoosterKind kind) {
    UserData::AddBoosterCount(kind, -1, game::TAnalyticsResourceFlowPlace::None);
}

void PomexMatchManager::AddBoosterCountByKind(engine::M3BoosterKind kind, int count, bool) {
    UserData::AddBoosterCount(kind, count, game::TAnalyticsResourceFlowPlace::Tutorials);
}

// ---- What a level earns

void PomexMatchManager::OnLevelWin() {
    // The boosters and windows are cleared up for an editor level too; it returns before anything
    // that touches progress or rewards.
    engine::M3EngineLine& engine = *engine::M3EngineLine::SharedEngine;
    engine.boosters.PutBack();
    UIManager::Instance().HideLevelWindows();
    if (engine.level.RunnedFromConstructor()) return;
    // Lives to the end of the function, so it spans all the profile changes of the win.
    const game::SavePause together;
    WinStreakPort::Current().IncreaseWinStreak();
    UserData::IsLevelStarted = false;
    // Must stay ahead of CacheRewards, which takes one off the index to learn whether the won
    // level was hard.
    UserData::IncreaseLevelIndex();
    CacheRewards(false);
    ActionBus::OnAction("onLevelWin"_action);
    UserData::LevelLoseState = false;
}

void PomexMatchManager::OnLevelLose() { LevelProgress().OnLevelLose(true); }

// The win has advanced the index, so the level that was won is the one before.
void PomexMatchManager::CacheRewards(bool isOverride) {
    const engine::M3EngineLine& engine = *engine::M3EngineLine::SharedEngine;
    const bool isHard = game::DataManager::IsLevelHard(UserData::GetLevelIndex() - 1);
    // Moves left, bonuses and marbles taken weigh the same: 5, 3 and 2 of them add ten times
    // CoinsFromBonus to the base sum.
    const int bonuses = engine.turn.turnLimit + engine.finalBlow.BonusesCount() + engine.coins.MarblesTaken();
    CacheMore(RewardType::Coin,
              (isHard ? UserData::CoinsFromHardLevel : UserData::CoinsFromLevel) + UserData::CoinsFromBonus * bonuses,
              lastRewardCount, isOverride);
    CacheRoomObjects(isOverride);
}

void PomexMatchManager::CacheRoomObjects(bool isOverride) {
    if (!RoomObjectsPort::Current().IsM3RoomObjectEventActive()) return;
    // The minimum holds even if nothing was found. Later calls add just what goes beyond it: with
    // a minimum of 2, finding 2 and then 5 caches 2 and then 3.
    const int found = engine::M3EngineLine::SharedEngine->roomObjects.RoomObjectsCollected();
    CacheMore(RewardType::M3RoomObjects, std::max(found, engine::RoomObjects::minRoomObjectsFromLevel),
              lastRoomObjectRewardCount, isOverride);
}

// Only what has come since the last call of the same level.
void PomexMatchManager::CacheMore(RewardType type, int total, int& before, bool isOverride) {
    // With 50 cached before and a total of 70, 20 are passed on. A negative count from before is
    // taken as zero.
    UserData::CacheReward(type, total - std::max(before, 0), isOverride);
    before = total;
}

void PomexMatchManager::ResetCachedCoins() {
    lastRewardCount = 0;
    lastRoomObjectRewardCount = 0;
}

void PomexMatchManager::CacheCollectedLevelRewards(bool isLose) {
    using namespace template_profile;
    template_profile::Profile& profile = ProfileProviderObject().Profile();
    // Appends a result rather than replacing one; a level without current data is filed as Custom,
    // and the moves left become SavedTaps.
    profile.PendingLevelResults.push_back(
        {.Type = profile.CurrentLevelData ? profile.CurrentLevelData->Type : LevelType::Custom,
         .Reason = isLose ? LevelCompletionReason::Lose : LevelCompletionReason::Win,
         .SavedTaps = engine::M3EngineLine::SharedEngine->turn.turnLimit});
}

}  // namespace meta
