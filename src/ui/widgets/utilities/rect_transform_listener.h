#pragma once

#include "platform/event.h"
#include "platform/object.h"
#include "platform/vector2.h"

namespace ui {

// Tells when its object's Rect has changed its size, before the frame is drawn.
class RectTransformListener : public platform::Component {
public:
    platform::Event<> OnSizeChanged;
    void Invoke() const { OnSizeChanged.Raise(); }

protected:
    void Enabled() override;
    void Disabled() override { onLaidOut.End(); }

private:
    void Look();

    platform::Vector2 last;
    platform::Subscription onLaidOut;
};

}  // namespace ui
