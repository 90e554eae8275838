/*
 * Runs a level as a chain of game states. SetGameState stores a state and carries out its entry
 * action, which often sets the next state itself, so calls nest. A move starts DefaultMatchLoop,
 * which ends in TurnAnimation; TurnProcess then takes one step from a table at a time, many of
 * which lead back to TurnAnimation. When no step is left, TurnEnd and TurnChecking choose between
 * a win, a loss and the next PlayerTurn. The flags turnIsDefault and isMove tell a player's move
 * from loops that cost nothing.
 */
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
#include "engine/rules/bonuses/bonus_creation.h"
#include "engine/rules/bonuses/final_blow.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/cheats.h"
#include "engine/rules/damage.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/level_result.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/pieces/conveyors.h"
#include "engine/rules/pieces/hearts.h"
#include "engine/rules/pieces/ice_bombs.h"
#include "engine/rules/pieces/jewelry_boxes.h"
#include "engine/rules/pieces/mist.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/pieces/shells.h"
#include "engine/rules/pieces/springs.h"
#include "engine/rules/pieces/vines.h"
#include "engine/rules/player_hints.h"
#include "engine/rules/refill.h"
#include "engine/rules/roulette/roulette.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"
#include "engine/turn/m3_engine_line.h"
#include "engine/turn/turn_check.h"
#include "platform/log.h"

namespace engine {
namespace {

// Next to no time, and yet enough to make a timeline play.
constexpr double SmallestMoment = 1.4e-45;

// A heart hits what stands in its way, again and again. No board needs as many steps as this.
constexpr int MostHeartSteps = 100;

}  // namespace

void TurnMachine::SetGameState(M3GameState state) {
    const M3GameState old = turn.gameState;
    engine.Rule().OnGameStateChanging(old, state);
    // A new spin gets new colours before its loop starts in the switch below.
    if (old == M3GameState::RouletteStop && state == M3GameState::RouletteStart)
        engine.roulette.PrepareRouletteColors();
    if (old == M3GameState::PlayerTurn) engine.cheats.LeaveRemovingMode();
    engine.manager.DebugLog(NameOf(state));
    // Stored before the switch, since an entry action may set another state. After SetGameState
    // returns, the current state need not be the one passed in.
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
    // These flags come before PlayDelayedTurn, so that a match loop started from there counts as a
    // move.
    turnIsDefault = true;
    isMove = false;
    engine.turnCheck.OnPlayerTurn();
    engine.selection.PlayDelayedTurn();
    engine.hints.OnPlayersTurn();
    engine.cheats.ContinueTest();
}

struct TurnMachine::Step {
    TurnProcessStep name;
    // The method that carries out the step, called on the machine by Take.
    void (TurnMachine::*process)();
    bool isAfterAMoveOnly = false;  // left out after a booster or a shuffle
};

// What happens between two turns of the player. What a step causes plays before the next one is taken.
constexpr std::array<TurnMachine::Step, 5> TurnMachine::Steps{{
    {TurnProcessStep::Conveyor, &TurnMachine::ProcessConveyors},
    {TurnProcessStep::ColorChange, &TurnMachine::ProcessColorChange},
    {TurnProcessStep::Rockets, &TurnMachine::ProcessRockets},
    {TurnProcessStep::JewelryBox, &TurnMachine::ProcessJewelryBoxes, true},
    {TurnProcessStep::OtherElementsTurn, &TurnMachine::ProcessElements, true},
}};

// A win ends the turn at once, even with steps left. The step None means that the list is done.
void TurnMachine::EnterTurnProcess() {
    if (engine.finalBlow.IsTierWon()) return SetGameState(M3GameState::Win);
    engine.mainFlow.ResetAllEntitiesDelay(TurnFacts::CalculationsDelay);
    engine.damage.ForgetExplosions();
    if (turn.turnProcessStep == TurnProcessStep::None) return SetGameState(M3GameState::TurnEnd);
    Take(turn.turnProcessStep);
}

// Runs a step and first stores the one to follow, since the step may set a state or change the
// choice itself. After a move the chain runs through the whole table. After a shuffle or booster,
// with isMove false, Rockets is followed by None and the turn ends.
void TurnMachine::Take(TurnProcessStep name) {
    // The name must be in the table, as the result is used without a test; None is not in it.
    const auto step = std::ranges::find(Steps, name, &Step::name);
    const auto next = std::next(step);
    // Looks one entry ahead, so steps for moves only have to stand together at the end of the
    // table.
    const bool isLast = next == Steps.end() || (next->isAfterAMoveOnly && !isMove);
    turn.turnProcessStep = isLast ? TurnProcessStep::None : next->name;
    (this->*step->process)();
}

void TurnMachine::ProcessConveyors() {
    if (skipConveer) return;  // the match loop that the lightning starts will come back here
    engine.conveyors.HandleConveyorTurn();
    // turnIsDefault is false after a move, so this loop doesn't cost another turn.
    DefaultMatchLoop();
}

void TurnMachine::ProcessColorChange() {
    // The empty callback gives the timeline a length, so that it plays even if nothing else is in
    // it.
    engine.mainFlow.InsertCallback(SmallestMoment, [] {});
    engine.Rule().OnElementsChanged();
    SetGameState(M3GameState::TurnAnimation);
}

// Rockets end with a match loop that leaves the holes. Then the step is taken again, until none is charged and the
// board is refilled.
void TurnMachine::ProcessRockets() {
    if (engine.rockets.HaveCharged()) {
        // Take has already moved on to the next step, so the rockets step is put back before they
        // start.
        RepeatRocketsStep();
        return engine.rockets.ProcessRocketsTurn();
    }
    engine.refill.FillField();
    engine.Rule().OnElementsChanged();
    SetGameState(M3GameState::TurnAnimation);
}

void TurnMachine::ProcessJewelryBoxes() {
    engine.jewelryBoxes.ChangeJewelryBoxesState();
    SetGameState(M3GameState::TurnAnimation);
}

void TurnMachine::ProcessElements() {
    // The four calls below and the springs share this start, so their effects begin together.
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
    // The state stays TurnEnd while rockets fly, and OnRocketsLanded comes back to this method.
    if (engine.rockets.AreFlying()) return;
    // The win is tested before the limit, so a last move that wins isn't lost for having used up
    // the turns.
    if (engine.finalBlow.IsTierWon()) return SetGameState(M3GameState::Win);
    const M3LevelKind kind = engine.level.levelKind;
    // In these two kinds finished goals don't count as a win here.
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
    // In another state a landing changes nothing, as no turn end is waiting for it.
    if (turn.gameState == M3GameState::TurnEnd) EnterTurnEnd();
}

void TurnMachine::EnterTurnChecking() {
    const bool found = engine.turnCheck.CheckTurn(false, false);
    engine.cheats.OnTurnChecked(found);
    // A shuffle test goes on without a move instead of being lost.
    if (engine.level.levelKind != M3LevelKind::ShuffleTest && !found) {
        if (engine.goals.CheckAllTaskFinished()) return;
        return Lose(M3LoseReasone::NoTurnsAvailable);
    }
    if (turn.gameState != M3GameState::TurnChecking) return;  // a shuffle plays, then the board is checked again
    SetGameState(M3GameState::PlayerTurn);
    engine.hints.OnTurnChecked();
}

void TurnMachine::EnterLose() {
    engine.progress.SetLooseCountWithoutBuyTurns(engine.progress.LooseCountWithoutBuyTurns() + 1);
    engine.progress.SetLooseCountInOneLevel(engine.progress.LooseCountInOneLevel() + 1);
    engine.soundManager.StopContinuousSounds();
    engine.goals.UpdateAllTasks();
    engine.ui.ShowPreLoseScreen();
}

// Computes matches, damage and refill, and lets them play.
void TurnMachine::DefaultMatchLoop(bool noFillField) {
    engine.visualizer.ResetTurnHighlighting();
    StartRooms();
    // Counts the move before the matches are computed, so HandleTurnLimitTrouble below sees the
    // limit already lowered.
    HandlePlayerTurn();
    engine.hints.OnMatchLoop();

    const std::vector<M3Element*> selected = engine.selection.SelectedElements();  // a copy: the selection may change
    engine.Rule().MatchElements(selected, engine.selection.LastSelectedElement());
    engine.damage.RunDamageCycle();
    engine.fireflies.SpawnBeforeRefill();
    // Hearts move while the holes are still open, and what they break is filled by the same
    // refill.
    MoveHearts();
    engine.shells.IncreaseLiveIfNoDamage();
    engine.selection.DeselectMatch();
    // Left out when the holes are to stay, as for rockets, whose step refills the board later.
    if (!noFillField) engine.refill.FillField();

    if (engine.finalBlow.IsTierWon())
        engine.finalBlow.ContinueMatchLoop();
    else
        engine.result.HandleTurnLimitTrouble();
    engine.scores.FinishMatchLoop();
    engine.bonusCreation.CheckBonusesForWickSound();
    // With skipConveer set the conveyors wait until this playback is over. After a win they don't
    // move.
    if (skipConveer && !engine.finalBlow.IsTierWon()) MoveConveyorsAfterPlayback();

    engine.Rule().OnElementsChanged();
    SetGameState(M3GameState::TurnAnimation);
}

void TurnMachine::StartRooms() {
    engine.mainFlow.HoldEntitiesUntilNow();
    for (Room* room : engine.AllRooms()) room->StartMatchLoop();
}

void TurnMachine::MoveHearts() {
    int steps = 0;
    // A step of the hearts can cause damage, which is carried out before they are asked again.
    // After step 100 the loop gives up with a warning, and the turn goes on.
    while (engine.hearts.HeartsTurn()) {
        engine.damage.RunDamageCycle();
        if (++steps < MostHeartSteps) continue;
        platform::LogWarning("The hearts found no end after {} steps.", steps);
        break;
    }
}

void TurnMachine::MoveConveyorsAfterPlayback() {
    engine.mainFlow.AfterPresentFlow([this] {
        // Cleared first, because ProcessConveyors returns at once while it is set.
        skipConveer = false;
        Take(TurnProcessStep::Conveyor);
    });
}

void TurnMachine::DoMatchLoopWithoutTurn() {
    // Makes HandlePlayerTurn return early: no turn is counted, the limit stays and the list of
    // steps isn't restarted.
    turnIsDefault = false;
    DefaultMatchLoop();
}

void TurnMachine::HandlePlayerTurn() {
    // The first loop after PlayerTurn passes; later loops of the same turn stop here, so a move is
    // counted once.
    if (!turnIsDefault) return;
    engine.hints.OnMove();
    turnIsDefault = false;
    isMove = true;
    // Restarts the steps between turns at the top of the table.
    turn.turnProcessStep = TurnProcessStep::Conveyor;
    if (engine.manager.IsGame()) engine.manager.counters.isTurnMade = true;
    HandleTurnLimit();
}

void TurnMachine::HandleTurnLimit() {
    ++turn.turnsMaked;
    // Turns are counted under any limit, but lowered just under a turn limit: 20 becomes 19, and
    // the UI gets 19 and -1.
    if (turn.levelLimit == M3LimitKind::Turn) ChangeTurnLimitBy(-1);
}

void TurnMachine::ChangeTurnLimitBy(int value) {
    turn.turnLimit += value;
    engine.ui.UpdateTurnLimit(turn.turnLimit, value);
}

// Goes through the difference, so the UI learns the change too: from 5 to 20 it gets 20 and 15.
void TurnMachine::SetTurnLimit(int value) { ChangeTurnLimitBy(value - turn.turnLimit); }

// Sets the amount that belongs to the kind and leaves the other as it is; None changes neither.
void TurnMachine::SetLimit(M3LimitKind kind, int amount) {
    turn.levelLimit = kind;
    if (kind == M3LimitKind::Turn) SetTurnLimit(amount);
    if (kind == M3LimitKind::Time) turn.timeIntLimit = amount;
}

// Writes the fields directly, so the UI isn't told.
void TurnMachine::SpendLimit() {
    turn.turnLimit = 0;
    turn.timeIntLimit = 0;
}

void TurnMachine::Lose(M3LoseReasone reason) {
    // Stored first, because SetGameState runs the whole entry into Lose before it returns.
    turn.loseReasone = reason;
    SetGameState(M3GameState::Lose);
}

void TurnMachine::Reset(bool fullReset) {
    turn.loseReasone = M3LoseReasone::None;
    turn.turnsMaked = 0;
    skipConveer = false;
    // A partial reset keeps the remaining turns and the current step.
    if (!fullReset) return;
    turn.turnLimit = 0;
    turn.turnProcessStep = TurnProcessStep::None;
}

}  // namespace engine
