#pragma once

#include <string>

#include "views/caller.h"
#include "views/springy_target.h"

namespace views {

// Gives way under the finger and calls an operation.
class Button : public SpringyTarget, public Caller {
public:
    std::string sound;

protected:
    void Created() override;

private:
    platform::Subscription onClick;
};

// The button on this object: a Button, or the AnimatedButton of ui. None when there is none.
const Caller* FindButton(const platform::Object& object);

}  // namespace views
