/*
 * Takes the engine's news of goals, moves left and score to the screen. The defaults draw nothing
 * and record each requested action through OnCalled, so the engine can run a level without a real
 * screen behind it.
 */
#pragma once

#include <functional>

#include "engine/model/goals.h"
#include "engine/ports/m3_flying_ui_object.h"
#include "engine/ports/port.h"
#include "platform/routine.h"

namespace engine {

// Goals, moves and score.
class GoalScreen : public virtual Port {
public:
    double M3ObjectFlyDuration = 1;
    double TetrisFlyingDuration = 0.9;

    virtual void Setup() { OnCalled(__func__); }
    virtual void ResetInfo() { OnCalled(__func__); }
    virtual void SetupTask(M3TaskKind, const M3Task&) { OnCalled(__func__); }
    virtual void UpdateTask(M3TaskKind, const M3Task&) { OnCalled(__func__); }
    virtual void SetTaskCounterCompleted(M3TaskKind) { OnCalled(__func__); }
    virtual void IncreaseCoinsTask(int /*count*/) { OnCalled(__func__); }
    virtual void BounceCoinsTask() { OnCalled(__func__); }
    // The default drops onComplete uncalled; an override has to call it if the caller is to learn
    // that the flight is over.
    virtual void ShowFlyingObject(const M3FlyingUIObject&, std::function<void()> /*onComplete*/) { OnCalled(__func__); }
    virtual void ShowFlyingPomexy() { OnCalled(__func__); }
    // The default still waits for the given time, so a caller that awaits it keeps its pace with
    // no panel to move.
    virtual platform::Routine MoveTasksViewCoroutine(double to, double time);

    virtual void SetLimitsType(M3LimitKind) { OnCalled(__func__); }
    virtual void UpdateTurnLimit(int /*current*/, int /*delta*/) { OnCalled(__func__); }
    // The default finishes without running onAdd, so work placed in that callback happens only
    // under an override that calls it.
    virtual platform::Routine AddTurnsCoroutine(int count, std::function<void()> onAdd);
    virtual platform::Vector2 GetTurnsLabelPosition() { return {}; }        // on the screen
    virtual platform::Vector2 GetTurnsArrowPositionMatch3() { return {}; }  // on the screen, where flying moves end

    virtual void AddScore(int) { OnCalled(__func__); }
    virtual void AnimatePrograssBar() { OnCalled(__func__); }
    virtual void ShowScore(platform::Vector2 /*scorePosition*/, platform::Vector2 /*piecePosition*/, int /*score*/,
                           double /*delay*/) {
        OnCalled(__func__);
    }
};

}  // namespace engine
