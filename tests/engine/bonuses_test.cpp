/*
 * Plays bonuses alone and in pairs and compares the whole board before and after one tap. The
 * table tests run through a single parameterized body, where ground, boxes and granite with nine
 * lives serve as counters: the number left tells how often a cell was hit. Separate tests follow a
 * lightning that turns marbles into its partner, once for the result and once for the timing of
 * the hits. Lightnings are coloured red first, so that the marbles they pick are known.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/damage.h"
#include "engine/rules/pieces/room_objects.h"
#include "plain_board/plain_visualizer.h"
#include "platform/clock.h"

namespace engine {
namespace {

// Marble3 is the colour drawn as R. The visitor is generic because the tier holds several record
// types in one variant.
void RedLightnings(M3TierModel& tier) {
    for (M3AnyElementModel& any : tier.Elements)
        std::visit(
            [](auto& piece) {
                if (piece.Kind == M3ElementKind::Lightning) piece.Color = M3Color::Marble3;
            },
            any);
}

// The name becomes part of the test's name, so it has to be unique within its suite and made of
// letters, digits or underscores.
struct Blow {
    const char* name;
    Rows before;
    Position tap;
    Rows after;
};

class Bonus : public testing::TestWithParam<Blow> {};

TEST_P(Bonus, HitsItsCells) {
    const Blow& blow = GetParam();
    TestBoard board(blow.before, RedLightnings);
    board.Tap(blow.tap.Row, blow.tap.Column);
    EXPECT_EQ(board.Now(), blow.after);
}

// The bomb at (2,2) reaches two cells each way but spares the far corner, so (0,0) keeps 9 while
// (0,1) and (1,0) drop to 8. A kite next to its box takes two lives, 9 to 7, but one parted from
// it by a gap takes only one. Rows shorter than the longest come back filled up with x.
INSTANTIATE_TEST_SUITE_P(
    Alone, Bonus,
    testing::Values(Blow{"Lying", {"#9 #9 #9", "#9 S #9", "#9 #9 #9"}, {1, 1}, {"#9 #9 #9", "#8 . #8", "#9 #9 #9"}},
                    Blow{"Standing", {"#9 #9 #9", "#9 I #9", "#9 #9 #9"}, {1, 1}, {"#9 #8 #9", "#9 . #9", "#9 #8 #9"}},
                    Blow{"Kite", {"K x X9"}, {0, 0}, {". x X8"}}, Blow{"KiteAtItsTarget", {"K X9"}, {0, 0}, {". X7"}},
                    Blow{"Bomb",
                         {"#9 #9 #9 #9", "#9 #9 #9 #9", "#9 #9 E #9", "#9 #9 #9 #9"},
                         {2, 2},
                         {"#9 #8 #8 #8", "#8 #8 #8 #8", "#8 #8 . #8", "#8 #8 #8 #8"}},
                    Blow{"Lightning", {"L x R B x R B", "O x O"}, {0, 0}, {". x . B x . B", "O x O x x x x"}}),
    [](const auto& blow) { return blow.param.name; });

// Two bombs reach three cells instead of two, again without the corner: (3,3) keeps 9. A bomb with
// a line sweeps three rows and three columns around the tapped cell, so (1,1), where two of them
// cross, falls from 9 to 7, and (1,2), right above the tapped cell, to 6.
INSTANTIATE_TEST_SUITE_P(
    Together, Bonus,
    testing::Values(
        Blow{"Lines", {"#9 #9 #9 #9", "#9 S S #9", "#9 #9 #9 #9"}, {1, 1}, {"#9 #8 #9 #9", "#8 . . #8", "#9 #8 #9 #9"}},
        Blow{"Kites", {"K K x x X9"}, {0, 0}, {". . x x X6"}},
        Blow{"KiteAndLine", {"K S x x X9"}, {0, 0}, {". . x x X6"}},
        Blow{"Bombs",
             {"E E #9 #9 #9 #9", "#9 #9 #9 #9 #9 #9", "#9", "#9 #9 #9 #9", "#9 #9"},
             {0, 0},
             {". . #8 #8 #9 #9", "#8 #8 #8 #8 #9 #9", "#8 x x x x x", "#8 #8 #8 #9 x x", "#9 #9 x x x x"}},
        Blow{"BombAndLine",
             {"#9 #9 #9 #9 #9", "#9 #9 #9 #9 #9", "#9 #9 E S #9", "#9 #9 #9 #9 #9", "#9 #9 #9 #9 #9"},
             {2, 2},
             {"#9 #8 #8 #8 #9", "#8 #7 #6 #7 #8", "#8 #6 . . #8", "#8 #7 #6 #7 #8", "#9 #8 #8 #8 #9"}},
        Blow{"KiteAndBomb", {"K E x x #9 N9 #9"}, {0, 0}, {". . x x #8 N7 #8"}},
        Blow{"LightningAndKite", {"L K x R x X9"}, {0, 0}, {". . x . x X8"}},
        Blow{"LightningAndBomb", {"L E x x x #9 R #9"}, {0, 0}, {". . x x x #8 . #8"}},
        Blow{"Lightnings", {"L L x R X9 B"}, {0, 0}, {". . x . X8 ."}}),
    [](const auto& blow) { return blow.param.name; });

TEST(Lightning, TurnsMarblesIntoItsPartner) {
    TestBoard board({"L S x x x #9 R #9", "O O x x x #9 #9 #9"}, [](M3TierModel& tier) { RedLightnings(tier); });
    // The marble that will be turned carries a room object, which must still be collected, and
    // only once, after its carrier has changed kind.
    board.At(0, 6)->isHaveRoomObject = true;
    board.Tap(0, 0);
    // The marble became a spring, lying or standing, and went off.
    const Rows now = board.Now();
    // Either outcome is right: a lying spring hurts the ground on both sides, a standing one the
    // ground below.
    EXPECT_TRUE(now == (Rows{". . x x x #8 . #8", "O O x x x #9 #9 #9"}) ||
                now == (Rows{". . x x x #9 . #9", "O O x x x #9 #8 #9"}))
        << now[0] << '\n'
        << now[1];
    EXPECT_EQ(board.Engine().roomObjects.RoomObjectsCollected(), 1);
}

// When each hit on the ground is seen, in seconds after the first.
class HitTimes : public plain_board::PlainVisualizer {
public:
    // Only a reference is kept, so the vector has to outlive the session that owns the visualizer.
    explicit HitTimes(std::vector<double>& seen) : times(seen) {}
    void AnimateDamageForElement(M3Element& element, int livesBefore, Position from, platform::Vector2 place,
                                 platform::Vector2 impulse) override {
        if (element.kind == M3ElementKind::Ground) {
            // The first hit sets the zero point, so times[0] is 0 and times[1] is the gap between
            // the first two hits.
            if (times.empty()) first = platform::Clock::Now();
            times.push_back(platform::Clock::Now() - first);
        }
        PlainVisualizer::AnimateDamageForElement(element, livesBefore, from, place, impulse);
    }

private:
    std::vector<double>& times;
    double first = 0;
};

TEST(Lightning, FiresItsBombsAtTheSamePaceWhenTheMoveWins) {
    // The board holds one red marble: a goal of 1 is met by this very move, a goal of 5 is not.
    for (const int redsWanted : {1, 5}) {
        const M3TierModel tier = TestBoard::Tier({"L E x x x #9 #9 R"}, [redsWanted](M3TierModel& changed) {
            RedLightnings(changed);
            changed.Marble1Color = M3Color::Marble3;
            changed.Marble1Goal = redsWanted;
        });
        std::vector<double> times;
        // A bare session is opened here because TestBoard has no way to take a visualizer of the
        // test's own.
        boardlab::LabSession session({}, std::make_unique<HitTimes>(times));
        session.Open(TestBoard::Level(tier));
        session.Tap({0, 0});
        session.Settle();
        EXPECT_EQ(session.Host().IsWon(), redsWanted == 1);
        // The red marble at column 7 becomes a bomb and hurts the ground one and two cells away.
        // That makes two hits, one area delay apart, whether the level is won or not.
        ASSERT_EQ(times.size(), 2U);
        EXPECT_NEAR(times[1], Damage::evoBombAreaDamageDelay, 0.02);
    }
}

}  // namespace
}  // namespace engine
