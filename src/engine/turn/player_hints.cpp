/*
 * Decides around each turn which help the player sees and when it goes away again. StartMatchLoop,
 * AfterPlayerTurn and AfterSetPlayerTurn are the steps of a turn at which it acts. The counts of
 * turns without a task or a bonus lead HintOnMainLevel to show a hint once they reach their
 * limits, and the needToHide flags remember what has to be taken down later.
 */
#include "engine/turn/player_hints.h"

#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/goal_progress.h"
#include "engine/turn/cheats.h"
#include "engine/turn/level_life_cycle.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_check.h"
#include "engine/turn/turn_machine.h"

namespace engine {

void PlayerHints::StartMatchLoop() {
    const UIHelpDialogType shown = engine.tutorials.CurHelpDialogType();
    // The test relies on the order of the enum, so a value added between these two counts as well.
    needToHideMatchEvoBombsDialog =
        shown >= UIHelpDialogType::KiteCount && shown <= UIHelpDialogType::DynamiteKiteCount;
}

void PlayerHints::AfterPlayerTurn() {
    if (engine.level.levelIndex == 9 && engine.level.tierIndex == 1) {
        engine.tutorials.RemoveTutorialTweenForKey("bombActivation");
    } else if (engine.level.levelIndex == 5 && engine.tutorials.HasTutorialTween("line")) {
        engine.tutorials.RemoveTutorialTweenForKey("line");
        engine.ui.StopFingerEffect();
    }
    engine.tutorials.CheckBoostersTutorials();
    engine.tutorials.CheckBoostersFiveMoves();
    engine.tutorials.AdvanceTutorial();
}

void PlayerHints::AfterSetPlayerTurn() {
    // Before the first turn it is LevelRun that sets the tutorial going, and a turn marked as a
    // shuffle doesn't move it on. The mark holds for one pass only.
    if (engine.turn.turnsMaked > 0 && !isShaffleTurn) engine.tutorials.ProcessTutorial();
    isShaffleTurn = false;
    if (engine.manager.IsGame()) {
        engine.tutorials.CheckBoostersHighlightRoles();
        engine.tutorials.CheckFingersTutorial();
        engine.tutorials.ShowBombMatchHelpDialogIfNeeded();
        if (engine.level.IsMain())
            HintOnMainLevel();
        else if (engine.level.levelKind == M3LevelKind::Puzzle &&
                 (engine.level.levelIndex == 1 || engine.level.levelIndex == 2))
            helpDialogShowedThisTurn = false;
    }
    if (engine.level.levelKind != M3LevelKind::ShuffleTest) return;
    // If both tests are allowed, only the shuffle runs, and the removing test has to wait until
    // canDoShuffleTest is off.
    if (engine.cheats.canDoShuffleTest)
        engine.turnCheck.Shuffle(true, nullptr);
    else if (engine.cheats.canDoRemovingTest)
        engine.cheats.RemovingTest();
}

void PlayerHints::HintOnMainLevel() {
    const int levelIndex = engine.level.levelIndex;
    if (levelIndex == 4 && engine.turn.turnsMaked == 5) engine.ui.ShowTurnsTooltip();
    // A task tooltip returns early, so it never comes together with the bonus dialog below. Level
    // index 14 can still get it, 15 can't.
    if (levelIndex <= 14 && turnsWithoutTask >= maxTurnsWithoutTask && !engine.ui.IsTopDialogShown() &&
        !engine.ui.IsClickToShowShown()) {
        // The first unfinished task is shown. If all are finished, the bonus dialog gets its
        // chance.
        for (const auto& [kind, task] : engine.goals.Tasks) {
            if (task.IsFinished()) continue;
            needToHideTaskTooltip = true;
            engine.ui.ShowTaskTooltip(kind);
            turnsWithoutTask = 0;
            return;
        }
    }
    helpDialogShowedThisTurn = false;
    if (engine.tutorials.LevelIsTutorial() || levelIndex >= 20 || turnsWithoutBonus < maxTurnsWithoutBonus) return;
    // A refusal leaves turnsWithoutBonus as it is, so the next turn tries again.
    if (!engine.tutorials.ShowHelpDialogIfCan(UIHelpDialogType::CollectFiveMarbles, M3LevelKind::Main)) return;
    needToHideCreateBonusHelpDialog = true;
    turnsWithoutBonus = 0;
}

void PlayerHints::HideTaskTooltip() {
    turnsWithoutTask = 0;
    // The count starts over in any case, but the UI is touched only if a task tooltip was raised
    // here.
    if (!needToHideTaskTooltip) return;
    needToHideTaskTooltip = false;
    engine.ui.HideClickToShow();
}

// Hides the dialog without looking at its flag, so that check is up to the caller.
void PlayerHints::HideCreateBonusHelpDialog() {
    turnsWithoutBonus = 0;
    needToHideCreateBonusHelpDialog = false;
    engine.tutorials.HideHelpDialog();
}

// Clears only the records; a tooltip or dialog on screen is not hidden by it.
void PlayerHints::Reset() {
    turnsWithoutTask = 0;
    turnsWithoutBonus = 0;
    needToHideTaskTooltip = false;
    needToHideCreateBonusHelpDialog = false;
    needToHideMatchEvoBombsDialog = false;
    helpDialogShowedThisTurn = false;
    isShaffleTurn = false;
}

}  // namespace engine
