/*
 * Waits until the particles on its own object have finished, then hands whatever Despawned names
 * to the pool "UIPool". Without particles on that object nothing is subscribed, and this component
 * hands nothing back.
 */
#include "ui/widgets/utilities/ui_effect.h"

#include "platform/pool.h"
#include "platform/stage/particles.h"

namespace ui {

void UIEffect::Created() {
    auto* particles = GetObject().Find<stage::Particles>();
    if (!particles) return;
    onFinished = particles->Finished.Subscribe([this] {
        if (platform::Object* effect = Despawned()) platform::Pool::Named("UIPool").Despawn(*effect);
    });
}

platform::Object* UIEffect::Despawned() const { return despawnedTransform ? despawnedTransform.Get() : &GetObject(); }

}  // namespace ui
