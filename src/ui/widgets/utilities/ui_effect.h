#pragma once

#include "platform/event.h"
#include "platform/object.h"

namespace ui {

// Gives an effect back to the pool of the windows when its last particle has gone.
class UIEffect : public platform::Component {
public:
    platform::Ref<platform::Object> despawnedTransform;  // the whole effect; its own object where none is said

protected:
    void Created() override;
    virtual platform::Object* Despawned() const;

private:
    platform::Subscription onFinished;
};

// For particles that hang right below the effect.
class UIParticleDestroyer : public UIEffect {
protected:
    platform::Object* Despawned() const override { return GetObject().Parent(); }
};

}  // namespace ui
