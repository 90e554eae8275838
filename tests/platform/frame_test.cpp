#include <gtest/gtest.h>

#include "platform/clock.h"
#include "platform/frame_loop.h"
#include "platform/object.h"

namespace platform {
namespace {

Routine Blink(int& blinks) {
    co_await Seconds(0.5);
    ++blinks;
    co_await Seconds(0.5);
    ++blinks;
}

struct Lamp : Component {};

TEST(Frame, TwoBlinks) {
    FrameLoop::Reset();
    int blinks = 0;
    Object& room = Object::Make("room");
    Lamp& lamp = room.Add<Lamp>();
    const Running blinking = lamp.Start(Blink(blinks));
    FrameLoop::RunFor(0.5);
    EXPECT_EQ(blinks, 1);
    FrameLoop::RunFrame(0.5);
    EXPECT_EQ(blinks, 2);
    EXPECT_FALSE(blinking);
}

}  // namespace
}  // namespace platform
