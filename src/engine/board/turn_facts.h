/*
 * Holds the state of the turn as plain values, together with the enumerations that name its
 * phases, its steps and the reasons for losing. Readers take the state as it stands; the one rule
 * worked out here is whether the level's limit is used up.
 */
#pragma once

#include "engine/model/vocabulary.h"
#include "platform/named_enum.h"

namespace engine {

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

// What every floor may know of the turn. Only the turn itself changes it.
struct TurnFacts {
    M3GameState gameState = M3GameState::Preparing;
    M3LoseReasone loseReasone = M3LoseReasone::None;
    TurnProcessStep turnProcessStep = TurnProcessStep::None;
    int turnsMaked = 0;
    M3LimitKind levelLimit = M3LimitKind::None;
    int turnLimit = 0;
    int timeIntLimit = 0;

    M3GameState GameState() const { return gameState; }
    // Only the counter of the level's own limit counts: with a time limit and timeIntLimit at 0
    // the answer is true even if turnLimit is 5. A level with neither limit never runs out.
    bool IsOutOfLimit() const {
        return (levelLimit == M3LimitKind::Time && timeIntLimit <= 0) ||
               (levelLimit == M3LimitKind::Turn && turnLimit <= 0);
    }

    static constexpr double CalculationsDelay = 0.1;  // when a turn's timeline begins to act
};

}  // namespace engine
