#pragma once

#include "platform/wall_clock.h"

// While it lives, the wall clock stands still on a noon in UTC: what a test finds depends neither on the day it runs on
// nor on how busy the machine is.
struct StoppedClock {
    StoppedClock() {
        platform::WallClock::SetSource(
            [] { return std::chrono::sys_days(std::chrono::year(2027) / 3 / 7) + std::chrono::hours(12); });
        platform::WallClock::SetZone([](auto) { return std::chrono::seconds(0); });
    }
    StoppedClock(const StoppedClock&) = delete;
    ~StoppedClock() {
        platform::WallClock::SetSource({});
        platform::WallClock::SetZone({});
    }
};
