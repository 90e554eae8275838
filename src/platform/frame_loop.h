#pragma once

#include <functional>

#include "platform/event.h"

namespace platform {

// The moments of a frame at which others can take their turn.
enum class FramePhase {
    Poll,        // before the answers of services and workers
    Input,       // pointer and keys
    Animators,   // in each step, after the tweens
    StepDone,    // after each step; "pressed in this frame" ends with the first
    BeforeDraw,  // once a frame, when all steps are done
    Draw,        // the picture and the sounds
    End,         // before scenes are switched
};

// Runs the game frame by frame: poll, input, steps, draw, end.
class FrameLoop {
public:
    static void RunFrame(double realSeconds);        // as one frame that took this long
    static void RunFor(double gameSeconds);          // frames of one step each, as fast as they go
    static void Post(std::function<void()> answer);  // from any thread; runs in the next frame's poll
    static void Reset();  // a fresh world: no objects, tweens, routines; clocks at 0 and scale 1

    [[nodiscard]] static Event<>& At(FramePhase phase);

    // With a window a frame stops stepping after this real time and drops what is left. It also makes up for no more
    // than 0.05 s of real time, so that nothing is over before it was seen. 0 takes both limits away.
    static void LimitStepping(double realSeconds);
};

}  // namespace platform
