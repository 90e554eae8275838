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

// What a finger presses there, and what that calls; also a button of another library. None when it is no button.
const Caller* FindButton(const platform::Object& object);

}  // namespace views
