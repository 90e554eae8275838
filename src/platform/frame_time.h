#pragma once

namespace platform {

inline constexpr double StepLength = 1.0 / 60;  // of game time
inline constexpr double SameTime = 1e-6;        // times this close are the same

// What the clocks show. Only the frame loop moves them.
struct FrameTime {
    static FrameTime& Shared();

    double now = 0;
    double delta = 0;
    double realNow = 0;
    double realDelta = 0;
    double scale = 1;
    double carried = 0;  // game time that no step has had yet; below 0 when a step had more than its share
};

}  // namespace platform
