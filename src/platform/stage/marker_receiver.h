#pragma once

#include <string_view>

namespace stage {

// A component that clips can call: a marker's operation is that of the nearest one, on the clip's object or above, that
// has it.
class MarkerReceiver {
public:
    virtual ~MarkerReceiver() = default;
    virtual bool OnMarker(std::string_view operation) = 0;  // false when it has none of that name
};

}  // namespace stage
