#pragma once

#include "platform/object.h"
#include "platform/stage/camera.h"

namespace ui {

// The camera of a scene that is written as a template.
class SceneCamera : public platform::Component {
public:
    double halfHeight = 5.4;

protected:
    void Created() override { GetObject().Add<stage::Camera>().SetHalfHeight(halfHeight); }
};

}  // namespace ui
