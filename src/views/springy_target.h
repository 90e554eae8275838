#pragma once

#include "platform/stage/pointer_target.h"
#include "views/squash.h"

namespace views {

// Takes the pointer, and gives way under it.
class SpringyTarget : public stage::PointerTarget {
public:
    bool Covers(platform::Vector2 world) const override { return PointerTarget::Covers(squash.AtRest(world)); }

protected:
    void Created() override;
    void Disabled() override;

private:
    Squash squash;
    platform::Subscription onTouch;
};

}  // namespace views
