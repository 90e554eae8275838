#include "engine/rules/player_hints.h"

#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/rules/cheats.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

void PlayerHints::StartMatchLoop() {
    const UIHelpDialogType shown = rooms.tutorials.CurHelpDialogType();
    needToHideMatchEvoBombsDialog =
        shown >= UIHelpDialogType::KiteCount && shown <= UIHelpDialogType::DynamiteKiteCount;
}

void PlayerHints::OnMove() {
    ++turnsWithoutTask;
    ++turnsWithoutBonus;
}

void PlayerHints::AfterPlayerTurn() {
    if (rooms.level.levelIndex == 9 && rooms.level.tierIndex == 1) {
        rooms.tutorials.RemoveTutorialTweenForKey("bombActivation");
    } else if (rooms.level.levelIndex == 5 && rooms.tutorials.HasTutorialTween("line")) {
        rooms.tutorials.RemoveTutorialTweenForKey("line");
        rooms.ui.StopFingerEffect();
    }
    rooms.tutorials.CheckBoostersTutorials();
    rooms.tutorials.CheckBoostersFiveMoves();
    rooms.tutorials.AdvanceTutorial();
}

void PlayerHints::AfterSetPlayerTurn() {
    if (rooms.turn.turnsMaked > 0 && !isShaffleTurn) rooms.tutorials.ProcessTutorial();
    isShaffleTurn = false;
    if (rooms.manager.IsGame()) {
        rooms.tutorials.CheckBoostersHighlightRoles();
        rooms.tutorials.CheckFingersTutorial();
        rooms.tutorials.ShowBombMatchHelpDialogIfNeeded();
        if (rooms.level.IsMain())
            HintOnMainLevel();
        else if (rooms.level.levelKind == M3LevelKind::Puzzle &&
                 (rooms.level.levelIndex == 1 || rooms.level.levelIndex == 2))
            helpDialogShowedThisTurn = false;
    }
    rooms.cheats.ContinueTest();
}

void PlayerHints::HintOnMainLevel() {
    const int levelIndex = rooms.level.levelIndex;
    if (levelIndex == 4 && rooms.turn.turnsMaked == 5) rooms.ui.ShowTurnsTooltip();
    if (levelIndex <= 14 && turnsWithoutTask >= maxTurnsWithoutTask && !rooms.ui.IsTopDialogShown() &&
        !rooms.ui.IsClickToShowShown()) {
        for (const auto& [kind, task] : rooms.goals.GetTasks()) {
            if (task.IsFinished()) continue;
            needToHideTaskTooltip = true;
            rooms.ui.ShowTaskTooltip(kind);
            turnsWithoutTask = 0;
            return;
        }
    }
    helpDialogShowedThisTurn = false;
    if (rooms.tutorials.LevelIsTutorial() || levelIndex >= 20 || turnsWithoutBonus < maxTurnsWithoutBonus) return;
    if (!rooms.tutorials.ShowHelpDialogIfCan(UIHelpDialogType::CollectFiveMarbles, M3LevelKind::Main)) return;
    needToHideCreateBonusHelpDialog = true;
    turnsWithoutBonus = 0;
}

void PlayerHints::HideTaskTooltip() {
    turnsWithoutTask = 0;
    if (!needToHideTaskTooltip) return;
    needToHideTaskTooltip = false;
    rooms.ui.HideClickToShow();
}

void PlayerHints::HideCreateBonusHelpDialogAt(double delay) {
    if (needToHideCreateBonusHelpDialog) rooms.mainFlow.InsertCallback(delay, [this] { HideCreateBonusHelpDialog(); });
}

void PlayerHints::HideCreateBonusHelpDialog() {
    turnsWithoutBonus = 0;
    needToHideCreateBonusHelpDialog = false;
    rooms.tutorials.HideHelpDialog();
}

void PlayerHints::Reset(bool) {
    turnsWithoutTask = 0;
    turnsWithoutBonus = 0;
    needToHideTaskTooltip = false;
    needToHideCreateBonusHelpDialog = false;
    needToHideMatchEvoBombsDialog = false;
    helpDialogShowedThisTurn = false;
    isShaffleTurn = false;
}

}  // namespace engine
