#pragma once

#include <functional>

namespace platform {

// Runs the game frame by frame: poll, input, steps, draw, end.
class FrameLoop {
public:
    static void RunFrame(double realSeconds);        // as one frame that took this long
    static void RunFor(double gameSeconds);          // frames of one step each, as fast as they go
    static void Post(std::function<void()> answer);  // from any thread; runs in the next frame's poll
    static void Reset();  // a fresh world: no objects, tweens, routines; clocks at 0 and scale 1
};

}  // namespace platform
