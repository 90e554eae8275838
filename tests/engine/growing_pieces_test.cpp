/*
 * Checks how bushes and vines spread after a move: which neighbour they take, when they rest, and
 * how their growth raises the goal. A tap away from them lets them grow, while a tap that destroys
 * one makes the others of its sort rest for that move. The drawn row shows bushes directly, but a
 * vine is a blocker on a piece, so it is set and read through the two helpers.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"

namespace engine {
namespace {

bool HasVine(const TestBoard& board, int row, int column) { return IsBlockedByVine(board.At(row, column)); }

// Writes on the piece that is in the cell at this moment, so a NewPiece for the same cell has to
// come first, as in the test of the large piece below.
void HoldByVine(M3TierModel& tier, int row, int column) {
    PieceOf(tier, row, column).Blocker =
        M3ElementBlockerModel{{M3BlockerKind::kElement, 1}, M3ElementBlockerKind::Vine};
}

TEST(Bushes, EatAMarbleBeforeABonusAndAskForOneMore) {
    TestBoard board({"R R x P P",  //
                     "x x x x x",  //
                     "x B U K x"},
                    [](M3TierModel& tier) { tier.Task2Kind = M3TaskKind::Bush; });
    board.Tap(0, 0);
    EXPECT_EQ(board.Now()[2], "x U U K x");
    // The goal is given no number here: the target is the one bush that was drawn plus the one
    // that grew.
    EXPECT_EQ(board.Target(M3TaskKind::Bush), 2);
}

TEST(Bushes, RestForTheMoveThatDestroyedOne) {
    TestBoard board({"R R U x G G",  //
                     "x x x x x x",  //
                     "P P x U B x"});
    // This match breaks the bush in the top row, so the one in the bottom row leaves B alone. The
    // next tap breaks no bush, and B is taken.
    board.Tap(0, 0);
    EXPECT_EQ(board.Now(), (Rows{". . . x G G",  //
                                 "x x x x x x",  //
                                 "P P x U B x"}));
    board.Tap(0, 4);
    EXPECT_EQ(board.Now()[2], "P P x U U x");
}

TEST(Bushes, GrowOnceForEachImmortalOne) {
    TestBoard board({"R R x P P x x",  //
                     "x x x x x x x",  //
                     "B B U U G G G"},
                    [](M3TierModel& tier) {
                        PieceOf(tier, 2, 2).Kind = M3ElementKind::ImmortalBush;
                        PieceOf(tier, 2, 3).Kind = M3ElementKind::ImmortalBush;
                    });
    board.Tap(0, 0);
    // Two growths in one move: the bush in column 2 takes B on its left, the one in column 3 takes
    // G on its right.
    EXPECT_EQ(board.Now()[2], "B U ImmortalBush ImmortalBush U G G");
}

TEST(Bushes, GrowIntoAnEmptyCellUnlessSlimeCoversIt) {
    // The bush is surrounded by x, which it can't take, and the one empty cell. When slime closes
    // that cell nothing grows, while snow leaves it open.
    for (const auto& [cover, expected] :
         {std::pair{M3CellBlockerKind::None, "x U U x x"}, std::pair{M3CellBlockerKind::Snow, "x U U x x"},
          std::pair{M3CellBlockerKind::Slime, "x U . x x"}}) {
        TestBoard board({"R R x P P",  //
                         "x x x x x",  //
                         "x U . x x"},
                        [kind = cover](M3TierModel& tier) {
                            if (kind != M3CellBlockerKind::None)
                                CellOf(tier, 2, 2).Blocker = M3CellBlockerModel{{M3BlockerKind::kCell, 1}, kind};
                        });
        board.Tap(0, 0);
        EXPECT_EQ(board.Now()[2], expected) << NameOf(cover);
    }
}

TEST(Vines, TakeOneNeighbourAMoveAndRestWhenOneWasDestroyed) {
    TestBoard board({"E B x K Y P x R R x G G"}, [](M3TierModel& tier) {
        HoldByVine(tier, 0, 1);
        HoldByVine(tier, 0, 4);
        tier.Task2Kind = M3TaskKind::Vine;
    });
    // The bomb destroys the vine in column 1, so the vine in column 4 rests and column 5 stays
    // free. The later tap touches no vine, and then P in column 5 is taken before K in column 3.
    board.Tap(0, 0);
    EXPECT_FALSE(HasVine(board, 0, 1));
    EXPECT_FALSE(HasVine(board, 0, 5));
    board.Tap(0, 7);
    EXPECT_TRUE(HasVine(board, 0, 5));
    EXPECT_FALSE(HasVine(board, 0, 3)) << "a marble is taken before a bonus";
    // Two vines were drawn and one has grown. The destroyed one still belongs to the target.
    EXPECT_EQ(board.Target(M3TaskKind::Vine), 3);
}

// A hit on any square of a large piece strikes the piece itself, not the filler there.
TEST(Vines, LeaveTheFurtherSquaresOfALargePieceAndGoWithIt) {
    const auto drawn = [](bool isHeld) {
        return [isHeld](M3TierModel& tier) {
            // The offset Left, seen from column 4, and the filler piece in column 3 describe the
            // same square, so they have to be changed together.
            NewPiece<M3BonusMatchAroundModel>(tier, 0, 4, M3ElementKind::BonusMatchAround).Fillers = {Position::Left};
            NewPiece<M3ElementModel>(tier, 0, 3, M3ElementKind::BonusMatchAroundFiller);
            // Column 3 is the filler itself, for the vine that has to go with the piece; column 2
            // is the marble next to it, for the vine that must not spread there.
            HoldByVine(tier, 0, isHeld ? 3 : 2);
            tier.Task2Kind = M3TaskKind::Vine;
        };
    };
    TestBoard growing({"R R P X X x G G"}, drawn(false));
    growing.Tap(0, 6);
    EXPECT_FALSE(HasVine(growing, 0, 3));
    TestBoard broken({"R R x X X E x G G"}, drawn(true));
    broken.Tap(0, 5);
    EXPECT_EQ(broken.Progress(M3TaskKind::Vine), 1);
}

}  // namespace
}  // namespace engine
