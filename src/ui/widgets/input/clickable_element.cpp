/*
 * Sorts pointer events by phase into press, release and click, and raises the public events with a
 * count of quick presses kept by pointer. A press is counted before it is raised, even when the
 * element isn't interactable, and release and click then report that count.
 */
#include "ui/widgets/input/clickable_element.h"

#include <utility>

#include "platform/clock.h"

namespace ui {

void ClickableElement::Hear(const stage::PointerEvent& event) {
    if (event.phase == stage::PointerPhase::Down) OnElementPress(event);
    if (event.phase == stage::PointerPhase::Up) OnElementRelease(event);
    if (event.phase == stage::PointerPhase::Click) OnElementClick(event);
}

void ClickableElement::OnElementPress(const stage::PointerEvent& event) {
    CalculateClickCount(event.pointer);
    Raise(OnPress, event);
}

void ClickableElement::OnElementRelease(const stage::PointerEvent& event) {
    Raise(OnRelease, event);
    // Worked out after the OnRelease listeners have run, so one that switches the element off also
    // prevents the click.
    const bool isClick = IsActive() && IsOn() && stage::Pointer::WentUp();  // not when a list has taken the finger away
    if (clickOnRelease && isClick) Raise(OnClick, event);
}

void ClickableElement::OnElementClick(const stage::PointerEvent& event) {
    if (!clickOnRelease) Raise(OnClick, event);
}

void ClickableElement::Raise(const PointerEvent& to, const stage::PointerEvent& event) {
    if (Interactable()) to.Raise({event, ClickCount(event.pointer)});
}

int ClickableElement::CalculateClickCount(int pointer) {
    const double now = platform::Clock::RealNow();
    const auto last = lastTouchDownTime.find(pointer);
    // The gap is measured from the press before, not from the first: presses at 0, 0.2 and 0.45
    // seconds count 1, 2, 3 with the default limit of 0.3.
    const bool isNext = last != lastTouchDownTime.end() && now - last->second < CurrentDoubleTouchTime();
    lastTouchDownTime[pointer] = now;
    int& count = touchDownCount[pointer];
    return count = isNext ? count + 1 : 1;
}

int ClickableElement::ClickCount(int pointer) {
    const auto counted = touchDownCount.find(pointer);
    // After ClearClickCount the pointer has no count, so the event itself starts a new one at 1.
    return counted == touchDownCount.end() ? CalculateClickCount(pointer) : counted->second;
}

void ClickableElement::ClearClickCount() {
    lastTouchDownTime.clear();
    touchDownCount.clear();
}

}  // namespace ui
