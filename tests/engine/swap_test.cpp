/*
 * Checks the rule under which the player swaps two neighbouring pieces. Board tests draw the
 * pieces as rows of words, drag along a way of positions and compare the whole board afterwards,
 * so falling is checked together with matching. Others put their questions straight to
 * MatchProcessor, and the last one feeds pointer positions to SwapDetector without a board.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/board/match_strategy.h"
#include "engine/rules/swap/match_processor.h"
#include "engine/rules/swap/swap_detector.h"

// The bombs in these boards are there to be moved when nothing else can.
namespace engine {
namespace {

const boardlab::LabOptions SwapRule{.rule = MatchStrategyType::Swap};

TEST(Swap, LeavesABonusByTheShapeOfTheMatch) {
    struct Case {
        Rows rows;
        std::vector<Position> way;
        Rows after;
    };
    // The bonus appears in the cell that the matching piece was dragged into, or swapped into.
    // Three in a line leave nothing, four leave I, five leave L, a square of two by two leaves K,
    // and two lines of three that cross leave E. In the last case column 2 has no pieces left
    // above the bonus, so Y slides in diagonally from (0, 3) to (1, 2).
    for (const Case& swap : {
             Case{{"Y G R Y E", "R R B P P"}, {{0, 2}, {1, 2}}, {". . . Y E", "Y G B P P"}},
             Case{{"Y G R Y E", "R R B R P"}, {{0, 2}, {1, 2}}, {". . B . E", "Y G I Y P"}},
             Case{{"Y G R Y P E", "R R B R R O"}, {{0, 2}, {1, 2}}, {". . B . . E", "Y G L Y P O"}},
             Case{{"R R G", "R B R"}, {{1, 2}, {1, 1}}, {". . G", ". K B"}},
             Case{{"P G R Y", "G P R O", "R R B R"}, {{2, 3}, {2, 2}}, {". . . .", "P G Y O", "G P E B"}},
         }) {
        TestBoard board(swap.rows, {}, SwapRule);
        board.Drag(swap.way);
        EXPECT_EQ(board.Now(), swap.after);
        EXPECT_EQ(board.MovesLeft(), 9);
    }
}

TEST(Swap, GoesBackWhenNothingMatches) {
    const Rows rows{"Y G R E", "P B X Y"};
    TestBoard board(rows, {}, SwapRule);
    // Y and G change places without making a line, so they return and the move is not charged.
    board.Drag({{0, 0}, {0, 1}});
    board.Drag({{0, 2}, {1, 2}});  // a box does not move
    EXPECT_EQ(board.Now(), rows);
    EXPECT_EQ(board.MovesLeft(), 10);
}

TEST(Swap, FiresBonuses) {
    struct Case {
        Rows rows;
        std::vector<Position> way;
        Rows after;
    };
    // A way of one position is a tap: S clears its row. Swapping L with a G takes both G and L
    // itself, after which P slides diagonally from (0, 3) into (1, 2).
    for (const Case& swap : {
             Case{{"Y G P S R", "O E Y G O"}, {{0, 3}}, {". . . . .", "O E Y G O"}},
             Case{{"R G L P", "B R G R", "O Y R E"}, {{0, 2}, {1, 2}}, {"R . . .", "B R P R", "O Y R E"}},
         }) {
        TestBoard board(swap.rows, {}, SwapRule);
        board.Drag(swap.way);
        board.Settle();
        EXPECT_EQ(board.Now(), swap.after);
        EXPECT_EQ(board.MovesLeft(), 9);
    }
}

TEST(Swap, StartsOnABoardWithoutMatches) {
    TestBoard board({"R R R R", "R R R R", "R R R E"}, {}, SwapRule);
    // Eleven R on twelve cells would match however they were moved, so the opening has to change
    // colours. The score of 0 shows that this does not count as matching.
    EXPECT_TRUE(MatchProcessor(board.Engine()).FindMatches().empty());
    EXPECT_EQ(board.Score(), 0);
}

TEST(Swap, SeesWhichPiecesCouldMakeAMatch) {
    // The question is whether one swap can make (0, 0) to (0, 2) a line of R. In the fourth row
    // set, R comes up from (1, 1) into the gap at (0, 1).
    for (const auto& [rows, canMatch] : {
             std::pair(Rows{"R R B E", "P G R Y"}, true),   // a neighbour comes to the end of the pair
             std::pair(Rows{"R R B R", "P G E Y"}, true),   // the next in line does
             std::pair(Rows{"R R X R", "P G R E"}, false),  // the end does not give way
             std::pair(Rows{"R B R E", "P R G Y"}, true),   // something fills the gap
             std::pair(Rows{"R B R E", "P G Y O"}, false),
         }) {
        TestBoard board(rows, {}, SwapRule);
        EXPECT_EQ(MatchProcessor(board.Engine()).HasSwapPatternWith(*board.At(0, 0), Position::Right), canMatch)
            << rows[0];
    }
}

TEST(Swap, LeavesUnknownPiecesWhereTheyAre) {
    TestBoard board({"R B E"}, {}, SwapRule);
    board.At(0, 0)->kind = M3ElementKind::BoxWithBolts;
    EXPECT_FALSE(MatchProcessor(board.Engine()).CanSwapElement(board.At(0, 0)));
    // The bomb E can still be moved, so there is a turn although the piece at (0, 0) is fixed.
    EXPECT_TRUE(board.Engine().Rule().TryGenerateTurn(false, false));
    EXPECT_EQ(board.At(0, 0)->kind, M3ElementKind::BoxWithBolts);
}

TEST(Swap, LeavesWhatLiesUnderMistAlone) {
    const Rows rows{"Y R R E", "P R B E"};
    TestBoard board(
        rows,
        [](M3TierModel& tier) {
            for (const Position at : {Position{0, 1}, Position{0, 2}, Position{1, 1}, Position{1, 2}})
                CellOf(tier, at.Row, at.Column).DynamicBlocker = {{M3BlockerKind::CellDynamic, 0},
                                                                  M3CellDynamicBlockerKind::Mist};
        },
        SwapRule);
    board.Drag({{1, 0}, {1, 1}});
    EXPECT_EQ(board.Now(), rows);
    EXPECT_EQ(board.MovesLeft(), 10);
}

TEST(SwapDetector, WaitsUntilTheDirectionIsClear) {
    struct Case {
        platform::Vector2 way;
        SwapResult result;
        Position direction;
    };
    // Rows count downwards while y grows upwards, so 40 up gives row -1. A short way keeps the
    // detector waiting; one that is long but nearly diagonal, like 30 by 28, fails and leaves the
    // direction at zero.
    for (const Case& drag :
         {Case{{3, 3}, SwapResult::Detecting, {0, 0}}, Case{{40, 5}, SwapResult::Swapped, {0, 1}},
          Case{{-5, 40}, SwapResult::Swapped, {-1, 0}}, Case{{-40, -5}, SwapResult::Swapped, {0, -1}},
          Case{{5, -40}, SwapResult::Swapped, {1, 0}}, Case{{30, 28}, SwapResult::Failed, {0, 0}}}) {
        SwapDetector detector;
        M3Element piece;
        detector.Start({.pointerId = 1, .position = {100, 100}}, piece);
        // A second finger moves 800 to the right and must change nothing, since the drag belongs
        // to pointer 1.
        EXPECT_EQ(detector.Process({.pointerId = 2, .position = {900, 100}}, 96), SwapResult::Detecting);
        const PointerData moved{.pointerId = 1, .position = platform::Vector2{100, 100} + drag.way};
        EXPECT_EQ(detector.Process(moved, 96), drag.result) << drag.way.x << " " << drag.way.y;
        EXPECT_EQ(detector.Direction(), drag.direction);
    }
}

}  // namespace
}  // namespace engine
