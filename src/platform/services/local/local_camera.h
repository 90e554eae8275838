#pragma once

#include "platform/services/camera.h"

namespace services {

// Sees a morning sun that sways from side to side.
class LocalCamera : public Camera {
public:
    bool isThere = true;

    bool IsThere() const override { return isThere; }
    void Start() override { isOn = isThere; }
    void Stop() override { isOn = false; }
    Picture Look() override;

private:
    bool isOn = false;
    int looked = 0;
};

}  // namespace services
