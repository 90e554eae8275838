#pragma once

namespace platform {

// The frame loop's side of the tweens. In each step free tweens and sequences advance, those made earlier first; one
// played during the call advances from the next step on.
void StepTweens(double gameDelta, double realDelta);

// A fresh world: everything is gone at once, and nothing fires. Legal from inside a tween's callback.
void ResetTweens();

}  // namespace platform
