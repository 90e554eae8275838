#pragma once

namespace platform {

class Watched;

// The frame loop's side of the tweens. In each step free tweens and sequences advance, those made earlier first; one
// played during the call advances from the next step on.
void StepTweens(double gameDelta, double realDelta);

// What plays on a thing ends and nothing fires, because a pool hands the thing to its next user.
void DropTweensOf(const Watched& thing);

// A fresh world: everything is gone at once, and nothing fires. Legal from inside a tween's callback.
void ResetTweens();

}  // namespace platform
