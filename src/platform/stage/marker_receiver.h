#pragma once

#include <string_view>

namespace stage {

// A component that clips can call. A marker calls the nearest one that has its operation, on the clip's object or
// above.
class MarkerReceiver {
public:
    virtual ~MarkerReceiver() = default;
    virtual bool OnMarker(std::string_view operation) = 0;  // false when it has none of that name
};

}  // namespace stage
