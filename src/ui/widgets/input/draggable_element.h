#pragma once

#include <optional>

#include "platform/routine.h"
#include "ui/widgets/input/swipeable_element.h"

namespace ui {

// Follows the finger that drags it.
class DraggableElement : public SwipeableElement {
public:
    bool Horizontal = true;
    bool Vertical = true;
    bool fromPivot = false;          // its own place jumps to the finger, instead of keeping its distance
    double minSmoothDistance = 0.1;  // closer than this, it has arrived

    double SmoothDrag() const { return smoothDrag; }  // the higher, the softer; 0 follows at once, 5 is the most
    void SetSmoothDrag(double time);
    void StartSmoothDrag();
    void StopSmoothDrag();
    void RestartSmoothDrag();

protected:
    void OnElementSwipeStart(const stage::PointerEvent& event) override;
    void OnElementSwipe(const stage::PointerEvent& event) override;
    void OnElementSwipeEnd(const stage::PointerEvent& event) override;

private:
    platform::Routine Smooth();

    double smoothDrag = 0;
    std::optional<int> draggingPointer;
    Vector2 startDragOffset;  // from its place to the finger
    Vector2 currentAnchoredPosition;
    platform::Running smoothing;
};

}  // namespace ui
