/*
 * Drags chains and taps bonuses under the line rule and checks what goes, what is left behind and
 * what is hinted. Passing LineRule to a board makes it take a way of positions, visited in order,
 * in place of a tap on a group. Boards are written as rows of short words, and Now gives the board
 * back in the same notation, with x for a gap and a dot for an emptied cell.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/highlight_data.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

const boardlab::LabOptions LineRule{.rule = MatchStrategyType::Line};

TEST(LineRule, LeavesABombByTheLengthOfTheChain) {
    // The bomb grows with the chain and appears in the cell where the chain ends: 5 leaves
    // EvoBomb2, 7 and 8 leave EvoBomb3, 9 leaves EvoBomb4.
    for (const auto& [length, kind] : {std::pair{4, M3ElementKind::None}, std::pair{5, M3ElementKind::EvoBomb2},
                                       std::pair{7, M3ElementKind::EvoBomb3}, std::pair{8, M3ElementKind::EvoBomb3},
                                       std::pair{9, M3ElementKind::EvoBomb4}}) {
        std::string row = "O O O x";
        std::vector<Position> way;
        for (int i = 0; i < length; ++i) {
            row += " R";
            // The chain begins at column 4, behind the three O and the gap, so it ends at column 3
            // + length: a chain of 5 covers columns 4 to 8.
            way.push_back({0, 4 + i});
        }
        TestBoard board({row}, {}, LineRule);
        board.Drag(way);
        const M3Element* last = board.At(0, 3 + length);
        // A chain of 4 leaves its last cell empty, so the pointer is null and must not be
        // followed.
        EXPECT_EQ(last ? last->kind : M3ElementKind::None, kind) << length;
    }
}

TEST(LineRule, ChainsWhatMayFollow) {
    struct Case {
        Rows rows;
        std::vector<Position> way;
        Rows after;
        bool hasWall = false;
    };
    for (const Case& chain : {
             // The two reds touch only at a corner, and a chain of two is enough. Once they are
             // gone the B of the top row falls into the cell below it, which gives B B at the
             // bottom. The shorter second row comes back filled up with x.
             Case{{"R B x O O O", "B R x"}, {{0, 0}, {1, 1}}, {". . x O O O", "B B x x x x"}},
             Case{{"R B x O O O", "B R x"}, {{0, 0}, {1, 1}}, {"R B x O O O", "B R x x x x"}, true},
             Case{{"R B x O O O", "B R x"}, {{0, 0}, {0, 1}}, {"R B x O O O", "B R x x x x"}},
             Case{{"R R R x O O O"}, {{0, 0}, {0, 1}, {0, 2}, {0, 1}}, {". . R x O O O"}},  // going back takes one off
         }) {
        TestBoard board(
            chain.rows,
            [&](M3TierModel& tier) {
                // Walls in both rows close the diagonal between columns 0 and 1, so the drag that
                // pops two reds in the first case changes nothing in the second.
                for (int row = 0; row < 2 && chain.hasWall; ++row) {
                    M3WallModel& wall = tier.VerticalWalls.emplace_back();
                    wall.Row = row;
                    wall.Column = 1;
                }
            },
            LineRule);
        board.Drag(chain.way);
        EXPECT_EQ(board.Now(), chain.after);
    }
}

TEST(LineRule, LetsChameleonsJoinAnyColour) {
    TestBoard board(
        {"R R B x O O O"}, [](M3TierModel& tier) { PieceOf(tier, 0, 1).Color = M3Color::Chameleon; }, LineRule);
    // Red and blue may not follow each other directly. The chameleon between them joins both, and
    // all three go.
    board.Drag({{0, 0}, {0, 1}, {0, 2}});
    EXPECT_EQ(board.Now(), (Rows{". . . x O O O"}));
}

TEST(LineRule, LeavesMarblesInIceOutOfAChain) {
    TestBoard board(
        {"R R R R x O O O"},
        [](M3TierModel& tier) {
            PieceOf(tier, 0, 2).Blocker = {{M3BlockerKind::kElement, 1}, M3ElementBlockerKind::Ice};
        },
        LineRule);
    // The chain stops before the ice at column 2. The red at column 3 is not next to column 1, so
    // it cannot be joined either.
    board.Drag({{0, 0}, {0, 1}, {0, 2}, {0, 3}});
    EXPECT_EQ(board.Now(), (Rows{". . R R x O O O"}));
}

TEST(LineRule, ForgetsABonusThatIsTappedOnlyOnce) {
    TestBoard board({"K x O O O x X2"}, {}, LineRule);
    board.Session().Tap({0, 0});
    // Too long between two taps: the first is forgotten, the next counts as a first one again, and
    // nothing fires.
    board.Session().Wait(1.1);
    board.Session().Tap({0, 0});
    board.Session().Wait(0.5);
    EXPECT_EQ(board.Now(), (Rows{"K x O O O x X2"}));
    board.Tap(0, 0);
    EXPECT_EQ(board.Now(), (Rows{". x O O O x X"}));
    // Only the shot costs a move, 10 become 9; the forgotten taps are free.
    EXPECT_EQ(board.MovesLeft(), 9);
}

TEST(LineRule, WaitsForNoSecondTapOnABoardThatHasGone) {
    TestBoard board({"K x O O O"}, {}, LineRule);
    board.Session().Tap({0, 0});
    // The first tap leaves the engine waiting for a second. Its object goes away during that wait,
    // and the test passes if the time after it runs through without touching what is gone.
    board.Engine().GetObject().Destroy();
    platform::FrameLoop::RunFor(2);
}

TEST(LineRule, CountsFiguresOfFour) {
    // The first way covers the square of columns 0 and 1, with its corners in crossing order, and
    // counts once. The second also takes four reds, but three on top and one below, and counts
    // nothing.
    for (const auto& [way, counted] : {std::pair{std::vector<Position>{{0, 0}, {1, 1}, {0, 1}, {1, 0}}, 1},
                                       std::pair{std::vector<Position>{{0, 0}, {0, 1}, {0, 2}, {1, 1}}, 0}}) {
        TestBoard board(
            {"R R R x O O O", "R R B"},
            [](M3TierModel& tier) { tier.TetrisSquare = {.Count = 2, .Color = M3Color::Random}; }, LineRule);
        board.Drag(way);
        EXPECT_EQ(board.Progress(M3TaskKind::TetrisSquare), counted);
    }
}

TEST(LineRule, HintsBombsThatCanFireTogether) {
    TestBoard board({"E x R R R x E E"}, {}, LineRule);
    ASSERT_TRUE(board.Engine().Rule().HasTurn());
    const auto hint = board.Engine().Rule().FindTurnToHighlight({});
    // The two neighbours are preferred to the lone E at column 0 and to the three reds.
    EXPECT_TRUE(hint->IsSuperBonus);
    EXPECT_EQ(hint->HighlightElements, (std::vector{board.At(0, 6), board.At(0, 7)}));
}

TEST(LineRule, HintsNoChainThatABonusCannotJoin) {
    for (const std::uint64_t seed : {1, 2, 3, 4, 5}) {
        boardlab::LabOptions options = LineRule;
        options.seed = seed;
        TestBoard board({"E x K S R x E"}, {}, options);
        ASSERT_TRUE(board.Engine().Rule().HasTurn());
        // K, S and R stand side by side, but a chain through them would name more than one
        // element. Under each of the seeds the hint must name a single one.
        EXPECT_EQ(board.Engine().Rule().FindTurnToHighlight({})->HighlightElements.size(), 1u);
    }
}

}  // namespace
}  // namespace engine
