#pragma once

#include "meta/level/tutorial/tutorial_engine.h"
#include "meta/level/tutorial/tutorial_tweens.h"

namespace meta {

// All that accompanies a level: the steps that hold a turn, and hints at what the player may have forgotten.
class LevelTutorials : public TutorialEngine, public TutorialTweens {
public:
    // Boosters, each with the text that its button says.
    void CheckBoostersTutorials() override;  // one is free and lies about
    void CheckBoostersFiveMoves() override;  // the moves run out, and much is left to do
    void ResetEngine(bool fullReset) override;

    // The button of a booster bounces, and says the text of this key.
    std::function<void(engine::M3BoosterKind, const char* text)> remind = [](auto, auto) {};

private:
    int lastTurnsMaked = -1;
    int lastCheckBoostersTurn = -1;
};

}  // namespace meta
