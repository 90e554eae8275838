/*
 * Shows how a tier or a level ended and asks before the player quits. The defaults record the call
 * and show nothing, but the quit prompt also accepts at once.
 */
#pragma once

#include <functional>

#include "engine/ports/port.h"

namespace engine {

// The end of a tier or a level.
class ResultScreen : public virtual Port {
public:
    double CheckmarkDelay = 0.3;
    double CheckmarkMessageIdleTime = 2;

    virtual void SwitchStateRewindBlowingBombsBtn(bool) { OnCalled(__func__); }
    virtual void ShowPuzzleWinParticles() { OnCalled(__func__); }
    virtual void ShowGoalsComplete() { OnCalled(__func__); }
    virtual void ShowVictoryScreen() { OnCalled(__func__); }
    virtual void ShowPreLoseScreen() { OnCalled(__func__); }
    virtual void SwitchToNextTier() { OnCalled(__func__); }
    virtual void ShowAllTiersCompleted() { OnCalled(__func__); }
    // With nobody to ask, the answer is yes: onAccepted runs before this call returns. An empty
    // function is skipped, since calling it would throw.
    virtual void ShowQuitPrompt(std::function<void()> onAccepted) {
        OnCalled(__func__);
        if (onAccepted) onAccepted();
    }
    virtual void AddRouletteScores(int) { OnCalled(__func__); }
};

}  // namespace engine
