#pragma once

#include <cstdint>
#include <vector>

#include "platform/services/service.h"

namespace services {

// The device's camera, the one that looks at the player where there are two.
class Camera : public Service<Camera> {
public:
    struct Picture {
        int width = 0;
        int height = 0;
        std::vector<std::uint8_t> pixels;  // from the top left: red, green, blue, alpha
    };

    virtual bool IsThere() const = 0;
    virtual void Start() = 0;
    virtual void Stop() = 0;
    virtual Picture Look() = 0;  // what it sees now; empty while it is off
};

}  // namespace services
