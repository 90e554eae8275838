#pragma once

#include "platform/object.h"
#include "platform/stage/camera.h"

namespace ui {

// The camera of a scene that is written as a template. It sees nothing of the scenes beside.
class SceneCamera : public platform::Component {
public:
    double halfHeight = 5.4;

protected:
    void Created() override {
        auto& camera = GetObject().Add<stage::Camera>();
        camera.SetHalfHeight(halfHeight);
        platform::Object* scene = &GetObject();
        while (scene->Parent()) scene = scene->Parent();
        camera.SetRoot(*scene);
    }
};

}  // namespace ui
