#pragma once

#include "platform/event.h"
#include "platform/stage/place.h"

namespace stage {

// The mouse's right button, which only tools ask for, as the level editor to take things away. It presses nothing by
// itself.
class RightButton {
public:
    static bool IsDown();
    static bool WentDown();  // in this frame
    static bool WentUp();
    static platform::Event<Vector2>& Clicked();  // let go close to where it was pressed; in screen pixels

    static void FeedDown(Vector2 position);
    static void FeedUp(Vector2 position);

    static void Dispatch();       // called in each frame's input
    static void ForgetPresses();  // called after each step, so that only the first of a frame sees them
    static void Reset();
};

}  // namespace stage
