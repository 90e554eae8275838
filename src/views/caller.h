#pragma once

#include <string>

#include "views/operation.h"

namespace views {

// A component that calls an operation which its layout names. One with a value of its own puts it in `with`.
class Caller {
public:
    std::string calls;  // none for one that only code listens to
    Value with;

protected:
    ~Caller() = default;
    void Call(const platform::Object& from) const {
        if (!calls.empty()) Operation::Call(from, calls, with);
    }
};

}  // namespace views
