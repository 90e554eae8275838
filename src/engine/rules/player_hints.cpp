/*
 * Reacts to events of the level by showing or removing hints. Two counters grow with each move and
 * go back to zero on progress; when one reaches its limit, OnPlayersTurn shows a hint. The
 * needToHide flags remember which hints were opened here, so that the later event closes those and
 * no others. Hints tied to a lesson are gated by Teaches.
 */
#include "engine/rules/player_hints.h"

#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/player_progress.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/cheats.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

// The first six destroyed bombs change nothing; the seventh closes the dialog.
constexpr int SmallBombsThatTeach = 7;
constexpr int MovesBeforeTheirCounterIsExplained = 5;

}  // namespace

// The answer depends on the current level and tier, so it can change when the tier does.
bool PlayerHints::Teaches(Lesson lesson) const {
    return IsTaught(lesson, rooms.level.levelKind, rooms.level.levelIndex, rooms.level.tierIndex);
}

bool PlayerHints::TeachesBooster(M3BoosterKind kind) const {
    return (kind == M3BoosterKind::Shovel && Teaches(Lesson::Shovel)) ||
           (kind == M3BoosterKind::UFO && Teaches(Lesson::Vacuum));
}

void PlayerHints::StartMatchLoop() {
    const UIHelpDialogType shown = rooms.tutorials.CurHelpDialogType();
    // This is a range test and relies on the order of the enum: dialogs declared between the two
    // count as well. The answer is fixed for the whole loop, even if the dialog closes during it.
    needToHideMatchEvoBombsDialog =
        shown >= UIHelpDialogType::KiteCount && shown <= UIHelpDialogType::DynamiteKiteCount;
}

void PlayerHints::OnMove() {
    ++turnsWithoutTask;
    ++turnsWithoutBonus;
}

void PlayerHints::OnMatchLoop() {
    const std::string_view hint = HintEndedByAMove(rooms.level.levelIndex, rooms.level.tierIndex);
    // The tween is looked up first, so the finger is stopped only when its hint was really there.
    if (!hint.empty() && rooms.tutorials.HasTutorialTween(hint)) {
        rooms.tutorials.RemoveTutorialTweenForKey(hint);
        if (hint == "line") rooms.ui.StopFingerEffect();  // the finger draws that line
    }
    rooms.tutorials.CheckBoostersTutorials();
    rooms.tutorials.CheckBoostersFiveMoves();
    rooms.tutorials.AdvanceTutorial();
}

void PlayerHints::ProcessTutorial() {
    rooms.tutorials.TryProcessTutorial(rooms.turn.turnsMaked);
    if (!rooms.tutorials.CanProcess(rooms.turn.turnsMaked)) rooms.preBoosters.ConfigPreBoosters();
}

void PlayerHints::OnPlayersTurn() {
    // A turn that follows a shuffle brings no new move, so the tutorial isn't processed again for
    // it.
    if (rooms.turn.turnsMaked > 0 && !isShaffleTurn) ProcessTutorial();
    // Cleared before the early return below, so a shuffle affects one call even when no game is
    // running.
    isShaffleTurn = false;
    if (!rooms.manager.IsGame()) return;
    rooms.tutorials.CheckBoostersHighlightRoles();
    rooms.tutorials.CheckFingersTutorial();
    rooms.tutorials.ShowBombMatchHelpDialogIfNeeded();
    if (Teaches(Lesson::MovesLeft) && rooms.turn.turnsMaked == MovesBeforeTheirCounterIsExplained)
        rooms.ui.ShowTurnsTooltip();
    // A goal hint ends the turn's hints, so no dialog about big matches opens beside it.
    if (Teaches(Lesson::Goals) && HintAtGoals()) return;
    if (Teaches(Lesson::HelpDialogs)) helpDialogShowedThisTurn = false;
    if (Teaches(Lesson::BigMatches)) HintAtBigMatches();
}

bool PlayerHints::HintAtGoals() {
    // With a limit of 5, the hint comes after the fifth move without progress. If another dialog
    // is in the way, the counter is kept, and the next turn tries again.
    if (turnsWithoutTask < maxTurnsWithoutTask || rooms.ui.IsTopDialogShown() || rooms.ui.IsClickToShowShown())
        return false;
    for (const auto& [kind, task] : rooms.goals.GetTasks()) {
        if (task.IsFinished()) continue;
        // OnGoalAdvanced reads this to know that the open tooltip is the one from here.
        needToHideTaskTooltip = true;
        rooms.ui.ShowTaskTooltip(kind);
        turnsWithoutTask = 0;
        return true;
    }
    return false;
}

void PlayerHints::HintAtBigMatches() {
    if (rooms.tutorials.IsTutorialLevel() || turnsWithoutBonus < maxTurnsWithoutBonus) return;
    // When the dialog can't be shown the counter stays at its limit or above, so the next turn
    // asks again.
    if (!rooms.tutorials.ShowHelpDialogIfCan(UIHelpDialogType::CollectFiveMarbles, M3LevelKind::Main)) return;
    needToHideCreateBonusHelpDialog = true;
    turnsWithoutBonus = 0;
}

void PlayerHints::OnTurnChecked() {
    if (Teaches(Lesson::DialogsAfterMoves)) rooms.tutorials.RunTutorialDialogs(false);
}

void PlayerHints::OnGoalAdvanced() {
    turnsWithoutTask = 0;
    // The exchange makes sure that one tooltip is hidden once, however many goals advance after
    // it.
    if (std::exchange(needToHideTaskTooltip, false)) rooms.ui.HideClickToShow();
}

void PlayerHints::EndHintsOn(const M3Element& element) {
    if (!rooms.level.IsMain()) return;
    const std::string_view hint = HintEndedBy(element, rooms.level.levelIndex, rooms.level.tierIndex);
    if (!hint.empty()) rooms.tutorials.RemoveTutorialTweenForKey(hint);
}

void PlayerHints::OnElementDestroy(const M3Element& element) {
    if (element.kind != M3ElementKind::EvoBomb2 || !Teaches(Lesson::SmallBombs)) return;
    if (++evobomb2DestroyedCount < SmallBombsThatTeach) return;
    rooms.tutorials.HideHelpDialog();
    rooms.ui.HideDialog("TopDialog");
}

void PlayerHints::OnBigMatch(double delay) {
    if (!needToHideCreateBonusHelpDialog) return;
    // The flag is tested now but cleared only after the delay, together with the dialog, so that
    // the dialog stays until the match has been seen.
    rooms.mainFlow.InsertCallback(delay, [this] {
        turnsWithoutBonus = 0;
        needToHideCreateBonusHelpDialog = false;
        rooms.tutorials.HideHelpDialog();
    });
}

void PlayerHints::OnBombsFired(std::size_t count) {
    if (count >= 2 && Teaches(Lesson::BombsTogether) && rooms.tutorials.HasTutorialTween("line"))
        rooms.combinations.CountSuperBonus();
    const UIHelpDialogType shown = rooms.tutorials.CurHelpDialogType();
    // The number must fit the lesson exactly: with KiteCount open, two bombs close the dialog and
    // three leave it.
    const bool isDone =
        (count == 3 && (shown == UIHelpDialogType::EvoBombMatch3 || shown == UIHelpDialogType::DynamiteKiteCount)) ||
        (count == 2 && (shown == UIHelpDialogType::KiteCount || shown == UIHelpDialogType::EvoBombMatch));
    if (isDone) rooms.tutorials.HideHelpDialog();
}

void PlayerHints::OnBoosterAimed(M3BoosterKind kind) {
    if (!TeachesBooster(kind)) return;
    const bool isShovel = kind == M3BoosterKind::Shovel;
    // The shovel's lesson is finished once; later aiming leaves the tween alone.
    if (isShovel && rooms.ui.IsShovelTutorialCompleted) return;
    (isShovel ? rooms.ui.IsShovelTutorialCompleted : rooms.ui.IsUfoTutorialCompleted) = true;
    rooms.tutorials.RemoveTutorialTweenForKey("bombActivation");
}

void PlayerHints::OnBoosterUsed(M3BoosterKind kind) {
    if (TeachesBooster(kind) && rooms.level.tierIndex == 1 && rooms.turn.turnsMaked <= 1)
        rooms.tutorials.OnTaughtBoosterUsed();
}

void PlayerHints::OnCoinEarned(double delay) {
    bool& isWatched = rooms.manager.counters.isCoinsTutorialWatched;
    // The lesson is asked first, so a coin earned elsewhere doesn't use up the one showing. From
    // then on the flag in the manager's counters blocks it, and Reset here doesn't touch that
    // flag.
    if (!Teaches(Lesson::Coins) || std::exchange(isWatched, true)) return;
    rooms.mainFlow.InsertCallback(delay + rooms.ui.M3ObjectFlyDuration, [this] {
        // Asked when the coin lands, because the tier may have been won while it flew.
        if (rooms.level.IsMain() && !rooms.finalBlow.IsTierWon()) rooms.ui.ShowCoinsTooltip();
    });
}

void PlayerHints::OnLevelWon() {
    if (Teaches(Lesson::Gift) || Teaches(Lesson::LastGift)) {
        rooms.progress.SetNeedToGivePreboosterByTutorial(true);
        // The reward belongs to the following level: winning at index 4 adds 5.
        rooms.progress.AddRewardedLevel(rooms.level.levelIndex + 1);
    }
}

// The two limits are settings and keep their values; only what was counted or shown is forgotten.
void PlayerHints::Reset(bool fullReset) {
    turnsWithoutTask = 0;
    turnsWithoutBonus = 0;
    evobomb2DestroyedCount = 0;
    needToHideTaskTooltip = false;
    needToHideCreateBonusHelpDialog = false;
    needToHideMatchEvoBombsDialog = false;
    helpDialogShowedThisTurn = false;
    isShaffleTurn = false;
    bombs.Reset(fullReset);
}

}  // namespace engine
