#pragma once

#include "platform/event.h"
#include "platform/stage/place.h"

namespace stage {

// The mouse's other button, which no game asks for: tools take things away with it. It presses nothing by itself.
class RightButton {
public:
    static bool IsDown();
    static bool WentDown();  // in this frame
    static bool WentUp();
    static platform::Event<Vector2>& Clicked();  // pressed and let go without a drag, in screen pixels

    static void FeedDown(Vector2 position);
    static void FeedUp(Vector2 position);

    static void Dispatch();       // called in each frame's input
    static void ForgetPresses();  // called after the first step
    static void Reset();
};

}  // namespace stage
