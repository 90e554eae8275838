/*
 * Covers cells with mist and checks how it moves, what it shields and when it goes. The mist is
 * written into the tier model before the board is built and, in the test of its drift, read back
 * from the live board after each tap.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"

namespace engine {
namespace {

// The cloud's number is stored in the place of the blocker's lives; cells with the same number
// drift together.
void CoverWithMist(M3TierModel& tier, int row, int column, int cloud) {
    CellOf(tier, row, column).DynamicBlocker =
        M3CellDynamicBlockerModel{{M3BlockerKind::CellDynamic, cloud}, M3CellDynamicBlockerKind::Mist};
}

// Gives column:cloud for each covered cell from left to right and skips the bare ones, so an empty
// result means that the row is clear.
Rows MistOver(const TestBoard& board, int row) {
    Rows words;
    for (int column = 0; column < board.Engine().board.MaxColumns(); ++column) {
        const M3CellDynamicBlocker* mist = board.Engine().board.GetCellDynamicBlockerAt({row, column});
        if (mist) words.push_back(std::to_string(column) + ":" + std::to_string(mist->lives));
    }
    return words;
}

TEST(Mist, DriftsInWholeCloudsUntilAGoalIsCompleted) {
    TestBoard board({"R R x P P x G G",  //
                     "x x x x x x x x",  //
                     "Y O B Y O x B x"},
                    [](M3TierModel& tier) {
                        for (const int column : {0, 1}) CoverWithMist(tier, 2, column, 0);
                        CoverWithMist(tier, 2, 4, 1);
                        CoverWithMist(tier, 2, 6, 2);
                        tier.Marble1Color = M3Color::Marble5;
                        tier.Marble1Goal = 2;
                        tier.Task2Kind = M3TaskKind::MarbleTwo;
                        tier.Marble2Color = M3Color::Marble8;
                        tier.Marble2Goal = 1;
                    });
    ASSERT_EQ(MistOver(board, 2), (Rows{"0:0", "1:0", "4:1", "6:2"}));
    // The reds complete no goal, so the mist drifts by a cell: cloud 0 goes from columns 0 and 1
    // to 1 and 2 and keeps its shape, cloud 1 goes from 4 to 3. Cloud 2 has gaps on both sides.
    board.Tap(0, 0);
    EXPECT_EQ(MistOver(board, 2), (Rows{"1:0", "2:0", "3:1", "6:2"})) << "the last one has nowhere to go";
    // Two P complete the first goal, and all the clouds go at once. The second goal, still open,
    // does not hold them.
    board.Tap(0, 3);
    EXPECT_EQ(MistOver(board, 2), Rows());
}

TEST(Mist, ProtectsWhatItCovers) {
    TestBoard board({"R R X3 x S x X3 x O O"}, [](M3TierModel& tier) {
        CoverWithMist(tier, 0, 2, 0);
        CoverWithMist(tier, 0, 6, 1);
    });
    // The pair pops right beside the X3 at column 2, then S is set off between the two X3. Both
    // must keep their three lives.
    board.Tap(0, 0);
    board.Tap(0, 4);
    EXPECT_EQ(board.Now()[0], ". . X3 x . x X3 x O O");
}

TEST(Mist, HidesPiecesFromBoosters) {
    // One of each, so a booster wasted on the covered piece would leave none for the tap that
    // follows.
    const boardlab::LabOptions withBoosters{.boosters = {{M3BoosterKind::Shovel, 1}, {M3BoosterKind::UFO, 1}}};
    for (const M3BoosterKind kind : {M3BoosterKind::Shovel, M3BoosterKind::UFO}) {
        TestBoard board(
            {"R B B"}, [](M3TierModel& tier) { CoverWithMist(tier, 0, 0, 0); }, withBoosters);
        board.Session().UseBooster(kind, {0, 0});
        EXPECT_EQ(std::ranges::count(board.Session().Host().record.calls, "OnBoosterUsed"), 0) << NameOf(kind);
        board.Tap(0, 1);  // the booster waits for a piece that it can reach
        EXPECT_EQ(std::ranges::count(board.Session().Host().record.calls, "OnBoosterUsed"), 1) << NameOf(kind);
    }
}

}  // namespace
}  // namespace engine
