/*
 * Settles what a try at a level comes to: how it is left or lost, how near the goals were, and
 * which stars and rewards it brings. Quitting after a move leads to OnLevelLose, which books the
 * loss and reports each goal's progress through SendCloseness; SendWin reports a win. Figures are
 * gathered from the other rooms at the moment of the call, and stars are worked out anew each time
 * they are asked for. Reset clears the tooltip flag for the next try, and the extra tries only
 * when it is full.
 */
#include "engine/rules/level_result.h"

#include <algorithm>

#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/m3_level.h"
#include "engine/ports/match_analytics.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/boosters/boosters.h"
#include "engine/rules/coins.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

// The limit is inclusive: a turnLimit of 5 counts as trouble, 6 doesn't.
constexpr int FewMoves = 5;
constexpr int MostFewMovesTooltips = 3;  // in a run of the game
constexpr int MostStars = 3;

bool IsMarbleGoal(M3TaskKind kind) {
    return kind == M3TaskKind::MarbleOne || kind == M3TaskKind::MarbleTwo || kind == M3TaskKind::MarbleThree;
}

}  // namespace

// False means that the goals are done and nothing was started. True may mean just that the prompt
// is open, as the loss follows from its callback. Before the first move the level is left without
// OnLevelLose.
bool LevelResult::RequestLevelQuit() {
    if (rooms.goals.CheckAllTaskFinished()) return false;
    if (rooms.manager.counters.isTurnMade)
        rooms.ui.ShowQuitPrompt([this] { GoToLoseLevel(); });
    else
        rooms.manager.FreeExitLevel();
    return true;
}

// The loss is booked and reported before the manager leaves the level.
void LevelResult::GoToLoseLevel() {
    OnLevelLose(false, true);
    rooms.manager.ExitLoseLevel();
}

void LevelResult::OnLevelLose(bool loseByGameClose, bool takeLife) {
    const M3LevelKind kind = rooms.level.levelKind;
    if (kind == M3LevelKind::Puzzle) rooms.manager.SetPuzzleTimer();
    // Without takeLife the player's progress isn't told of the loss, but rewards are still cached
    // and analytics still sent.
    if (takeLife) rooms.progress.OnLevelLose(true);
    rooms.manager.CacheCollectedLevelRewards(true);
    SendCloseness(false);
    rooms.analytics.OnLevelLoseAnalyticsCalls(kind, loseByGameClose, rooms.boosters.IsBoosterUsed(),
                                              rooms.combinations.SuperBonusCreatedCount());
}

// Each goal has an equal share in the total of a hundred.
std::vector<M3TaskResult> LevelResult::AnalyticsLevelCloseness() const {
    const auto& goals = rooms.goals.GetTasks();
    std::vector<M3TaskResult> results;
    double total = 0;
    for (const auto& [kind, task] : goals) {
        const double share = 100.0 / static_cast<double>(goals.size());
        // A goal with nothing to do counts as done. With two goals at 5 of 10 and 10 of 10, the
        // shares of 50 give 25 and 50, so the total is 75. Without goals the loop doesn't run, so
        // nothing is divided by zero.
        total += task.targetProgress > 0 ? share * task.curProgress / task.targetProgress : share;
        // Marble goals are told apart by their colour, the others by the name of their kind.
        results.emplace_back(task.curProgress, task.targetProgress,
                             IsMarbleGoal(kind) ? M3DataHelper::ColorSuffix(task.color) : std::string(NameOf(kind)));
    }
    const M3Tier* tier = rooms.level.cachedTier;
    // The tier's own limit goes first; the manager's counter serves when no tier is cached.
    const int turns = tier ? tier->turnLimit : rooms.manager.counters.turnsLimit;
    if (turns > 0) results.emplace_back(rooms.turn.turnsMaked, turns, "Turns");
    constexpr double Rounding = 1e-6;  // three thirds are a whole
    // The cast cuts off the fraction, so 66.67 is reported as 66.
    results.emplace_back(static_cast<int>(total + Rounding), 100, "Total");
    return results;
}

LevelPosition LevelResult::GetLevelPosition() const {
    const LevelFacts& level = rooms.level;
    return {level.levelKind, level.levelIndex, level.attemptNumber, level.tierIndex};
}

void LevelResult::SendCloseness(bool isWin) {
    const LevelPosition at = GetLevelPosition();
    // The attempts are counted for Main whatever kind of level is played; the position carries the
    // level's own kind and attempt.
    const int realAttempt = rooms.progress.RealAttemptCountForM3LevelKind(M3LevelKind::Main);
    const bool isBoosterUsed = rooms.boosters.IsBoosterUsed();
    const int superBonuses = rooms.combinations.SuperBonusCreatedCount();
    for (const M3TaskResult& result : AnalyticsLevelCloseness()) {
        // A win also goes to the manager, result by result. Levels run from the constructor skip
        // the next call but not the last one.
        if (isWin) rooms.manager.AnalyticsGained(MatchAnalyticsCall::LevelCloseness, at, superBonuses, true, &result);
        if (!rooms.level.RunnedFromConstructor())
            rooms.analytics.DDNASendLevelCloseness(at.levelKind, at.levelIndex, realAttempt, at.tierIndex, result,
                                                   isWin, isBoosterUsed, superBonuses);
        rooms.analytics.LevelClosenessGained(at, realAttempt, result, isWin, isBoosterUsed, superBonuses);
    }
}

void LevelResult::SendWin() {
    const LevelPosition at = GetLevelPosition();
    const int realAttempt = rooms.progress.RealAttemptCountForM3LevelKind(M3LevelKind::Main);
    const bool isBoosterUsed = rooms.boosters.IsBoosterUsed();
    const int superBonuses = rooms.combinations.SuperBonusCreatedCount();
    if (!rooms.level.RunnedFromConstructor())
        rooms.analytics.DDNASendLevelWin(at.levelKind, at.levelIndex, realAttempt, isBoosterUsed, superBonuses);
    rooms.analytics.LevelWinGained(at, realAttempt, isBoosterUsed, superBonuses);
}

void LevelResult::HandleTurnLimitTrouble() {
    if (rooms.turn.levelLimit != M3LimitKind::Turn || rooms.turn.turnLimit > FewMoves || rooms.finalBlow.IsTierWon())
        return;
    // The music is asked for at each call that gets this far, before the checks that hold back the
    // tooltip.
    rooms.soundManager.PlayMusic("gameplay_trouble"_sound, true, {.fadeOutDuration = 0.25, .fadeInDuration = 0.25});

    // A reference, so the increment below reaches the manager's counter, which Reset here doesn't
    // touch. The member flag allows one tooltip until the next Reset.
    int& shown = rooms.manager.counters.fiveMovesShowed;
    if (fiveMovesShowed || shown >= MostFewMovesTooltips) return;
    ++shown;
    fiveMovesShowed = true;
    platform::Sequence wait = rooms.mainFlow.NewSequenceBeside();
    // The level's kind is checked when the second is over, not when the sequence is built.
    wait.Insert(1, [this] {
        if (rooms.level.IsMain()) rooms.ui.ShowFiveMovesTooltip();
    });
    // Frees the key once the wait is over. The sequence is registered under the same key before it
    // starts to play.
    wait.OnComplete([this] { rooms.tutorials.RemoveTutorialTweenForKey("dialog"); });
    rooms.tutorials.AddTutorialTween("dialog", wait);
    wait.Play();
}

int LevelResult::AcquiredStarsCount() const {
    if (rooms.tutorials.IsTutorialLevel()) return 0;
    switch (rooms.level.levelKind) {
        case M3LevelKind::Main:
        case M3LevelKind::LevelOfTheDay:
        case M3LevelKind::GoldenRush: {
            const int score = rooms.scores.PlayerScore();
            // Counts the thresholds reached, so their order doesn't matter. With thresholds 100,
            // 200 and 300, a score of 250 gives two stars.
            const auto reached =
                std::ranges::count_if(rooms.scores.StarScores(), [score](int needed) { return score >= needed; });
            return std::min(static_cast<int>(reached), MostStars);
        }
        case M3LevelKind::Puzzle:  // fewer with every try, but never none
            // Attempt 1 gives 3 stars, attempt 2 gives 2, and from attempt 3 on it stays at 1.
            return std::clamp(MostStars - rooms.level.attemptNumber, 0, MostStars) + 1;
        default:
            return 0;
    }
}

int LevelResult::AttemptsCount() const { return rooms.level.attemptNumber + additionalTries; }

std::map<MatchReward, int> LevelResult::GetCollectedRewards() const {
    const int stars = AcquiredStarsCount();
    std::map<MatchReward, int> rewards{
        {MatchReward::Coins, rooms.manager.RoundToHigherFive(rooms.coins.CoinsCollected())},
        {MatchReward::Stars, stars},
        {MatchReward::RoomObjects, rooms.roomObjects.RoomObjectsCollected()},
    };
    // The sale has an entry only when the piggy bank is available; the other three rewards are
    // present even at zero.
    if (rooms.manager.IsPiggyBankAvailable())
        rewards[MatchReward::PiggyBankSale] = stars * rooms.manager.GetPiggyBankSalePerStar();
    return rewards;
}

void LevelResult::Reset(bool fullReset) {
    fiveMovesShowed = false;
    // A partial reset keeps the extra tries, so AttemptsCount goes on including them.
    if (fullReset) additionalTries = 0;
}

}  // namespace engine
