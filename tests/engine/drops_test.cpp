/*
 * Checks where pieces fall, how long they take and what happens on the way: portals, sliding,
 * turned gravity and exits. A tap on a pair away from the columns under test starts the fall,
 * because holes drawn on a new board are not filled before a move. Tests of positions compare the
 * board as text once it is at rest, those of timing read the landing times the session shows, and
 * one stops the clock in the middle of a fall.
 */
#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/rules/boosters/boosters.h"

namespace engine {
namespace {

// On most of these boards the last column holds a pair to tap, which sets everything else in motion.

TEST(Drops, PassThroughPortals) {
    for (const bool hasWall : {false, true}) {
        TestBoard board({"R x . x Y",  //
                         "G x . x Y",  //
                         "x x x x O"},
                        [&](M3TierModel& tier) {
                            M3PortalModel& portal = tier.Portals.emplace_back();
                            // The portal leads from the foot of column 0 to the top of column 2,
                            // as the fields left alone stay 0. G goes through first and ends at
                            // the bottom, R follows.
                            portal.Row = 1;
                            portal.TargetColumn = 2;
                            portal.EnterDirection = portal.ExitDirection = M3Direction::Down;
                            if (!hasWall) return;
                            // A wall of row 2 lies under the cell (1,0), right where the portal is
                            // entered, and so closes it.
                            M3WallModel& wall = tier.HorizontalWalls.emplace_back();
                            wall.Row = 2;
                            wall.IsHorizontal = true;
                        });
        board.Tap(0, 4);
        EXPECT_EQ(board.Now(), hasWall ? (Rows{"R x . x .", "G x . x .", "x x x x O"})
                                       : (Rows{". x R x .", ". x G x .", "x x x x O"}));
    }
}

TEST(Drops, SlideOnlyWhereNothingFalls) {
    struct Case {
        Rows before;
        Rows after;
    };
    // In the last case G falls straight to the bottom of column 0. Only then, with nothing left
    // above the hole at (1,0), does R slide into it from the side.
    for (const Case& slide : {
             Case{{"x R x Y", ". B x Y"}, {"x . x .", "R B x ."}},
             Case{{"x X x Y", ". B x Y"}, {"x X x .", ". B x ."}},  // boxes never slide
             Case{{"G R x Y", ". B x Y", ". P x O"}, {". . x .", "R B x .", "G P x O"}},
         }) {
        TestBoard board(slide.before, {}, {.slide = true});
        board.Tap(0, 3);
        EXPECT_EQ(board.Now(), slide.after);
    }
    // The first board again without the slide option: R stays where it is.
    TestBoard straight({"x R x Y", ". B x Y"});
    straight.Tap(0, 3);
    EXPECT_EQ(straight.Now(), (Rows{"x R x .", ". B x ."}));
}

TEST(Drops, GrowFasterAsTheyGoOn) {
    TestBoard board({"R x Y", ". x Y", ". x O", ". x B"});
    board.Tap(0, 2);
    double landing = 0;
    const nlohmann::ordered_json state = board.Session().Show();
    for (const auto& piece : state["pieces"])
        if (piece["c"] == 0) landing = piece["lands"];
    // R falls three cells, and each step takes 0.88 of the time of the one before: 0.144, about
    // 0.127 and about 0.112. With the fixed 0.1 and 0.09 that makes about 0.572 seconds.
    EXPECT_NEAR(landing, 0.1 + 0.09 + 0.144 * (1 + 0.88 + 0.88 * 0.88), 1e-9);
}

// Marbles hop before they fall, bonuses don't.
TEST(Drops, AreFollowedByTheNextPieceAtOneDistance) {
    TestBoard board({"R K S", "B B B"}, FillFromAbove);
    board.Tap(1, 0);
    // One map for each row, from column to landing time. The piece in the upper row must land 0.09
    // seconds after the one below it, whether that is a marble, a kite or a spring.
    std::map<int, double> landings[2];
    const nlohmann::ordered_json state = board.Session().Show();
    for (const auto& piece : state["pieces"]) landings[piece["r"].get<int>()][piece["c"].get<int>()] = piece["lands"];
    for (const int column : {0, 1, 2}) EXPECT_NEAR(landings[0][column] - landings[1][column], 0.09, 1e-9) << column;
}

TEST(Drops, KnockOnceAColumn) {
    TestBoard board({"R G x Y", "B P x Y", ". . x O", ". . x B"});
    int asked = 0;
    int heard = 0;
    plain_game::Onlookers& onlookers = board.Session().Host().onlookers;
    // One hook counts every request for the sound, the other what is really played: one knock for
    // each of the two columns.
    onlookers.onSoundAsked = [&](std::string_view clip, const BoardSound&) { asked += clip == "Marbles drop"; };
    onlookers.onSound = [&](std::string_view clip, const BoardSound&) { heard += clip == "Marbles drop"; };
    board.Tap(0, 3);
    board.Session().Wait(1);
    EXPECT_EQ(asked, 8);  // four pieces, two steps each
    EXPECT_EQ(heard, 2);
}

TEST(Drops, CannotBeChosenBeforeTheyHaveLanded) {
    TestBoard board({"B x G", "R x P", "R x O"});
    // The session's own tap doesn't wait for the board to settle, so a tenth of a second later B
    // is still on its way down, while O has never moved.
    board.Session().Tap({2, 0});
    board.Session().Wait(0.1);
    const Boosters& boosters = board.Engine().boosters;
    EXPECT_FALSE(boosters.CanStartNextTurnForElement(board.At(2, 0)));
    EXPECT_TRUE(boosters.CanStartNextTurnForElement(board.At(2, 2)));
}

TEST(Drops, FollowTheGravityOfTheirCells) {
    TestBoard board({". . R x Y Y"}, [](M3TierModel& tier) {
        // With gravity to the left, column 0 is the bottom: R passes two holes to reach it.
        for (int column = 0; column < 3; ++column) CellOf(tier, 0, column).Gravity = M3Direction::Left;
    });
    board.Tap(0, 4);
    EXPECT_EQ(board.Now(), (Rows{"R . . x . ."}));
}

TEST(Drops, LetSouvenirsOutAtTheExit) {
    for (const bool isHeld : {false, true}) {
        TestBoard board({"R x Y", "B x Y"}, [&](M3TierModel& tier) {
            auto& souvenir = NewPiece<M3ElementModel>(tier, 0, 0, M3ElementKind::Souvenir);
            if (isHeld) souvenir.Blocker = {{M3BlockerKind::kElement, 1}, M3ElementBlockerKind::Ice};
            // Empties the exit cell, so that the souvenir above can drop into it.
            PieceOf(tier, 1, 0).Kind = M3ElementKind::NoPlace;
            CellOf(tier, 1, 0).HasExit = true;
        });
        board.Tap(0, 2);
        EXPECT_EQ(board.Progress(M3TaskKind::Souvenir), isHeld ? 0 : 1);
        // Ice doesn't stop the fall, only the leaving: the frozen souvenir lies in the exit cell,
        // the free one is gone from it.
        EXPECT_EQ(board.At(1, 0) != nullptr, isHeld);
    }
}

TEST(Drops, LetSouvenirsOutOnceALightningHasMadeItsBonuses) {
    // The X is replaced by a souvenir above an open exit. It has to come down and be counted
    // although this move is spent on a lightning that turns R into a spring.
    TestBoard board({"L S x R x X x Y", "x x x x x . x Y"}, [](M3TierModel& tier) {
        NewPiece<M3ElementModel>(tier, 0, 5, M3ElementKind::Souvenir);
        CellOf(tier, 1, 5).HasExit = true;
    });
    board.Tap(0, 0);
    EXPECT_EQ(board.Progress(M3TaskKind::Souvenir), 1);
}

}  // namespace
}  // namespace engine
