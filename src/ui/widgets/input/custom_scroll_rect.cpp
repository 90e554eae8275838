/*
 * Scrolls by passing pointer events to Scroll::Hear, either its own touches or events put together
 * from the drag calls that another element makes. While an event target is set, its own touches
 * and wheel turns go there instead, but the drag calls still move this one. Those calls keep the
 * last place of the finger, which decides whether the end needs one more move.
 */
#include "ui/widgets/input/custom_scroll_rect.h"

#include <utility>

namespace ui {

using stage::PointerEvent;
using stage::PointerPhase;

// A drag that it doesn't take goes to the next one above that does.
void CustomScrollRect::SetInteractable(bool interactable) { SetTakesDrags(interactable, GetDragWay()); }

void CustomScrollRect::Hear(const PointerEvent& event) {
    if (eventTarget) {
        // A target without a PointerTarget swallows the event, since the return below comes in
        // either case.
        if (const auto* target = eventTarget->Find<PointerTarget>()) target->Happened.Raise(event);
        return;
    }
    if (event.phase == PointerPhase::Down) EndDelayedDrag();
    Scroll::Hear(event);
}

void CustomScrollRect::TurnWheel(double lines) {
    // The target may be this very object. Passing the wheel on would then call this method without
    // end, so it scrolls here.
    auto* target = eventTarget ? eventTarget->Find<CustomScrollRect>() : this;
    if (target == this)
        Scroll::TurnWheel(lines);
    else if (target)
        target->TurnWheel(lines);
}

void CustomScrollRect::LateUpdate() {
    if (dragged || Speed() != 0) OnMove.Raise();
}

void CustomScrollRect::DispatchOnInitializeDrag(const PointerEvent& event) {
    EndDelayedDrag();
    Move(PointerPhase::Down, event);
}

void CustomScrollRect::DispatchOnBeginDrag(const PointerEvent& event) {
    lastEventPosition = event.position;
    dragged = true;
}

void CustomScrollRect::DispatchOnDrag(const PointerEvent& event) {
    lastEventPosition = event.position;
    Move(PointerPhase::Drag, event);
}

// When the finger has moved on since its last drag, that way counts, too, before it is let go.
void CustomScrollRect::DispatchOnEndDrag(const PointerEvent& event) {
    if (!IsActive()) return;
    if (event.position == lastEventPosition) return EndDrag();
    dragAndEnd = Start(DragAndEnd(event));
}

platform::Routine CustomScrollRect::DragAndEnd(PointerEvent event) {
    // If the last drag was at (100, 200) and the finger lets go at (100, 230), moved is (0, 30).
    event.moved = event.position - lastEventPosition;
    Move(PointerPhase::Drag, event);
    co_await platform::NextStep();
    EndDrag();
}

void CustomScrollRect::EndDelayedDrag() {
    // A new press during the wait in DragAndEnd ends the old drag at once, so that its Up comes
    // before the new Down.
    if (!dragAndEnd) return;
    dragAndEnd.Stop();
    EndDrag();
}

void CustomScrollRect::EndDrag() {
    Move(PointerPhase::Up, {});
    dragged = false;
    // Scaled after the Up, so it works on the speed that Scroll has then: 300 with a multiplier of
    // 0.5 glides on at 150.
    SetSpeed(Speed() * velocityMultiplier);
}

void CustomScrollRect::Move(PointerPhase phase, PointerEvent event) {
    event.phase = phase;
    Scroll::Hear(event);
}

}  // namespace ui
