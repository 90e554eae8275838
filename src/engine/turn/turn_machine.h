#pragma once

#include "engine/model/vocabulary.h"
#include "platform/named_enum.h"

namespace engine {

class M3EngineLine;

NAMED_ENUM(M3GameState, None = -1, Unknown = 0, Preparing = 1, PlayerTurn = 2, TurnAnimation = 3, TurnEnd = 4,
           TurnChecking = 5, Win = 6, Lose = 7, TurnProcess = 8, RouletteStart = 20, RouletteGenerate = 21,
           RouletteStop = 22, RouletteTest = 23);

NAMED_ENUM(M3LoseReasone, None = -1, Unknown = 0, OutOfLimit = 1, NoTurnsAvailable = 2, CheatLoose = 3);

enum class TurnProcessStep {
    None = 0,
    ColorChange = 1,
    OtherElementsTurn = 2,
    Conveyor = 3,
    Rockets = 4,
    JewelryBox = 5
};

// The states of a level and the steps of a turn: each computes, plays what it computed and names the next.
class TurnMachine {
public:
    explicit TurnMachine(M3EngineLine& owner) : engine(owner) {}

    void SetGameState(M3GameState state);  // performs the state's entry action, which may enter further states
    M3GameState GameState() const { return gameState; }

    void DefaultMatchLoop(bool noFillField = false);
    void DoMatchLoopWithoutTurn();
    void HandlePlayerTurn();  // counts a move, unless this match loop is none

    void HandleTurnLimit();  // one more move made, one less left
    void ChangeTurnLimitBy(int value);
    void SetTurnLimit(int value);
    void Reset(bool fullReset);

    M3LoseReasone loseReasone = M3LoseReasone::None;
    TurnProcessStep turnProcessStep = TurnProcessStep::None;
    bool turnIsDefault = true;  // the next match loop counts as a player's turn
    bool skipConveer = false;   // the belts move later, when a lightning struck in the middle of playback
    int turnsMaked = 0;
    M3LimitKind levelLimit = M3LimitKind::None;
    int turnLimit = 0;
    int timeIntLimit = 0;

    static constexpr double CalculationsDelay = 0.1;  // when a turn's timeline begins to act

    void OnRocketsLanded();  // the end of a turn waits for them: one may complete the last goal

private:
    void EnterPlayerTurn();
    void EnterTurnProcess();
    void EnterTurnEnd();
    void EnterTurnChecking();
    void EnterLose();

    void ProcessConveyorTurn();
    void ProcessColorChange();
    void ProcessRockets();
    void ProcessElementsTurn();

    void StartMatchLoop();
    void MoveHearts();
    void MoveConveyorsAfterPlayback();

    M3EngineLine& engine;
    M3GameState gameState = M3GameState::Preparing;
    bool isMove = false;  // the player has made a move, after which the special pieces act; a booster is none
};

}  // namespace engine
