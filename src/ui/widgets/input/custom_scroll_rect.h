#pragma once

#include "platform/object.h"
#include "platform/routine.h"
#include "views/scroll.h"

namespace ui {

using platform::Object;

// A scrolled area that can hand what fingers do to another one, or leave it to the one around it. It can also be moved
// by fingers on something else, such as a swipeable element in front of it.
class CustomScrollRect : public views::Scroll {
public:
    double velocityMultiplier = 1;  // of the speed with which it glides on after DispatchOnEndDrag

    bool Interactable() const { return TakesDrags(); }
    void SetInteractable(bool interactable);
    Object* EventTarget() const { return eventTarget.Get(); }
    void SetEventTarget(platform::Ref<Object> target) { eventTarget = target; }

    platform::Event<> OnMove;  // in each step in which it is dragged or glides on

    void DispatchOnInitializeDrag(const stage::PointerEvent& event);
    void DispatchOnBeginDrag(const stage::PointerEvent& event);
    void DispatchOnDrag(const stage::PointerEvent& event);
    void DispatchOnEndDrag(const stage::PointerEvent& event);
    void DispatchOnScroll(double lines) { Scroll::TurnWheel(lines); }

protected:
    void Hear(const stage::PointerEvent& event) override;
    void TurnWheel(double lines) override;
    void LateUpdate() override;

private:
    void Move(stage::PointerPhase phase, stage::PointerEvent event);
    void EndDrag();
    void EndDelayedDrag();
    platform::Routine DragAndEnd(stage::PointerEvent event);

    platform::Ref<Object> eventTarget;
    platform::Vector2 lastEventPosition;
    bool dragged = false;
    platform::Running dragAndEnd;
};

}  // namespace ui
