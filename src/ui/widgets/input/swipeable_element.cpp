/*
 * Sorts the pointer events of each finger into the start, moves and end of a swipe. A pointer is
 * listed from its first Drag to its Up, so a press that never moves gets only the initialize call.
 */
#include "ui/widgets/input/swipeable_element.h"

#include <algorithm>

namespace ui {

void SwipeableElement::Created() {
    InteractableElement::Created();
    SetTakesDrags(true);
}

void SwipeableElement::Hear(const stage::PointerEvent& event) {
    const bool isSwiping = std::ranges::count(swiping, event.pointer) > 0;
    if (event.phase == stage::PointerPhase::Down) OnElementSwipeInitialize(event);
    if (event.phase == stage::PointerPhase::Drag) {
        if (!isSwiping) {
            swiping.push_back(event.pointer);
            OnElementSwipeStart(event);
        }
        OnElementSwipe(event);
    }
    if (event.phase == stage::PointerPhase::Up && isSwiping) {
        std::erase(swiping, event.pointer);
        OnElementSwipeEnd(event);
    }
}

void SwipeableElement::Raise(const PointerEvent& to, const stage::PointerEvent& event) const {
    // Asked at each event, so listeners may hear only part of a swipe if the permission changes
    // midway.
    if (Interactable()) to.Raise({event, 0});
}

}  // namespace ui
