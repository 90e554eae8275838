/*
 * Follows the two halves of a heart along their path: a match beside a half moves it one way point
 * towards the other, and they leave together when they meet. A marble in the way changes places
 * with the half, some obstacles are broken whatever lives they have left, and others stop it.
 * PutHeart writes the path into the tier model, and the tests read the places of Heart and
 * HeartPair from the drawn row.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"

namespace engine {
namespace {

// Its path runs along a row, from the first column to the last.
void PutHeart(M3TierModel& tier, int row, int first, int last) {
    NewPiece<M3HeartsElementModel>(tier, row, last, M3ElementKind::HeartPair);  // makes room for the second half
    // The tier keeps just the first half and the path; HeartPair shows up at the path's end once
    // the board is built. NewPiece serves to clear that cell, and dropping its piece leaves the
    // cell empty. This relies on the new piece being the last of Elements.
    tier.Elements.pop_back();
    auto& heart = NewPiece<M3HeartsElementModel>(tier, row, first, M3ElementKind::Heart);
    for (int column = first; column <= last; ++column) heart.Lines.push_back({row, column});
}

TEST(Hearts, WalkOneWayPointAHitAndJoin) {
    TestBoard board({"x x x B O x G G",  //
                     "X B . R R x P P"},
                    [](M3TierModel& tier) { PutHeart(tier, 1, 0, 2); });
    // The match touches the second half, which goes from column 2 to 1 and sends B back to 2. B
    // and O fall from the top row into 3 and 4. The new pair of B lies beside the half again, so
    // the next tap moves it on to column 0, where the halves meet.
    board.Tap(1, 3);
    EXPECT_EQ(board.Now()[1], "Heart HeartPair B B O x P P");
    board.Tap(1, 2);
    EXPECT_EQ(board.Now()[1], ". . . . O x P P");
    EXPECT_EQ(board.Progress(M3TaskKind::Hearts), 1);
}

TEST(Hearts, MoveTheHalfThatWasHit) {
    TestBoard board({"R R X B . x G G"}, [](M3TierModel& tier) { PutHeart(tier, 0, 2, 4); });
    board.Tap(0, 0);
    EXPECT_EQ(board.Now()[0], ". . B Heart HeartPair x G G");
}

TEST(Hearts, CountTheGroundThatTheyBreak) {
    TestBoard board({"X P #3 . R R x G G"}, [](M3TierModel& tier) {
        PutHeart(tier, 0, 0, 3);
        tier.Task2Kind = M3TaskKind::Ground;
        tier.Marble2Goal = 1;
    });
    // The half in column 3 steps onto the ground in column 2, which loses its 3 lives in one go
    // and counts once.
    board.Tap(0, 4);
    EXPECT_EQ(board.Progress(M3TaskKind::Ground), 1);
}

TEST(Hearts, EmptyAPoolThatReachesIntoTheirWay) {
    TestBoard board(
        {"X P X . R R x G G",  //
         "x x X x x x x x x"},
        [](M3TierModel& tier) {
            // The piece stands below the path, and just its upper square, the filler, lies on it.
            // The half still gets to column 2, although the piece has 3 lives.
            NewPiece<M3BonusMatchAroundModel>(tier, 1, 2, M3ElementKind::BonusMatchAround, 3).Fillers = {Position::Up};
            NewPiece<M3ElementModel>(tier, 0, 2, M3ElementKind::BonusMatchAroundFiller);
            PutHeart(tier, 0, 0, 3);
        });
    board.Tap(0, 4);
    EXPECT_EQ(board.Now()[0], "Heart P HeartPair . . . x G G");
}

// The second half is hit and finds a piece on its way to the first.
TEST(Hearts, BreakWhatTheyCanAndStopAtTheRest) {
    struct Case {
        M3ElementKind kind;
        int lives;
        const char* after;
    };
    // The first three give way at once, even with 2 to 4 lives, and the half ends in column 2. The
    // last three hold with a single life, and it stays in column 3.
    for (const Case& obstacle : {
             Case{M3ElementKind::Box, 3, "Heart P HeartPair . . . x G G"},
             Case{M3ElementKind::Ground, 4, "Heart P HeartPair . . . x G G"},
             Case{M3ElementKind::JewelryBox, 2, "Heart P HeartPair . . . x G G"},
             Case{M3ElementKind::Granite, 1, "Heart P Granite HeartPair . . x G G"},
             Case{M3ElementKind::Mold, 1, "Heart P Mold HeartPair . . x G G"},
             Case{M3ElementKind::Rocket, 1, "Heart P Rocket HeartPair . . x G G"},
         }) {
        TestBoard board({"X P X . R R x G G"}, [&](M3TierModel& tier) {
            if (obstacle.kind == M3ElementKind::Mold)
                NewPiece<M3MoldElementModel>(tier, 0, 2, obstacle.kind);
            else if (obstacle.kind == M3ElementKind::Rocket)
                NewPiece<M3RocketElementModel>(tier, 0, 2, obstacle.kind);
            else
                NewPiece<M3ElementModel>(tier, 0, 2, obstacle.kind, obstacle.lives);
            PutHeart(tier, 0, 0, 3);
        });
        board.Tap(0, 4);
        std::string now = board.Now()[0];
        // Granite is drawn as the letter N, while the other obstacles that stay appear by name.
        // Writing it out lets the table use names throughout.
        if (const auto letter = now.find(" N "); letter != std::string::npos) now.replace(letter, 3, " Granite ");
        EXPECT_EQ(now, obstacle.after) << NameOf(obstacle.kind);
    }
}

}  // namespace
}  // namespace engine
