#pragma once

#include "platform/event.h"
#include "platform/stage/place.h"
#include "platform/stage/pointer.h"
#include "platform/stage/sprite.h"

namespace stage {

enum class DragWay { Any, Sideways, UpAndDown };

// Takes the pointer inside a shape: that of a sprite or text on its object, or a box around the object's place. The one
// that is drawn on top gets it; canvases lie over the world.
class PointerTarget : public platform::Component {
public:
    ~PointerTarget() override;

    platform::Event<const PointerEvent&> Happened;  // clicks, too
    platform::Event<> Clicked;

    // In the object's own units; an empty one takes the shape of the sprite or the text.
    void SetBox(const Box& newBox) { box = newBox; }
    const Box& GetBox() const { return box; }
    void SetOn(bool on) { isOn = on; }
    bool IsOn() const { return isOn; }

    // A target that takes drags gets them, and no click after one. From any other, a drag goes to the nearest above
    // that takes drags, as from a button to the list it stands in; when there is none, the finger may move and still
    // click. A target with another DragWay than the drag's only gets what no other takes.
    void SetTakesDrags(bool takes, DragWay way = DragWay::Any) { takesDrags = takes, dragWay = way; }
    bool TakesDrags() const { return takesDrags; }
    DragWay GetDragWay() const { return dragWay; }

    // One that takes presses gets them from everything below its object, as a list that is still gliding.
    void SetTakesPresses(bool takes) { takesPresses = takes; }
    bool TakesPresses() const { return takesPresses; }

    virtual bool Covers(Vector2 world) const;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Box box;
    bool isOn = true;
    bool takesDrags = false;
    DragWay dragWay = DragWay::Any;
    bool takesPresses = false;
};

}  // namespace stage
