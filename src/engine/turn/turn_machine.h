#pragma once

#include <array>

#include "engine/board/room.h"
#include "engine/board/turn_facts.h"

namespace engine {

class M3EngineLine;

// The states of a level and the steps of a turn: each computes, plays what it computed and names the next.
class TurnMachine : public Room {
public:
    TurnMachine(M3EngineLine& owner, TurnFacts& facts) : engine(owner), turn(facts) {}

    void SetGameState(M3GameState state);  // performs the state's entry action, which may enter further states

    void DefaultMatchLoop(bool noFillField = false);
    void DoMatchLoopWithoutTurn();
    void HandlePlayerTurn();  // counts the player's move, once; a booster or a shuffle is none

    void HandleTurnLimit();  // one more move made and, where moves are limited, one less left
    void ChangeTurnLimitBy(int value);
    void SetTurnLimit(int value);
    void SpendLimit();
    void SetLimit(M3LimitKind kind, int amount);
    void ForgetSteps() { turn.turnProcessStep = TurnProcessStep::None; }  // those that were due belong to the old board

    void SetNextLoopIsMove(bool isNext) { turnIsDefault = isNext; }
    void PutOffConveyors() { skipConveer = true; }
    void RepeatRocketsStep() { turn.turnProcessStep = TurnProcessStep::Rockets; }
    void Lose(M3LoseReasone reason);
    void Reset(bool fullReset) override;

    void OnRocketsLanded();  // the end of a turn waits for them: one may complete the last goal

private:
    void EnterPlayerTurn();
    void EnterTurnProcess();
    void EnterTurnEnd();
    void EnterTurnChecking();
    void EnterLose();

    struct Step;
    static const std::array<Step, 5> Steps;
    void Take(TurnProcessStep name);
    void ProcessConveyors();
    void ProcessColorChange();
    void ProcessRockets();
    void ProcessJewelryBoxes();
    void ProcessElements();

    void StartRooms();
    void MoveHearts();
    void MoveConveyorsAfterPlayback();

    M3EngineLine& engine;
    TurnFacts& turn;
    bool turnIsDefault = true;  // the next match loop counts as a player's turn
    bool skipConveer = false;   // the belts wait until the match loop that a lightning starts has been played
    bool isMove = false;        // the player has made a move, after which the special pieces act; a booster is none
};

}  // namespace engine
