/*
 * Taps marbles beside a special piece and checks where the things it sends out land and what they
 * count for. The rows are drawn as text, and the lambda then changes the kind of a drawn X before
 * play. A number after X gives its lives, so X2 outlasts the single hit.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"

// Pieces that send something to another cell when they are hit.
namespace engine {
namespace {

TEST(KeysBunches, TurnAMarbleIntoASouvenir) {
    for (const bool hasRoom : {true, false}) {
        TestBoard board({"R R X2 B x O O"}, [&](M3TierModel& tier) {
            PieceOf(tier, 0, 2).Kind = M3ElementKind::KeysBunch;
            // With room the ignored columns are 4 to 6, which leaves B in column 3 for the key;
            // without room they are 0 to 6, so no cell is left.
            for (int column = hasRoom ? 4 : 0; column < 7; ++column)
                tier.KeysBunchSpawnIgnores.emplace_back().Column = column;
        });
        board.Tap(0, 0);
        EXPECT_EQ(board.Now()[0], hasRoom ? ". . KeysBunch Souvenir x O O" : ". . KeysBunch B x O O");
        EXPECT_EQ(board.Progress(M3TaskKind::Souvenir), hasRoom ? 0 : 1) << "a key without a place counts at once";
    }
}

TEST(KeysBunches, LeaveTheBonusOfTheMatchItsPlace) {
    TestBoard board({"R R R R R X2 x O O"}, [](M3TierModel& tier) {
        PieceOf(tier, 0, 5).Kind = M3ElementKind::KeysBunch;
        // Still open are 4, where the five marbles make K, 5 with the bunch itself and 6 with x,
        // so the key finds no place.
        for (const int column : {0, 1, 2, 3, 7, 8}) tier.KeysBunchSpawnIgnores.emplace_back().Column = column;
    });
    board.Tap(0, 4);
    EXPECT_EQ(board.Now()[0], ". . . . K KeysBunch x O O");
    EXPECT_EQ(board.Progress(M3TaskKind::Souvenir), 1);
}

TEST(HoneyPots, SpillHoneyOnTwoCells) {
    TestBoard board({"R R X2 B x X x O"},
                    [](M3TierModel& tier) { PieceOf(tier, 0, 2).Kind = M3ElementKind::HoneyPot; });
    board.Tap(0, 0);
    EXPECT_EQ(board.Progress(M3TaskKind::Honey), 2);
    EXPECT_EQ((std::vector{board.CoverOn(0, 3), board.CoverOn(0, 7)}), (std::vector{1, 1})) << "marbles come first";
}

TEST(Fireworks, SendTwoKites) {
    TestBoard board({"R R X2 x X9 x O O"},
                    [](M3TierModel& tier) { PieceOf(tier, 0, 2).Kind = M3ElementKind::Fireworks; });
    board.Tap(0, 0);
    // Two kites take one life each: X9 becomes X7.
    EXPECT_EQ(board.Now()[0], ". . Fireworks x X7 x O O");
}

}  // namespace
}  // namespace engine
