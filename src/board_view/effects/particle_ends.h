#pragma once

#include "platform/stage/particles.h"
#include "views/caller.h"

namespace board_view {

// Stands beside a cloud of particles and calls an operation of the view around it when the last of them is gone.
class M3ParticleCompleteHandler : public platform::Component, public views::Caller {
public:
    M3ParticleCompleteHandler() { calls = "OnAnimatorEffectComplete"; }

protected:
    void Enabled() override {
        if (auto* cloud = GetObject().Find<stage::Particles>())
            end = cloud->Finished.Subscribe([this] { Call(GetObject()); });
    }
    void Disabled() override { end = {}; }

private:
    platform::Subscription end;
};

// A view that breaks up is over with this cloud, whatever else still plays.
class M3DestroyParticleEffect : public M3ParticleCompleteHandler {
public:
    M3DestroyParticleEffect() { calls = "DestroyFromParticles"; }
};

}  // namespace board_view
