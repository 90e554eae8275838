/*
 * Checks what each kind of tween does to an object on its way, then the bounds of a shake and the
 * shape of the ease curves. The kinds stand in a table: each row makes a tween for a lamp, and the
 * lamp's look at four moments is joined into one string and compared with the row's. All rows run
 * for one second with a linear ease, so the numbers can be worked out by hand.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "platform/frame_loop.h"
#include "platform/object.h"
#include "platform/tween.h"

namespace platform {
namespace {

struct Bulb : Component, Tinted {
    Color GetColor() const override { return color; }
    void SetColor(Color next) override { color = next; }
    Color color{0.5, 0.5, 0.5, 1};
};

struct Kind {
    const char* name;
    Tween (*make)(Object& lamp);
    const char* way;  // the lamp's place, angle, scale and alpha before, after a quarter, half and all of the time
};

// Angles may pass 360 on the way: from 350 to 30 the short way is 40 degrees on, so a quarter
// gives 360 and half gives 370, and the end is exactly the 30 asked for.
const Kind kinds[] = {
    {"MoveInWorld",
     [](Object& lamp) {
         // The room stands at 10, so 14 in the world is 4 in the lamp's own coordinates, and a
         // quarter of the way from 2 is 2.5.
         return MoveToInWorld(lamp, {14, 0});
     },
     "2,0 0 1,1 1 | 2.5,0 0 1,1 1 | 3,0 0 1,1 1 | 4,0 0 1,1 1"},
    {"TurnTheShortestWay", [](Object& lamp) { return lamp.SetAngle(350), TurnTo(lamp, 30); },
     "2,0 350 1,1 1 | 2,0 360 1,1 1 | 2,0 370 1,1 1 | 2,0 30 1,1 1"},
    {"TurnOn", [](Object& lamp) { return TurnBy(lamp, -720); },
     "2,0 0 1,1 1 | 2,0 -180 1,1 1 | 2,0 -360 1,1 1 | 2,0 -720 1,1 1"},
    {"ScaleBothWays", [](Object& lamp) { return ScaleTo(lamp, 3); },
     "2,0 0 1,1 1 | 2,0 0 1.5,1.5 1 | 2,0 0 2,2 1 | 2,0 0 3,3 1"},
    {"JumpTwice",
     [](Object& lamp) {
         // Two jumps of height 1 over 4 units: the first is at its top after a quarter and lands
         // half way, at 4.
         return Jump(lamp, {6, 0}, 1, 2);
     },
     "2,0 0 1,1 1 | 3,1 0 1,1 1 | 4,0 0 1,1 1 | 6,0 0 1,1 1"},
    {"PathAtEvenSpeed",
     [](Object& lamp) {
         // In the room the path goes from (2,0) by (2,1) to (2,4), 4 units in all. Even speed
         // makes that one unit per quarter, though the stretches are 1 and 3 long. The lamp turns
         // to 90, along the path.
         return Follow(lamp, {{12, 1}, {12, 4}}, PathSpace::World, true);
     },
     "2,0 0 1,1 1 | 2,1 90 1,1 1 | 2,2 90 1,1 1 | 2,4 90 1,1 1"},
    {"PathAroundACorner",
     [](Object& lamp) {
         // The path is a smooth curve: x swings out to 1.75 before the corner, though no point
         // lies left of 2.
         return Follow(lamp, {{2, 4}, {6, 4}});
     },
     "2,0 0 1,1 1 | 1.75,2.02 0 1,1 1 | 2,4 0 1,1 1 | 6,4 0 1,1 1"},
    {"PunchComesBack",
     [](Object& lamp) {
         return Punch(lamp, {4, 8}, 2, 0.5);
     },
     "2,0 0 1,1 1 | 5,6 0 1,1 1 | 2,0 0 1,1 1 | 2,0 0 1,1 1"},
    {"Fade", [](Object& lamp) { return Fade(*lamp.Find<Bulb>(), 0); },
     "2,0 0 1,1 1 | 2,0 0 1,1 0.75 | 2,0 0 1,1 0.5 | 2,0 0 1,1 0"},
};

class TweenKind : public testing::TestWithParam<Kind> {
protected:
    ~TweenKind() override { FrameLoop::Reset(); }
};

TEST_P(TweenKind, GoesItsWay) {
    Object& room = Object::Make("Room");
    room.SetPosition({10, 0});
    Object& lamp = Object::Make("Lamp", &room);
    lamp.SetPosition({2, 0});
    const Bulb& bulb = lamp.Add<Bulb>();
    const auto look = [&] {
        const auto [x, y] = lamp.Position();
        // Adding 0.0 turns a negative zero into a plain one, which would otherwise be printed as
        // "-0".
        const auto round = [](double value) { return std::round(value * 1e9) / 1e9 + 0.0; };
        return fmt::format("{:.3g},{:.3g} {:.3g} {:.3g},{:.3g} {:.3g}", round(x), round(y), round(lamp.Angle()),
                           lamp.Scale().x, lamp.Scale().y, bulb.color.a);
    };
    GetParam().make(lamp).Over(1).With(Ease::Linear).Play();
    // Taken before any frame has run, so it also checks that Play alone moves nothing.
    std::string way = look();
    for (const double time : {0.25, 0.25, 0.5}) {
        FrameLoop::RunFor(time);
        way += " | " + look();
    }
    EXPECT_EQ(way, GetParam().way);
}

INSTANTIATE_TEST_SUITE_P(Kinds, TweenKind, testing::ValuesIn(kinds),
                         [](const auto& test) { return std::string(test.param.name); });

TEST(Shake, StaysWithinItsStrengthAndEndsWhereItBegan) {
    FrameLoop::Reset();
    Object& lamp = Object::Make("Lamp");
    lamp.SetPosition({2, 0});
    Shake(lamp, {0.5, 0.25}).Over(0.5).Play();
    double farthest = 0;
    // Half a second is 30 steps. The first 29 are measured as a share of the strength on each
    // axis, and the last, run below, must bring the lamp home.
    for (int step = 0; step < 29; ++step) {
        FrameLoop::RunFor(1.0 / 60);
        const Vector2 offset = lamp.Position() - Vector2{2, 0};
        farthest = std::max(farthest, std::max(std::abs(offset.x) / 0.5, std::abs(offset.y) / 0.25));
    }
    // Without a lower bound, a lamp that never moved would pass.
    EXPECT_GT(farthest, 0.3);
    EXPECT_LE(farthest, 1);
    FrameLoop::RunFor(1.0 / 60);
    EXPECT_NEAR((lamp.Position() - Vector2{2, 0}).Length(), 0, 1e-12);
    FrameLoop::Reset();
}

TEST(Ease, RunsFromTheStartExactlyToTheEnd) {
    // Walks the enum by number, so InOutFlash has to stay its last value for every ease to be
    // covered.
    for (int i = 0; i <= static_cast<int>(Ease::InOutFlash); ++i) {
        const auto ease = static_cast<Ease>(i);
        EXPECT_NEAR(Eased(ease, 0), 0, 1e-12) << i;
        EXPECT_EQ(Eased(ease, 1), ease == Ease::InOutFlash ? 0 : 1) << i;
        // No thousandth of the time may change the value by more than 0.05, which rules out jumps
        // within a curve.
        for (int p = 0; p < 1000; ++p) EXPECT_NEAR(Eased(ease, p / 1000.0), Eased(ease, (p + 1) / 1000.0), 0.05) << i;
    }
    EXPECT_EQ(Eased(Ease::InOutFlash, 0.5), 1);
    EXPECT_EQ(Eased(Ease::OutQuad, 0.5), 0.75);
}

}  // namespace
}  // namespace platform
