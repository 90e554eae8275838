#pragma once

namespace platform {

class Object;

// The frame loop's side of the tweens. In each step free tweens and sequences advance, those made earlier first; one
// played during a step advances from the next one on.
void StepTweens(double gameDelta, double realDelta);

// What plays on an object, its components and all below it ends and nothing fires, because the object is destroyed or a
// pool hands it to its next user.
void DropTweensOf(const Object& object);

// A fresh world: everything is gone at once, and nothing fires. Legal from inside a tween's callback.
void ResetTweens();

}  // namespace platform
