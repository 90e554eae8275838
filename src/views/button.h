#pragma once

#include <string>

#include "platform/stage/pointer_target.h"
#include "views/caller.h"

namespace views {

// Gives way under the finger and calls an operation.
class Button : public stage::PointerTarget, public Caller {
public:
    std::string sound;

protected:
    void Created() override;

private:
    platform::Subscription onClick;
};

}  // namespace views
