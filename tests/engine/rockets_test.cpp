/*
 * Charges rockets with red marbles, by a tap on a pair or by a booster, and checks what their
 * flight leaves on the board and what it adds to the tasks. PutRocket sets up the rocket, and each
 * test places its targets in the line of flight. The later tests look at what has to follow a
 * flight before the next move: the matching rule must know the new board, and mist must be gone.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"

namespace engine {
namespace {

// Red ones that fly up.
M3RocketElementModel& PutRocket(M3TierModel& tier, int row, int column, int id, int marbles) {
    // The id decides whose turn it is, and marbles is how many red ones the rocket needs before it
    // flies. The reference lets a caller change the direction or add a blocker.
    auto& rocket = NewPiece<M3RocketElementModel>(tier, row, column, M3ElementKind::Rocket);
    rocket.Color = M3Color::Marble3;
    rocket.direction = M3Direction::Up;
    rocket.rocketId = id;
    rocket.rocketTaskAmount = marbles;
    return rocket;
}

TEST(Rockets, FlyByTheirNumberAndBreakWhatIsInTheirWay) {
    TestBoard board({"B N #9 x x x x x",   //
                     "X3 G #9 x x x x x",  //
                     ". . . x x x x B",    //
                     "x x x x x x x B",    //
                     "R R x R R x P P"},
                    [](M3TierModel& tier) {
                        // The ids differ from the order of the columns on purpose: the middle
                        // rocket has id 1. The first pair gives it the two marbles it needs, so it
                        // flies alone and clears N and G above it. The second pair charges id 2 on
                        // the left. Nothing is left for id 3, though it needs only one.
                        PutRocket(tier, 2, 0, 2, 2);
                        PutRocket(tier, 2, 1, 1, 2);
                        PutRocket(tier, 2, 2, 3, 1);
                        tier.Task2Kind = M3TaskKind::Rocket;
                        tier.Marble2Goal = 3;
                    });
    board.Tap(4, 0);
    EXPECT_EQ(board.Now()[1], "X3 . #9 x x x x x");
    EXPECT_EQ(board.Now()[2], "Rocket . Rocket x x x x B");
    EXPECT_EQ(board.Progress(M3TaskKind::Rocket), 1);
    board.Tap(4, 3);
    EXPECT_EQ(board.Now()[2], ". . Rocket x x x x B");
    EXPECT_EQ(board.Progress(M3TaskKind::Rocket), 2);
}

TEST(Rockets, WinWithTheLastMove) {
    TestBoard board({"B x x x x",  //
                     ". x x x x",  //
                     "R R x P P"},
                    [](M3TierModel& tier) {
                        PutRocket(tier, 1, 0, 1, 2);
                        tier.Task1Kind = M3TaskKind::Rocket;
                        // With no colour to collect, the rocket is the whole of the first task.
                        tier.Marble1Color = M3Color::None;
                        tier.Marble1Goal = 1;
                        // The move that charges the rocket is also the last one, so the flight
                        // must count before the level is given up as lost.
                        tier.TurnLimit = 1;
                    });
    ASSERT_FALSE(board.IsWon());
    board.Tap(2, 0);
    EXPECT_TRUE(board.IsWon());
}

TEST(Rockets, SetOffLightningsAndKeepBushesFromGrowing) {
    TestBoard board({"U B x x x x x",  //
                     "L x x G x G G",  //
                     ". x x x x x x",  //
                     "R R x K x U B"},
                    [](M3TierModel& tier) {
                        // The lightning gets the colour of the three G in its row, which is why
                        // they are gone below though the rocket does not pass them.
                        PieceOf(tier, 1, 0).Color = M3Color::Marble9;
                        PutRocket(tier, 2, 0, 1, 2);
                    });
    board.Tap(3, 0);
    // The B from the top has dropped through column 1 into the place of a tapped R. The B at the
    // lower right is still there beside the other bush: in a move in which the rocket breaks a
    // bush, that one does not grow.
    EXPECT_EQ(board.Now(), (Rows{". . x x x x x",  //
                                 ". x x . x . .",  //
                                 ". x x x x x x",  //
                                 ". B x K x U B"}));
}

TEST(Rockets, TakeTheIceThatHoldsThemAlong) {
    TestBoard board({"B x x x x x",  //
                     ". x x x x x",  //
                     "x x R R x P"},
                    [](M3TierModel& tier) {
                        // The ice has two lives, yet it neither keeps the rocket from being
                        // charged nor stays behind when it flies.
                        PutRocket(tier, 1, 0, 1, 2).Blocker =
                            M3ElementBlockerModel{{M3BlockerKind::kElement, 2}, M3ElementBlockerKind::Ice};
                        tier.Task2Kind = M3TaskKind::Ice;
                        tier.Marble2Goal = 1;
                    });
    board.Tap(2, 2);
    EXPECT_EQ(board.Now()[1], ". x x x x x");
    EXPECT_EQ(board.Progress(M3TaskKind::Ice), 1);
}

TEST(Rockets, TakeTheVineOfALightningAlong) {
    TestBoard board({"L x x x x x",  //
                     ". x x x x x",  //
                     "x x R R x P"},
                    [](M3TierModel& tier) {
                        PieceOf(tier, 0, 0).Blocker =
                            M3ElementBlockerModel{{M3BlockerKind::kElement, 1}, M3ElementBlockerKind::Vine};
                        PutRocket(tier, 1, 0, 1, 2);
                        tier.Task2Kind = M3TaskKind::Vine;
                    });
    board.Tap(2, 2);
    // One hit takes both the vine and the lightning it holds, and the vine still counts for its
    // task.
    EXPECT_EQ(board.Now()[0], ". x x x x x");
    EXPECT_EQ(board.Progress(M3TaskKind::Vine), 1);
}

TEST(Rockets, FlyAfterABoosterHasChargedThem) {
    boardlab::LabOptions options;
    options.boosters[M3BoosterKind::Shovel] = 1;
    TestBoard board(
        {"B x x x x x x",  //
         ". x x x x x x",  //
         "R B x P P x X2"},
        [](M3TierModel& tier) {
            PutRocket(tier, 1, 0, 1, 1);
            // Only the kind changes; the two lives from X2 stay. The box is there to show whether
            // the booster was taken for a move, and it must still have both lives at the end.
            PieceOf(tier, 2, 6).Kind = M3ElementKind::JewelryBox;
        },
        options);
    // The shovel takes a single R, which is all that this rocket needs.
    board.Session().UseBooster(M3BoosterKind::Shovel, {2, 0});
    board.Settle();
    EXPECT_EQ(board.Now(), (Rows{". x x x x x x",  //
                                 ". x x x x x x",  //
                                 ". B x P P x JewelryBox2"}))
        << "a booster is no move";
    EXPECT_EQ(board.MovesLeft(), 10);
}

TEST(Rockets, LeaveTheRuleABoardThatItKnows) {
    TestBoard board({"x x Y G x x x",  //
                     "x x P P x O O",  //
                     "x x G Y x x x",  //
                     ". x X x x x x",  //
                     "R x x x x x x"},
                    [](M3TierModel& tier) { PutRocket(tier, 3, 0, 1, 1).direction = M3Direction::Right; },
                    {.boosters = {{M3BoosterKind::Shovel, 1}}});
    board.Session().UseBooster(M3BoosterKind::Shovel, {4, 0});
    board.Settle();
    const Rows after = board.Now();
    // The rocket flies to the right and breaks the X in column 2, so the three pieces above it
    // drop by one row. The P from row 1 is now in row 2, while its partner in column 3 has stayed
    // in row 1.
    ASSERT_EQ(after[2], "x x P Y x x x") << "the rocket has made room below";
    // This cell now holds the Y. A rule that still went by the board from before the flight would
    // find the old pair here and take it.
    board.Tap(1, 2);
    EXPECT_EQ(board.Now(), after) << "the two that stood here no longer touch";
}

// The pair under the mist is the only move left.
TEST(Rockets, ClearTheMistForTheNextMove) {
    TestBoard board({"B x x x x",  //
                     ". x x x x",  //
                     "R R x O O"},
                    [](M3TierModel& tier) {
                        PutRocket(tier, 1, 0, 1, 2);
                        tier.Task2Kind = M3TaskKind::Rocket;
                        tier.Marble2Goal = 1;
                        for (const int column : {3, 4})
                            CellOf(tier, 2, column).DynamicBlocker = M3CellDynamicBlockerModel{
                                {M3BlockerKind::CellDynamic, 0}, M3CellDynamicBlockerKind::Mist};
                    },
                    {.levelKind = M3LevelKind::Puzzle});
    board.Tap(2, 0);
    ASSERT_EQ(board.Progress(M3TaskKind::Rocket), 1);
    // The search for a possible move has to come after the mist is cleared; if it came earlier, it
    // would find none and the turn would not go back to the player.
    EXPECT_EQ(board.State(), "PlayerTurn");
    board.Tap(2, 3);
    EXPECT_EQ(board.Now()[2], ". . x . .");
}

}  // namespace
}  // namespace engine
