#pragma once

#include "platform/stage/picture.h"
#include "platform/stage/place.h"
#include "platform/stage/sprite.h"

namespace stage {

// Looks straight at the world from its object's place. A camera that is on sees everything that is below no canvas, or
// only what of that is below its root. Cameras draw one over the other by their order.
class Camera : public platform::Component {
public:
    ~Camera() override;

    void SetHalfHeight(double units) { halfHeight = units; }  // how far it sees up and down
    double HalfHeight() const { return halfHeight; }
    double Aspect() const;
    void SetOn(bool on) { isOn = on; }
    bool IsOn() const { return isOn; }
    void SetOrder(int newOrder) { order = newOrder; }
    int Order() const { return order; }
    void SetRoot(platform::Ref<Object> onlyBelow) { root = onlyBelow; }  // none: all of the world
    Object* Root() const { return root.Get(); }

    Vector2 ToWorld(Vector2 screen) const;  // screen points are pixels from the lower left
    Vector2 ToScreen(Vector2 world) const;
    Box View() const;  // what it sees of the world

    // What it sees now, whether it is on or not.
    Picture TakePicture(int width, int height, Color background = {0, 0, 0, 0}) const;

    Affine WorldToPixels(Vector2 size) const;  // pixels from the upper left of a picture of this size

protected:
    void Enabled() override;
    void Disabled() override;

private:
    double halfHeight = 5;
    bool isOn = true;
    int order = 0;
    platform::Ref<Object> root;
};

}  // namespace stage
