#pragma once

#include "platform/object.h"
#include "platform/stage/canvas.h"

namespace ui {

// Lays a scene over the screen. Below another object it does nothing, since that one's canvas shows it.
class SceneCanvas : public platform::Component {
public:
    int order = 0;

protected:
    void Created() override {
        if (!GetObject().Parent()) GetObject().Add<stage::Canvas>().SetOrder(order);
    }
};

}  // namespace ui
