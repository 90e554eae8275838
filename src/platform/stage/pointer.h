#pragma once

#include <optional>

#include "platform/stage/place.h"

namespace stage {

enum class PointerPhase { Down, Drag, Up, Click };

// What a finger or the mouse did. Places are screen pixels from the lower left.
struct PointerEvent {
    PointerPhase phase;
    int pointer = 0;  // 0 is the mouse or the first finger
    Vector2 position;
    Vector2 start;  // where it was pressed
    Vector2 moved;  // of a Drag: since the last one or the start
};

// The fingers and the mouse. A press is a drag once it moves beyond a small threshold, so that a shaky hand still taps.
// Who was pressed gets the release, then a click when the pointer is still over it and nobody took a drag. What a test
// feeds arrives in the next frame's input, like what a hand does.
class Pointer {
public:
    static bool WentDown();  // any, in this frame, whatever it hit
    static bool WentUp();
    static bool IsDown(int pointer = 0);
    static int DownCount();
    static Vector2 Position(int pointer = 0);
    static double Wheel();                                       // lines turned in this frame, upwards
    static double DragThreshold();                               // in pixels
    static void SetDragThreshold(std::optional<double> pixels);  // none: that of the screen again

    static void FeedDown(Vector2 position, int pointer = 0);
    static void FeedMove(Vector2 position, int pointer = 0);
    static void FeedUp(Vector2 position, int pointer = 0);
    static void FeedWheel(double lines);
    static void FeedClick(Vector2 position, int pointer = 0);  // down and up

    static void SetTargetsOn(bool on);  // off: nothing is hit, but what was pressed still gets its release
    static bool AreTargetsOn();
    static void LetGo();  // of all that is held: it gets its release, but no click

    static void Dispatch();       // called in each frame's input
    static void ForgetPresses();  // called after each step, so that only the first of a frame sees them
    static void Reset();
};

}  // namespace stage
