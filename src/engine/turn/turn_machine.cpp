#include "engine/turn/turn_machine.h"

#include <limits>

#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/match_manager_base.h"
#include "engine/ports/match_tutorials_base.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/player_progress.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonus_creation.h"
#include "engine/rules/bushes.h"
#include "engine/rules/cheats.h"
#include "engine/rules/conveyors.h"
#include "engine/rules/damage.h"
#include "engine/rules/final_blow.h"
#include "engine/rules/fireflies.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/hearts.h"
#include "engine/rules/ice_bombs.h"
#include "engine/rules/jewelry_boxes.h"
#include "engine/rules/level_result.h"
#include "engine/rules/mist.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/refill.h"
#include "engine/rules/rockets.h"
#include "engine/rules/roulette.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"
#include "engine/rules/shells.h"
#include "engine/rules/springs.h"
#include "engine/rules/vines.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_check.h"
#include "platform/log.h"

namespace engine {
namespace {

// A time so early that nothing comes before it, and yet late enough to make a timeline play.
constexpr double SmallestMoment = 1.4e-45;

// Hearts that find no way take turns with the damage they cause; this many are more than any board needs.
constexpr int MostHeartSteps = 100;

}  // namespace

void TurnMachine::SetGameState(M3GameState state) {
    const M3GameState old = turn.gameState;
    engine.Rule().OnGameStateChanging(old, state);
    if (old == M3GameState::RouletteStop && state == M3GameState::RouletteStart)
        engine.roulette.PrepareRouletteColors();
    if (old == M3GameState::PlayerTurn) engine.cheats.LeaveRemovingMode();
    engine.manager.DebugLog(NameOf(state));
    turn.gameState = state;

    switch (state) {
        case M3GameState::None:
        case M3GameState::Unknown:
        case M3GameState::Preparing:
            break;
        case M3GameState::PlayerTurn:
            EnterPlayerTurn();
            break;
        case M3GameState::TurnAnimation:
            engine.mainFlow.StartMainFlow();
            break;
        case M3GameState::TurnProcess:
            EnterTurnProcess();
            break;
        case M3GameState::TurnEnd:
            EnterTurnEnd();
            break;
        case M3GameState::TurnChecking:
            EnterTurnChecking();
            break;
        case M3GameState::Win:
            engine.soundManager.StopContinuousSounds();
            engine.finalBlow.WinActions();
            break;
        case M3GameState::Lose:
            EnterLose();
            break;
        case M3GameState::RouletteStart:
            engine.roulette.RouletteLoop();
            break;
        case M3GameState::RouletteGenerate:
            engine.roulette.GenerateRouletteResult();
            break;
        case M3GameState::RouletteStop:
            engine.ui.AddRouletteScores(engine.roulette.GetRouletteCoinsPrize());
            break;
        case M3GameState::RouletteTest:
            engine.Start(engine.roulette.RunRouletteTest());
            break;
    }
}

void TurnMachine::EnterPlayerTurn() {
    engine.mainFlow.ResetAllEntitiesDelay(TurnFacts::CalculationsDelay);
    engine.cheats.ActivateCheatEvoBombMode(-1);
    engine.damage.ForgetExplosions();
    turnIsDefault = true;
    isMove = false;
    engine.turnCheck.OnPlayerTurn();
    engine.selection.PlayDelayedTurn();
    engine.hints.AfterSetPlayerTurn();
}

// The steps between two turns. Each names the next one, computes, and lets what it computed play.
void TurnMachine::EnterTurnProcess() {
    if (engine.finalBlow.MustShowWin()) return SetGameState(M3GameState::Win);
    engine.mainFlow.ResetAllEntitiesDelay(TurnFacts::CalculationsDelay);
    engine.damage.ForgetExplosions();
    switch (turn.turnProcessStep) {
        case TurnProcessStep::Conveyor:
            return ProcessConveyorTurn();
        case TurnProcessStep::ColorChange:
            return ProcessColorChange();
        case TurnProcessStep::Rockets:
            return ProcessRockets();
        case TurnProcessStep::JewelryBox:
            turn.turnProcessStep = TurnProcessStep::OtherElementsTurn;
            engine.jewelryBoxes.ChangeJewelryBoxesState();
            return SetGameState(M3GameState::TurnAnimation);
        case TurnProcessStep::OtherElementsTurn:
            return ProcessElementsTurn();
        case TurnProcessStep::None:
            return SetGameState(M3GameState::TurnEnd);
    }
}

void TurnMachine::ProcessConveyorTurn() {
    turn.turnProcessStep = TurnProcessStep::ColorChange;
    if (skipConveer) return;  // the match loop that the lightning starts will come back here
    engine.conveyors.HandleConveyorTurn();
    DefaultMatchLoop();
}

void TurnMachine::ProcessColorChange() {
    turn.turnProcessStep = TurnProcessStep::Rockets;
    engine.mainFlow.InsertCallback(SmallestMoment, [] {});
    engine.Rule().OnElementsChanged();
    SetGameState(M3GameState::TurnAnimation);
}

// Rockets end with a match loop that leaves the holes; the step stays, so that the board is refilled when none is left.
void TurnMachine::ProcessRockets() {
    if (engine.rockets.HaveCharged()) return engine.rockets.ProcessRocketsTurn();
    engine.refill.FillField();
    turn.turnProcessStep = isMove ? TurnProcessStep::JewelryBox : TurnProcessStep::None;
    SetGameState(M3GameState::TurnAnimation);
}

void TurnMachine::ProcessElementsTurn() {
    turn.turnProcessStep = TurnProcessStep::None;
    const double start = engine.mainFlow.Duration();
    engine.iceBombs.TakeTurn(start);
    engine.vines.HandleVineGrow(start);
    engine.mist.HandleMistTurn(start);
    engine.bushes.TakeTurn(start);
    if (engine.Rule().ShouldRotateSprings()) engine.springs.RotateSprings(start);
    engine.Rule().OnElementsChanged();
    SetGameState(M3GameState::TurnAnimation);
}

void TurnMachine::EnterTurnEnd() {
    if (engine.rockets.AreFlying()) return;
    if (engine.finalBlow.MustShowWin()) return SetGameState(M3GameState::Win);
    const M3LevelKind kind = engine.level.levelKind;
    const bool isPlayedForGoals = kind != M3LevelKind::Roulette && kind != M3LevelKind::ShuffleTest;
    if (isPlayedForGoals && engine.goals.CheckAllTaskFinished()) {
        platform::LogError("All goals of the tier are finished before a move completed one.");
        engine.finalBlow.RecordWinTimingIfNeeded({}, 0, false);
        return SetGameState(M3GameState::Win);
    }
    if (turn.IsOutOfLimit()) return Lose(M3LoseReasone::OutOfLimit);
    SetGameState(M3GameState::TurnChecking);
}

void TurnMachine::OnRocketsLanded() {
    if (turn.gameState == M3GameState::TurnEnd) EnterTurnEnd();
}

void TurnMachine::EnterTurnChecking() {
    const bool found = engine.turnCheck.CheckTurn(false, false);
    engine.cheats.OnTurnChecked(found);
    if (engine.level.levelKind != M3LevelKind::ShuffleTest && !found) {
        if (engine.goals.CheckAllTaskFinished()) return;
        return Lose(M3LoseReasone::NoTurnsAvailable);
    }
    if (turn.gameState == M3GameState::TurnChecking)
        SetGameState(M3GameState::PlayerTurn);  // a shuffle went on already
    if (engine.level.levelIndex == 8 || engine.level.levelIndex == 14) engine.tutorials.RunTutorialDialogs(false);
}

void TurnMachine::EnterLose() {
    engine.progress.SetLooseCountWithoutBuyTurns(engine.progress.LooseCountWithoutBuyTurns() + 1);
    engine.progress.SetLooseCountInOneLevel(engine.progress.LooseCountInOneLevel() + 1);
    engine.soundManager.StopContinuousSounds();
    engine.goals.UpdateAllTasks();
    engine.ui.ShowPreLoseScreen();
}

// Computes everything that a move causes, and lets it play.
void TurnMachine::DefaultMatchLoop(bool noFillField) {
    engine.visualizer.ResetTurnHighlighting();
    StartRooms();
    HandlePlayerTurn();
    engine.hints.AfterPlayerTurn();

    const std::vector<M3Element*> selected = engine.selection.SelectedElements();  // the rule may regroup meanwhile
    engine.Rule().MatchElements(selected, engine.selection.LastSelectedElement());
    engine.damage.RunDamageCycle();
    engine.fireflies.SpawnBeforeRefill();
    MoveHearts();
    engine.shells.IncreaseLiveIfNoDamage();
    engine.selection.DeselectMatch();
    if (!noFillField) engine.refill.FillField();

    if (engine.finalBlow.MustShowWin())
        engine.finalBlow.ContinueMatchLoop();
    else
        engine.result.HandleTurnLimitTrouble();
    engine.scores.FinishMatchLoop();
    engine.bonusCreation.CheckBonusesForWickSound();
    if (skipConveer && !engine.finalBlow.MustShowWin()) MoveConveyorsAfterPlayback();

    engine.Rule().OnElementsChanged();
    SetGameState(M3GameState::TurnAnimation);
}

void TurnMachine::StartRooms() {
    engine.mainFlow.HoldEntitiesUntilNow();
    for (Room* room : engine.AllRooms()) room->StartMatchLoop();
}

void TurnMachine::MoveHearts() {
    int steps = 0;
    while (engine.hearts.HeartsTurn()) {
        engine.damage.RunDamageCycle();
        if (++steps < MostHeartSteps) continue;
        platform::LogWarning("The hearts found no end after {} steps.", steps);
        break;
    }
}

void TurnMachine::MoveConveyorsAfterPlayback() {
    engine.mainFlow.AfterPresentFlow([this] {
        skipConveer = false;
        ProcessConveyorTurn();
    });
}

void TurnMachine::DoMatchLoopWithoutTurn() {
    turnIsDefault = false;
    DefaultMatchLoop();
}

void TurnMachine::HandlePlayerTurn() {
    if (!turnIsDefault) return;
    engine.hints.OnMove();
    turnIsDefault = false;
    isMove = true;
    turn.turnProcessStep = TurnProcessStep::Conveyor;
    if (engine.manager.IsGame()) engine.manager.counters.isTurnMade = true;
    HandleTurnLimit();
}

void TurnMachine::HandleTurnLimit() {
    ++turn.turnsMaked;
    if (turn.levelLimit == M3LimitKind::Turn) ChangeTurnLimitBy(-1);
}

void TurnMachine::ChangeTurnLimitBy(int value) {
    turn.turnLimit += value;
    engine.ui.UpdateTurnLimit(turn.turnLimit, value);
}

void TurnMachine::SetTurnLimit(int value) { ChangeTurnLimitBy(value - turn.turnLimit); }

void TurnMachine::SetLimit(M3LimitKind kind, int amount) {
    turn.levelLimit = kind;
    if (kind == M3LimitKind::Turn) SetTurnLimit(amount);
    if (kind == M3LimitKind::Time) turn.timeIntLimit = amount;
}

void TurnMachine::SpendLimit() {
    turn.turnLimit = 0;
    turn.timeIntLimit = 0;
}

void TurnMachine::Lose(M3LoseReasone reason) {
    turn.loseReasone = reason;
    SetGameState(M3GameState::Lose);
}

void TurnMachine::Reset(bool fullReset) {
    turn.loseReasone = M3LoseReasone::None;
    turn.turnsMaked = 0;
    skipConveer = false;
    if (!fullReset) return;
    turn.turnLimit = 0;
    turn.turnProcessStep = TurnProcessStep::None;
}

}  // namespace engine
