/*
 * Takes twelve flights from one stream and checks that departures and landings both come strictly
 * one after another, the last landing within three seconds.
 */
#include <gtest/gtest.h>

#include "meta/level/hud/match3_flying_object.h"
#include "platform/frame_loop.h"

namespace meta {
namespace {

TEST(Flights, LandOneByOneInTheOrderInWhichTheyLeave) {
    platform::FrameLoop::Reset();
    Match3FlyingObject::Stream stream;
    // Starts below zero so that a first delay of 0 passes the strict comparison.
    double departure = -1, landing = 0;
    for (int i = 0; i < 12; ++i) {
        const auto flight = stream.Next();
        EXPECT_GT(flight.delay, departure);
        EXPECT_GT(flight.delay + flight.duration, landing);
        departure = flight.delay;
        landing = flight.delay + flight.duration;
    }
    EXPECT_LT(landing, 3);
}

}  // namespace
}  // namespace meta
