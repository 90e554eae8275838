#pragma once

#include <string>

#include "platform/stage/pointer_target.h"
#include "views/operation.h"

namespace views {

// Gives way under the finger and calls an operation.
class Button : public stage::PointerTarget {
public:
    std::string calls;  // none for one that code listens to
    Value with;         // goes with the call
    std::string sound = "button-press";

protected:
    void Created() override;

private:
    platform::Subscription onClick;
};

}  // namespace views
