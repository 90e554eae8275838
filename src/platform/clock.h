#pragma once

namespace platform {

// The clocks of the frame loop. Game time follows the time scale, real time does not.
class Clock {
public:
    static double Now();    // game time since the start, in seconds
    static double Delta();  // game time of the present step; while drawing, of the whole frame
    static double RealNow();
    static double RealDelta();  // the first step of a frame has all of it, the others 0
    static double Scale();
    static void SetScale(double scale);  // holds from the next step on
};

}  // namespace platform
