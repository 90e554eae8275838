#include "engine/rules/level_result.h"

#include <algorithm>

#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/m3_level.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_services_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonus_combinations.h"
#include "engine/rules/boosters.h"
#include "engine/rules/coins.h"
#include "engine/rules/final_blow.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/room_objects.h"
#include "engine/rules/scores.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_machine.h"

namespace engine {
namespace {

constexpr int FewMoves = 5;
constexpr int MostFewMovesTooltips = 3;  // in a run of the game
constexpr int MostStars = 3;

bool IsMarbleGoal(M3TaskKind kind) {
    return kind == M3TaskKind::MarbleOne || kind == M3TaskKind::MarbleTwo || kind == M3TaskKind::MarbleThree;
}

}  // namespace

bool LevelResult::RequestLevelQuit() {
    if (engine.goals.CheckAllTaskFinished()) return false;
    if (engine.manager.counters.isTurnMade)
        engine.ui.ShowQuitPrompt([this] { GoToLoseLevel(); });
    else
        engine.manager.FreeExitLevel();
    return true;
}

void LevelResult::GoToLoseLevel() {
    OnLevelLose(false, true);
    engine.manager.ExitLoseLevel();
}

void LevelResult::OnLevelLose(bool loseByGameClose, bool takeLife) {
    const M3LevelKind kind = engine.level.levelKind;
    if (kind == M3LevelKind::Puzzle) engine.manager.SetPuzzleTimer();
    if (takeLife) engine.services.OnLevelLose(true);
    engine.manager.CacheCollectedLevelRewards(true);
    SendCloseness(false);
    engine.services.OnLevelLoseAnalyticsCalls(kind, loseByGameClose, engine.boosters.isBoosterUsed,
                                              engine.combinations.superBonusCreatedCount);
}

// Each goal gives its share of a hundred, which an overdone goal may exceed.
std::vector<M3TaskResult> LevelResult::AnalyticsLevelCloseness() const {
    const auto& goals = engine.goals.Tasks;
    std::vector<M3TaskResult> results;
    double total = 0;
    for (const auto& [kind, task] : goals) {
        const double share = 100.0 / static_cast<double>(goals.size());
        total += task.targetProgress > 0 ? share * task.curProgress / task.targetProgress : share;
        results.emplace_back(task.curProgress, task.targetProgress,
                             IsMarbleGoal(kind) ? M3DataHelper::ColorSuffix(task.color) : std::string(NameOf(kind)));
    }
    const M3Tier* tier = engine.level.cachedTier;
    const int turns = tier ? tier->turnLimit : engine.manager.counters.turnsLimit;
    if (turns > 0) results.emplace_back(engine.turn.turnsMaked, turns, "Turns");
    constexpr double Rounding = 1e-6;  // three thirds are a whole
    results.emplace_back(static_cast<int>(total + Rounding), 100, "Total");
    return results;
}

LevelPosition LevelResult::GetLevelPosition() const {
    const LevelLifeCycle& level = engine.level;
    return {level.levelKind, level.levelIndex, level.attemptNumber, level.tierIndex};
}

void LevelResult::SendCloseness(bool isWin) {
    const LevelPosition at = GetLevelPosition();
    const int realAttempt = engine.services.RealAttemptCountForM3LevelKind(M3LevelKind::Main);
    const bool isBoosterUsed = engine.boosters.isBoosterUsed;
    const int superBonuses = engine.combinations.superBonusCreatedCount;
    for (const M3TaskResult& result : AnalyticsLevelCloseness()) {
        if (isWin) engine.manager.AnalyticsGained(MatchAnalyticsCall::LevelCloseness, at, superBonuses, true, &result);
        if (!engine.level.RunnedFromConstructor())
            engine.services.DDNASendLevelCloseness(at.levelKind, at.levelIndex, realAttempt, at.tierIndex, result,
                                                   isWin, isBoosterUsed, superBonuses);
        engine.services.LevelClosenessGained(at, realAttempt, result, isWin, isBoosterUsed, superBonuses);
    }
}

void LevelResult::SendWin() {
    const LevelPosition at = GetLevelPosition();
    const int realAttempt = engine.services.RealAttemptCountForM3LevelKind(M3LevelKind::Main);
    const bool isBoosterUsed = engine.boosters.isBoosterUsed;
    const int superBonuses = engine.combinations.superBonusCreatedCount;
    if (!engine.level.RunnedFromConstructor())
        engine.services.DDNASendLevelWin(at.levelKind, at.levelIndex, realAttempt, isBoosterUsed, superBonuses);
    engine.services.LevelWinGained(at, realAttempt, isBoosterUsed, superBonuses);
}

void LevelResult::HandleTurnLimitTrouble() {
    if (engine.turn.levelLimit != M3LimitKind::Turn || engine.turn.turnLimit > FewMoves ||
        engine.finalBlow._mustShowWin)
        return;
    engine.soundManager.PlayMusic("gameplay_trouble", true, {.fadeOutDuration = 0.25, .fadeInDuration = 0.25});

    int& shown = engine.manager.counters.fiveMovesShowed;
    if (fiveMovesShowed || shown >= MostFewMovesTooltips) return;
    ++shown;
    fiveMovesShowed = true;
    platform::Sequence wait = engine.mainFlow.NewSequenceBeside();
    wait.Insert(1, [this] {
        if (engine.level.IsMain()) engine.ui.ShowFiveMovesTooltip();
    });
    wait.Play();
}

int LevelResult::AcquiredStarsCount() const {
    if (engine.tutorials.LevelIsTutorial()) return 0;
    switch (engine.level.levelKind) {
        case M3LevelKind::Main:
        case M3LevelKind::LevelOfTheDay:
        case M3LevelKind::GoldenRush: {
            const int score = engine.scores.playerScore;
            const auto reached =
                std::ranges::count_if(engine.scores.starScores, [score](int needed) { return score >= needed; });
            return std::min(static_cast<int>(reached), MostStars);
        }
        case M3LevelKind::Puzzle:  // fewer with every try, but never none
            return std::clamp(MostStars - engine.level.attemptNumber, 0, MostStars) + 1;
        default:
            return 0;
    }
}

int LevelResult::AttemptsCount() const { return engine.level.attemptNumber + additionalTries; }

std::map<MatchReward, int> LevelResult::GetCollectedRewards() const {
    const int stars = AcquiredStarsCount();
    std::map<MatchReward, int> rewards{
        {MatchReward::Coins, engine.manager.RoundToHigherFive(engine.coins._coinsCollected)},
        {MatchReward::Stars, stars},
        {MatchReward::RoomObjects, engine.roomObjects._roomObjectsCollected},
    };
    if (engine.manager.IsPiggyBankAvailable())
        rewards[MatchReward::PiggyBankSale] = stars * engine.manager.GetPiggyBankSalePerStar();
    return rewards;
}

void LevelResult::Reset(bool fullReset) {
    fiveMovesShowed = false;
    if (fullReset) additionalTries = 0;
}

}  // namespace engine
