/*
 * Answers the clock questions from one shared FrameTime, so that callers see the same numbers.
 */
#include "platform/clock.h"

#include <algorithm>

#include "platform/frame_time.h"

namespace platform {

FrameTime& FrameTime::Shared() {
    static FrameTime time;
    return time;
}

double Clock::Now() { return FrameTime::Shared().now; }
double Clock::Delta() { return FrameTime::Shared().delta; }
double Clock::RealNow() { return FrameTime::Shared().realNow; }
double Clock::RealDelta() { return FrameTime::Shared().realDelta; }
double Clock::Scale() { return FrameTime::Shared().scale; }
// A negative scale is stored as 0, so game time can stop but not run backwards.
void Clock::SetScale(double scale) { FrameTime::Shared().scale = std::max(scale, 0.0); }

}  // namespace platform
