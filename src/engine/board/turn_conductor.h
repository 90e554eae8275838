#pragma once

#include "engine/board/turn_facts.h"

namespace engine {

class M3Element;

// The few things that the floors below ask of the turn above them.
class TurnConductor {
public:
    virtual ~TurnConductor() = default;

    virtual void SetGameState(M3GameState state) = 0;
    virtual void DefaultMatchLoop(bool noFillField = false) = 0;
    virtual void DoMatchLoopWithoutTurn() = 0;
    virtual void HandlePlayerTurn() = 0;  // counts a move before its match loop
    virtual bool Shuffle(bool showMessage, M3Element* tapped) = 0;
    virtual void StartSwitchToNextTier() = 0;

    virtual void SetNextLoopIsMove(bool isMove) = 0;  // a booster costs no move
    virtual void PutOffConveyors() = 0;               // until the match loop that a lightning starts has been played
    virtual void RepeatRocketsStep() = 0;             // a booster has charged rockets
    virtual void OnRocketsLanded() = 0;
    virtual void SetTurnLimit(int value) = 0;
    virtual void SpendLimit() = 0;  // leaves no moves and no time
    virtual void Lose(M3LoseReasone reason) = 0;

    virtual void HideTaskTooltip() = 0;  // a souvenir falls, which counts as a goal that advances
};

}  // namespace engine
