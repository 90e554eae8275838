/*
 * Uses boosters on small boards and checks what they strike, when they are heard and whether they
 * are charged. A booster is chosen and aimed through the session, and the host's record of calls
 * then tells whether it counted as used. Some tests follow up with a plain tap, since a booster
 * that found no target stays chosen and takes the next piece tapped. The moves left tell a booster
 * from a match, because a booster costs none.
 */
#include "engine/rules/boosters/boosters.h"

#include <gmock/gmock.h>

#include "board_fixture.h"

namespace engine {
namespace {

using testing::Contains;
using testing::Not;

// Plenty of each, so that choosing one never ends in the shop.
const boardlab::LabOptions WithBoosters{
    .boosters = {
        {M3BoosterKind::Shovel, 9}, {M3BoosterKind::UFO, 9}, {M3BoosterKind::Tornado, 9}, {M3BoosterKind::Cross, 9}}};

std::vector<std::string>& CallsOf(TestBoard& board) { return board.Session().Host().record.calls; }

// Waits until the board is at rest, so callers can compare it at once.
void Use(TestBoard& board, M3BoosterKind kind, Position at) {
    board.Session().UseBooster(kind, at);
    board.Settle();
}

TEST(Boosters, StrikeWithoutCostingAMove) {
    struct Case {
        M3BoosterKind kind;
        Position at;
        Rows after;
    };
    // The shovel removes a box of three lives outright, and the G above drops into its place. The
    // UFO takes every marble of the colour it is aimed at, here the three R. The cross hits row 1
    // and column 1, also beyond the gap, but costs the box one life only: X3 becomes X2 and falls
    // to the bottom.
    for (const Case& strike : {Case{M3BoosterKind::Shovel, {1, 1}, {"R . B x O", "P G Y x O", "R Y R x O"}},
                               Case{M3BoosterKind::UFO, {0, 0}, {". G . x O", ". X3 B x O", "P Y Y x O"}},
                               Case{M3BoosterKind::Cross, {1, 1}, {". . . x .", "R . B x O", "R X2 R x O"}}}) {
        TestBoard board({"R G B x O", "P X3 Y x O", "R Y R x O"}, {}, WithBoosters);
        Use(board, strike.kind, strike.at);
        EXPECT_EQ(board.Now(), strike.after) << NameOf(strike.kind);
        EXPECT_EQ(board.MovesLeft(), 10);
        EXPECT_THAT(CallsOf(board), Contains("OnBoosterUsed"));
        EXPECT_EQ(std::ranges::count(CallsOf(board), "OnBoosterSelectStateChanged"), 2) << "chosen and let go";
    }
}

TEST(Boosters, AreHeardWhenTheHammerComesDown) {
    constexpr double SoundBeforeTheBlow = 0.13;
    TestBoard board({"R X3 B x O", "R B B x O"}, {}, WithBoosters);
    double heardAfter = 0;
    board.Session().Host().onlookers.onSound = [&](std::string_view clip, const BoardSound& how) {
        // Keeps the delay the sound was asked for with, not the time of the call, so it can be
        // compared with the delay of the blow.
        if (clip == "Booster hammer used") heardAfter = how.delay;
    };
    Use(board, M3BoosterKind::Shovel, {0, 1});
    const double blow = board.Engine().visualizer.GetShovelDelay(M3DamageType::ShovelHit);
    EXPECT_NEAR(heardAfter, blow - SoundBeforeTheBlow, 1e-9);
}

TEST(Boosters, AreChargedOnlyForWhatTheyDo) {
    TestBoard board({"R x B x E"}, {}, WithBoosters);  // no shuffle can bring two of one colour together
    Use(board, M3BoosterKind::Tornado, {0, 0});
    EXPECT_THAT(CallsOf(board), Not(Contains("OnBoosterUsed")));
    // The bomb still goes off and costs the usual move, 10 to 9, so the shuffle that could not be
    // done has neither blocked the board nor cost a move.
    board.Tap(0, 4);
    EXPECT_EQ(board.MovesLeft(), 9);
}

TEST(Boosters, WaitForAPieceTheyCanHit) {
    TestBoard board({"R X3 B", "R B B"}, {}, WithBoosters);
    // A box is no target for the UFO, so it stays chosen instead of being spent.
    Use(board, M3BoosterKind::UFO, {0, 1});
    board.Engine().boosters.BoosterButtonClicked(M3BoosterKind::Shovel);  // only lets go of the vacuum, which waits
    // With nothing chosen any more this is a plain match of two R, which costs a move and takes
    // one life from the box beside it.
    board.Tap(0, 0);
    EXPECT_EQ(board.Now(), (Rows{". X2 B", ". B B"}));
    EXPECT_THAT(CallsOf(board), Not(Contains("OnBoosterUsed")));
    Use(board, M3BoosterKind::UFO, {0, 1});
    board.Tap(0, 2);
    EXPECT_EQ(board.Now(), (Rows{". . .", ". X ."}));
    // The second tap aimed the waiting UFO at the B marbles and was free. Had it been a match, 8
    // moves would be left.
    EXPECT_EQ(board.MovesLeft(), 9);
}

TEST(Boosters, CrossFindsItsCellUnderTheLineRule) {
    boardlab::LabOptions options = WithBoosters;
    options.rule = MatchStrategyType::Line;
    TestBoard board({"R R R x O O", "P X3 B x O O", "R B R x O O"}, {}, options);
    Use(board, M3BoosterKind::Cross, {2, 0});
    // Row 2 and column 0 are cleared. The R now at the foot of column 0 comes from column 1: it
    // dropped onto the box and slid off to the left.
    EXPECT_EQ(board.Now(), (Rows{". . . x . .", ". . R x O O", "R X3 B x O O"}));
}

TEST(Boosters, AreSoldWhenNoneIsLeft) {
    // Built without options, so there is no booster in stock, and the tap after the popup must
    // still make a normal match.
    TestBoard board({"R R"});
    board.Engine().boosters.BoosterButtonClicked(M3BoosterKind::Shovel);
    EXPECT_THAT(CallsOf(board), Contains("ShowBoosterShopPopupCards"));
    board.Tap(0, 0);
    EXPECT_EQ(board.Now(), (Rows{". ."}));
}

TEST(Boosters, LeaveThePromisedBonusesAfterAShuffle) {
    TestBoard board({"R R R R", "R R R R", "R R R B"}, {}, WithBoosters);
    Use(board, M3BoosterKind::Tornado, {0, 0});
    ASSERT_THAT(CallsOf(board), Contains("OnBoosterUsed"));
    // The only B may have been shuffled into the corner. Wherever it lies, the eleven R still form
    // one group, so tapping the neighbour instead matches them all.
    board.Tap(0, board.Word(board.At(0, 0)) == "R" ? 0 : 1);
    const auto lightnings = board.Engine().board.GetAllElementsOfKind(M3ElementKind::Lightning);
    ASSERT_EQ(lightnings.size(), 1U);
    EXPECT_EQ(lightnings.front()->color, M3Color::Marble3);
}

}  // namespace
}  // namespace engine
