#pragma once

#include "platform/event.h"
#include "platform/object.h"
#include "platform/vector2.h"

namespace views {
class Rect;
}

namespace ui {

// Tells what has changed around a rectangle since the last frame, before the next is drawn.
class CanvasEventListener : public platform::Component {
public:
    using Change = platform::Event<const CanvasEventListener&>;
    Change RectTransformDimensionsChange;
    Change BeforeTransformParentChanged;  // at once
    Change TransformParentChanged;
    Change CanvasHierarchyChanged;       // the topmost object above it is another one now
    Change CanvasGroupChanged;           // the groups above allow fingers now, or don't any more
    Change DidApplyAnimationProperties;  // a clip plays on it or on an object above it

    const views::Rect* SelfRectTransform() const;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    struct Surroundings {
        platform::Vector2 size;
        const platform::Object* parent = nullptr;
        const platform::Object* canvas = nullptr;
        bool allowsInteraction = true;
    };
    Surroundings Look() const;
    void Compare();
    bool IsPosed() const;

    Surroundings seen;
    platform::Subscription onLaidOut, onMoving;
};

}  // namespace ui
