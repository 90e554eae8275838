/*
 * Damages groups of joined pieces part by part and checks that a group stays on the board until
 * its last part is done, then leaves as a whole. The counting differs: a mold or a cupcake gives
 * one when it leaves, while a piece of a match-around group gives one as soon as it dies. Molds
 * are fed by matches elsewhere on the board, the other two are hit by matches beside them.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/rules/boosters/boosters.h"

namespace engine {
namespace {

constexpr M3Direction Left = M3Direction::Left;
constexpr M3Direction Right = M3Direction::Right;

TEST(Molds, LeaveTheBoardWhenTheyHaveGotWhatTheyAskFor) {
    TestBoard board({"x . . . x P P",  //
                     "x x x x . x x",  //
                     "R R x R R x R"},
                    [](M3TierModel& tier) {
                        const auto put = [&](Position at, std::vector<M3Direction> joins, int count, bool counts) {
                            auto& mold = NewPiece<M3MoldElementModel>(tier, at.Row, at.Column, M3ElementKind::Mold);
                            mold.Connections.Directions = std::move(joins);
                            mold.MoldKind = M3MoldKind::RedBird;
                            mold.Count = count;
                            mold.IsCounter = counts;  // true for one piece of each mold; all know the number
                        };
                        // A join is written on both sides: Right at (0, 1) answers Left at (0, 2),
                        // and DownRight at (0, 3) answers UpLeft at (1, 4). Columns 2 and 3 touch
                        // without a join, so they belong to different molds.
                        put({0, 1}, {Right}, 3, true);
                        put({0, 2}, {Left}, 3, false);
                        put({0, 3}, {M3Direction::DownRight}, 4, true);
                        put({1, 4}, {M3Direction::UpLeft}, 4, false);
                        tier.Task2Kind = M3TaskKind::Mold;
                        tier.Marble2Goal = 9;
                    });
    // Red marbles feed both molds at once. This pair leaves 1 of 3 and 2 of 4 to go; the next pair
    // fills both, and the four squares count as two molds.
    board.Tap(2, 0);
    EXPECT_EQ(board.Now()[0], "x Mold Mold Mold x P P");
    board.Tap(2, 3);
    EXPECT_EQ(board.Now(), (Rows{"x . . . x P P",  //
                                 "x x x x . x x",  //
                                 ". . x . . x R"}));
    EXPECT_EQ(board.Progress(M3TaskKind::Mold), 2);
}

TEST(Cupcakes, DieAsAWhole) {
    TestBoard board({"R R . . P P x G G"}, [](M3TierModel& tier) {
        for (const int column : {2, 3})
            NewPiece<M3CupcakeElementModel>(tier, 0, column, M3ElementKind::Cupcake).Connections.Directions = {
                column == 2 ? Right : Left};
        tier.Task2Kind = M3TaskKind::Cupcake;
        tier.Marble2Goal = 1;
    });
    board.Tap(0, 0);
    // The half that was hit has no lives but is still on the board, so At finds it. Nothing is
    // counted until the half in column 3 dies too.
    EXPECT_EQ(board.At(0, 2)->lives, 0);
    EXPECT_EQ(board.Progress(M3TaskKind::Cupcake), 0);
    const Boosters& boosters = board.Engine().boosters;
    EXPECT_FALSE(boosters.ElementCanBeTargetOfBooster(*board.At(0, 2), M3BoosterKind::Shovel)) << "a waste";
    EXPECT_TRUE(boosters.ElementCanBeTargetOfBooster(*board.At(0, 3), M3BoosterKind::Shovel));
    board.Tap(0, 4);
    EXPECT_EQ(board.Now()[0], ". . . . . . x G G");
    EXPECT_EQ(board.Progress(M3TaskKind::Cupcake), 1);
}

TEST(MatchAroundGroups, StayUntilAllFourPiecesAreDead) {
    TestBoard board({"R R X X G G x O O",  //
                     "B B X X P P x Y Y"},
                    [](M3TierModel& tier) {
                        for (const Position at : {Position{0, 2}, {0, 3}, {1, 2}, {1, 3}})
                            PieceOf(tier, at.Row, at.Column).Kind = M3ElementKind::MatchRound;
                    });
    board.Tap(0, 0);
    // Only (0, 2) has died. It counts at once, although it stays in sight with the rest.
    EXPECT_EQ(board.Progress(M3TaskKind::MatchRound), 1);
    board.Tap(1, 0);
    board.Tap(0, 4);
    EXPECT_EQ(board.Now(), (Rows{". . MatchRound MatchRound . . x O O",  //
                                 ". . MatchRound MatchRound P P x Y Y"}));
    // The three taps before have killed (0, 2), (1, 2) and (0, 3). This one hits (1, 3), the last,
    // and the four cells become empty together.
    board.Tap(1, 4);
    EXPECT_EQ(board.Now(), (Rows{". . . . . . x O O",  //
                                 ". . . . . . x Y Y"}));
}

}  // namespace
}  // namespace engine
