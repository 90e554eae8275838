#pragma once

#include "platform/stage/pointer_target.h"

namespace ui {

using platform::Object;
using platform::Vector2;

// What a finger did, and how many taps in a row that makes.
struct PointerEventData : stage::PointerEvent {
    int clickCount = 0;
};
using PointerEvent = platform::Event<const PointerEventData&>;

// Something that answers fingers as long as it is allowed to: by itself, and by the canvas groups above it.
class InteractableElement : public stage::PointerTarget {
public:
    bool alwaysInteractable = false;  // whatever the rest says

    bool Interactable() const { return (groupsAllowInteraction && interactableSelf) || alwaysInteractable; }
    bool InteractableSelf() const { return interactableSelf; }
    void SetInteractableSelf(bool interactable);
    void OnCanvasGroupChanged();  // called by the groups above

    Vector2 ScreenToAnchor(Vector2 screen) const;  // in the space that its object moves in

protected:
    void Created() override;
    void Enabled() override;
    virtual void OnInteractionChanged() {}
    virtual void Hear(const stage::PointerEvent&) {}

private:
    bool interactableSelf = true;
    bool groupsAllowInteraction = true;
    platform::Subscription onTouch;
};

}  // namespace ui
