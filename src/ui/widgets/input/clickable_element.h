#pragma once

#include <map>
#include <string>

#include "platform/asked_names.h"
#include "ui/widgets/input/interactable_element.h"

namespace ui {

// Can be pressed, and counts taps that follow each other quickly.
class ClickableElement : public InteractableElement {
public:
    bool clickOnRelease = false;  // a release is a click, wherever the finger is by then
    std::string clickSoundName = "menu-open"_sound;

    PointerEvent OnPress, OnRelease, OnClick;  // only while it is interactable

    double CurrentDoubleTouchTime() const { return UseCustomDoubleTouchTime ? CustomDoubleTouchTime : 0.3; }
    bool UseCustomDoubleTouchTime = false;
    double CustomDoubleTouchTime = 0.3;
    void ClearClickCount();

protected:
    void Hear(const stage::PointerEvent& event) override;
    virtual void OnElementPress(const stage::PointerEvent& event);
    virtual void OnElementRelease(const stage::PointerEvent& event);
    virtual void OnElementClick(const stage::PointerEvent& event);

private:
    int CalculateClickCount(int pointer);
    int ClickCount(int pointer);  // of its last press
    void Raise(const PointerEvent& to, const stage::PointerEvent& event);

    std::map<int, double> lastTouchDownTime;  // by pointer, in real time
    std::map<int, int> touchDownCount;
};

}  // namespace ui
