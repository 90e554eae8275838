#pragma once

#include "meta/level/tutorial/scenarios.h"
#include "meta/level/tutorial/tutorial_engine.h"

namespace meta {

// All that accompanies a level: the steps that hold a turn, and hints at what the player may have forgotten.
class LevelTutorials : public TutorialEngine, public Scenarios {
public:
    // The first three look for a booster to remind the player of.
    void CheckBoostersTutorials() override;       // one is free and hardly used
    void CheckBoostersFiveMoves() override;       // the moves run out, and much is left to do
    void CheckBoostersHighlightRoles() override;  // one could win the board, and hardly a move is left
    void ResetEngine(bool fullReset) override;
    bool IsPreBoosterTutorial(engine::PreBoosterType type) const override;  // the window before this level taught it

    // The button of a booster bounces, and says the text of this key.
    std::function<void(engine::M3BoosterKind, const char* text)> remind = [](auto, auto) {};

private:
    int lastTurnsMaked = -1;
    int lastCheckBoostersTurn = -1;
    bool boosterHighlightHintShowed = false;  // once in a level
};

}  // namespace meta
