/*
 * Several moves are played on one board to see what pieces do by themselves between them: bombs
 * count down, springs turn, boxes and shells open and close. A board is drawn in letters, and
 * where the drawing is not enough a function changes the tier before play begins. Tap plays a
 * move, and Now gives the rows as text. Pairs that are tapped mostly lie apart from the pieces
 * under test, so that a change comes from the passing move and not from a hit.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"

namespace engine {
namespace {

void PutInIce(M3ElementModel& piece, int lives) {
    piece.Blocker = M3ElementBlockerModel{{M3BlockerKind::kElement, lives}, M3ElementBlockerKind::Ice};
}

// Gives the lives of whatever holds the piece, without asking for its kind, and 0 where there is
// no piece or no holder.
int IceOn(const TestBoard& board, int row, int column) {
    const M3Element* piece = board.At(row, column);
    return piece && piece->blocker ? piece->blocker->lives : 0;
}

TEST(IceBombs, FreezeTheirNeighboursWhenTheirTimeIsOver) {
    TestBoard board({"R R x P P x G G",  //
                     "x x x x x x x x",  //
                     "B O X x x x x x"},
                    [](M3TierModel& tier) {
                        PieceOf(tier, 2, 1).Kind = M3ElementKind::IceBomb;
                        // Two moves: the bomb is still there after the first tap and goes off
                        // after the second, which leaves a plain O.
                        PieceOf(tier, 2, 1).TimerValue = 2;
                    });
    board.Tap(0, 0);
    EXPECT_EQ(board.Now()[2], "B IceBomb X x x x x x");
    board.Tap(0, 3);
    EXPECT_EQ(board.Now()[2], "B O X x x x x x");
    // Now does not show ice, so it is read here. The bomb freezes itself and the B beside it with
    // 3 lives, but not the box.
    EXPECT_EQ((std::vector{IceOn(board, 2, 0), IceOn(board, 2, 1), IceOn(board, 2, 2)}), (std::vector{3, 3, 0}));
}

TEST(IceBombs, AreOverWhenABushHasEatenThem) {
    TestBoard board({"R R x P P x G G",  //
                     "x x x x x x x x",  //
                     "x U O x B x x x"},
                    [](M3TierModel& tier) {
                        PieceOf(tier, 2, 2).Kind = M3ElementKind::IceBomb;
                        // As many moves as are played below. The bush grows into the bomb's cell
                        // before the time is over, so nothing goes off.
                        PieceOf(tier, 2, 2).TimerValue = 3;
                    });
    for (const int column : {0, 3, 6}) board.Tap(0, column);
    EXPECT_EQ(board.Now()[2], "x U U x B x x x");
}

TEST(IceBombs, KillTheVineThatHoldsThem) {
    TestBoard board({"R R x P P x B B x G G"}, [](M3TierModel& tier) {
        M3ElementModel& bomb = PieceOf(tier, 0, 6);
        bomb.Kind = M3ElementKind::IceBomb;
        bomb.TimerValue = 1;
        bomb.Blocker = M3ElementBlockerModel{{M3BlockerKind::kElement, 1}, M3ElementBlockerKind::Vine};
        // A goal for vines, so that the one which gives way can be counted.
        tier.Task2Kind = M3TaskKind::Vine;
    });
    board.Tap(0, 0);
    // The vine had 1 life, so 3 means that ice has taken its place.
    EXPECT_EQ(IceOn(board, 0, 6), 3);
    EXPECT_EQ(board.Progress(M3TaskKind::Vine), 1);
}

TEST(Springs, TurnAfterAMoveUnlessTheyJustCameFree) {
    // The match at the left breaks the ice of the first spring. It stays S after that move while
    // the other turns to I; after the second move both turn.
    TestBoard board({"R R S x S x P P"}, [](M3TierModel& tier) { PutInIce(PieceOf(tier, 0, 2), 1); });
    board.Tap(0, 0);
    EXPECT_EQ(board.Now()[0], ". . S x I x P P");
    board.Tap(0, 6);
    EXPECT_EQ(board.Now()[0], ". . I x S x . .");
}

TEST(JewelryBoxes, OpenAndCloseWithEveryMoveUnlessTheyAreHeld) {
    TestBoard board({"R R x P P x G G",  //
                     "x x x x x x x x",  //
                     "X2 x X2 x x x x x"},
                    [](M3TierModel& tier) {
                        for (const int column : {0, 2}) PieceOf(tier, 2, column).Kind = M3ElementKind::JewelryBox;
                        // The held box is out of reach of the matches, so its ice lasts and it
                        // keeps its 2 lives through both moves, while the free one goes to 1 and
                        // back.
                        PutInIce(PieceOf(tier, 2, 2), 1);
                    });
    board.Tap(0, 0);
    EXPECT_EQ(board.Now()[2], "JewelryBox x JewelryBox2 x x x x x");
    board.Tap(0, 3);
    EXPECT_EQ(board.Now()[2], "JewelryBox2 x JewelryBox2 x x x x x");
}

TEST(Shells, CloseAgainWhenAMoveSparesThem) {
    TestBoard board({"R R X2 B B x P P x G G"},
                    [](M3TierModel& tier) { PieceOf(tier, 0, 2).Kind = M3ElementKind::Shell; });
    // The match beside the shell opens it, from 2 lives to 1. The next move, at column 6, is too
    // far away and lets it close again; the third strikes it from the other side.
    board.Tap(0, 0);
    EXPECT_EQ(board.Now()[0], ". . Shell B B x P P x G G");
    board.Tap(0, 6);
    EXPECT_EQ(board.Now()[0], ". . Shell2 B B x . . x G G");
    board.Tap(0, 3);
    EXPECT_EQ(board.Now()[0], ". . Shell . . x . . x G G");
}

}  // namespace
}  // namespace engine
