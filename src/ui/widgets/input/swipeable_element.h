#pragma once

#include "ui/widgets/input/interactable_element.h"

namespace ui {

// Tells of every finger that moves on it while it is interactable.
class SwipeableElement : public InteractableElement {
public:
    PointerEvent OnSwipeInitialize;  // pressed, and it may become a swipe
    PointerEvent OnSwipeStart, OnSwipe, OnSwipeEnd;

protected:
    void Created() override;
    void Hear(const stage::PointerEvent& event) override;
    virtual void OnElementSwipeInitialize(const stage::PointerEvent& event) { Raise(OnSwipeInitialize, event); }
    virtual void OnElementSwipeStart(const stage::PointerEvent& event) { Raise(OnSwipeStart, event); }
    virtual void OnElementSwipe(const stage::PointerEvent& event) { Raise(OnSwipe, event); }
    virtual void OnElementSwipeEnd(const stage::PointerEvent& event) { Raise(OnSwipeEnd, event); }

private:
    void Raise(const PointerEvent& to, const stage::PointerEvent& event) const;

    std::vector<int> swiping;  // pointers
};

}  // namespace ui
