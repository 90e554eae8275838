#pragma once

#include <string>

#include "platform/stage/pointer_target.h"
#include "views/caller.h"
#include "views/squash.h"

namespace views {

// Gives way under the finger and calls an operation.
class Button : public stage::PointerTarget, public Caller {
public:
    std::string sound;

    bool Covers(platform::Vector2 world) const override { return PointerTarget::Covers(squash.AtRest(world)); }

protected:
    void Created() override;

private:
    void Hear(const stage::PointerEvent& event);

    Squash squash;
    platform::Subscription onTouch;
};

}  // namespace views
