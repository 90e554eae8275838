#pragma once

#include "platform/object.h"
#include "platform/stage/canvas.h"

namespace ui {

// Lays a scene over the screen. Below another canvas, where it may be looked at, it does nothing.
class SceneCanvas : public platform::Component {
public:
    int order = 0;

protected:
    void Created() override {
        if (!GetObject().Parent()) GetObject().Add<stage::Canvas>().SetOrder(order);
    }
};

}  // namespace ui
