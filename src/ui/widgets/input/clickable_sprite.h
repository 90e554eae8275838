#pragma once

#include "platform/stage/pointer_target.h"

namespace ui {

// A thing in the world that can be tapped. A finger that has moved on meant something else.
class ClickableSprite : public stage::PointerTarget {
public:
    double clickThreshold = 100;  // screen pixels
    platform::Event<> onClick;

protected:
    void Created() override {
        onTouch = Happened.Subscribe([this](const stage::PointerEvent& event) {
            const bool isUp = event.phase == stage::PointerPhase::Up && stage::Pointer::WentUp();
            if (isUp && (event.position - event.start).Length() < clickThreshold) onClick.Raise();
        });
    }

private:
    platform::Subscription onTouch;
};

}  // namespace ui
