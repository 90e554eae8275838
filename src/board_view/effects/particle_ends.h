#pragma once

#include "platform/stage/particles.h"
#include "views/operation.h"

namespace board_view {

// Stands beside a cloud of particles and calls an operation of the view around it when the last of them is gone.
class M3ParticleCompleteHandler : public platform::Component {
public:
    std::string operation = "OnAnimatorEffectComplete";  // of the template

protected:
    void Enabled() override {
        if (auto* cloud = GetObject().Find<stage::Particles>())
            end = cloud->Finished.Subscribe([this] { views::Operation::Call(GetObject(), operation); });
    }
    void Disabled() override { end = {}; }

private:
    platform::Subscription end;
};

// A view that breaks up is over with this cloud, whatever else still plays.
class M3DestroyParticleEffect : public M3ParticleCompleteHandler {
public:
    M3DestroyParticleEffect() { operation = "DestroyFromParticles"; }
};

}  // namespace board_view
