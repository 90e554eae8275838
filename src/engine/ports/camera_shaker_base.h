/*
 * Lets the engine start and reset camera shakes; the defaults move nothing and only call OnCalled.
 */
#pragma once

#include "engine/model/vocabulary.h"
#include "engine/ports/port.h"

namespace engine {

class CameraShakerBase : public virtual Port {
public:
    virtual void Animate(ShakeReason) { OnCalled(__func__); }
    virtual void ResetShake() { OnCalled(__func__); }
};

class DummyCameraShaker : public CameraShakerBase {};

}  // namespace engine
