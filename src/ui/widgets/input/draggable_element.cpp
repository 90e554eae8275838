/*
 * Moves its object with one finger, in the space of the object's parent. The start of a swipe
 * picks the finger and notes its distance from the object. Each further move works out the wanted
 * place, which is set at once or left to a routine that closes in on it step by step. The routine
 * reads that place anew in each step, so it follows a moving finger and goes on after the finger
 * is gone.
 */
#include "ui/widgets/input/draggable_element.h"

#include <algorithm>

#include "platform/clock.h"

namespace ui {

void DraggableElement::SetSmoothDrag(double time) {
    smoothDrag = std::clamp(time, 0.0, 5.0);
    // The routine divides by this time, so it must not run on at 0.
    if (smoothDrag == 0) StopSmoothDrag();
}

void DraggableElement::StartSmoothDrag() {
    if (!smoothing) smoothing = Start(Smooth());
}

void DraggableElement::StopSmoothDrag() { smoothing.Stop(); }

void DraggableElement::RestartSmoothDrag() {
    StopSmoothDrag();
    StartSmoothDrag();
}

void DraggableElement::OnElementSwipeStart(const stage::PointerEvent& event) {
    SwipeableElement::OnElementSwipeStart(event);
    // The first finger keeps the object until it is lifted; a second one still raises the swipe
    // events, but moves nothing.
    if (draggingPointer) return;
    draggingPointer = event.pointer;
    // With the object at 100 and the press at 130, the offset is 30, so a finger at 150 puts the
    // object at 120.
    startDragOffset = fromPivot ? Vector2{} : ScreenToAnchor(event.start) - GetObject().Position();
}

void DraggableElement::OnElementSwipe(const stage::PointerEvent& event) {
    SwipeableElement::OnElementSwipe(event);
    if (draggingPointer != event.pointer) return;
    const Vector2 finger = ScreenToAnchor(event.position) - startDragOffset;
    const Vector2 now = GetObject().Position();
    currentAnchoredPosition = {Horizontal ? finger.x : now.x, Vertical ? finger.y : now.y};
    if (smoothDrag == 0)
        GetObject().SetPosition(currentAnchoredPosition);
    else
        StartSmoothDrag();
}

void DraggableElement::OnElementSwipeEnd(const stage::PointerEvent& event) {
    SwipeableElement::OnElementSwipeEnd(event);
    if (draggingPointer == event.pointer) draggingPointer.reset();
}

platform::Routine DraggableElement::Smooth() {
    Object& object = GetObject();
    while ((currentAnchoredPosition - object.Position()).Length() >= minSmoothDistance) {
        // With a time of 0.5, a step of 0.1 covers a fifth of what is left. The limit of 1 keeps a
        // long step from overshooting.
        const double part = std::min(platform::Clock::Delta() / smoothDrag, 1.0);
        object.SetPosition(object.Position() + (currentAnchoredPosition - object.Position()) * part);
        co_await platform::NextStep();
    }
    object.SetPosition(currentAnchoredPosition);
}

}  // namespace ui
