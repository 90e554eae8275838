/*
 * Checks what matches, bonuses and pushes do to pieces and to the covers on cells. Change and
 * Cover put kinds and covers on the tier that the text drawing has no letter for; the X in a
 * drawing is often just a place to be replaced. Most tests then tap once or twice and read the
 * lives left, the cover left or the progress of a goal. Pairs of O behind a gap take no part in
 * the damage.
 */
#include "engine/rules/damage.h"

#include <gtest/gtest.h>

#include "board_fixture.h"

namespace engine {
namespace {

// The record already at the cell is erased, not changed, so set further fields on the one
// returned.
M3ElementModel& Change(M3TierModel& tier, int row, int column, M3ElementKind kind, int lives) {
    return NewPiece<M3ElementModel>(tier, row, column, kind, lives);
}

void Cover(M3TierModel& tier, int row, int column, M3CellBlockerKind kind, int lives = 1) {
    CellOf(tier, row, column).Blocker = {{M3BlockerKind::kCell, lives}, kind};
}

// How many lives a match beside a piece, and a line through it, leave.
TEST(Damage, HurtsEachKindInItsWay) {
    struct Case {
        M3ElementKind kind;
        int lives;
        int afterMatch;
        int afterLine;
    };
    // Granite and pinata ignore a match beside them but lose a life to a line. Boxes and trash
    // suffer from both, and the bolted box, the immortal bush and the souvenir from neither.
    // EvoBomb2 is left alone by a match but used up by a line.
    for (const Case& hit : {
             Case{M3ElementKind::Box, 3, 2, 2},
             Case{M3ElementKind::Granite, 3, 3, 2},
             Case{M3ElementKind::Pinata, 3, 3, 2},
             Case{M3ElementKind::Trash, 3, 2, 2},
             Case{M3ElementKind::BoxWithBolts, 1, 1, 1},
             Case{M3ElementKind::ImmortalBush, 1, 1, 1},
             Case{M3ElementKind::Souvenir, 1, 1, 1},
             Case{M3ElementKind::EvoBomb2, 1, 1, 0},
         }) {
        const auto livesAfter = [&](const char* row) {
            TestBoard board({row}, [&](M3TierModel& tier) { Change(tier, 0, 2, hit.kind, hit.lives); });
            // Held from before the tap, so that the lives read are those of this very piece, even
            // when it has left its cell.
            const M3Element& piece = *board.At(0, 2);
            board.Tap(0, 0);
            return piece.lives;
        };
        EXPECT_EQ(livesAfter("R R X x O O"), hit.afterMatch) << NameOf(hit.kind);
        EXPECT_EQ(livesAfter("S x X x O O"), hit.afterLine) << NameOf(hit.kind);
    }
}

TEST(Damage, OfALineStopsAtTrash) {
    // The line breaks the box at column 1, takes one life from the trash at column 2 and ends
    // there, so the box behind keeps its 9.
    TestBoard board({"S X X9 X9 x O O"}, [](M3TierModel& tier) { Change(tier, 0, 2, M3ElementKind::Trash, 2); });
    board.Tap(0, 0);
    EXPECT_EQ(board.At(0, 2)->lives, 1);
    EXPECT_EQ(board.At(0, 3)->lives, 9);
}

TEST(Damage, ReachesANeighbourOnceAndNotThroughWalls) {
    for (const int walls : {0, 1, 2}) {
        // The box at (1,1) touches two marbles of the group, one above and one to the left, yet
        // loses one life, not two. The first wall shuts off the marble above, the second the one
        // on the left, and only with both does the box keep 3.
        TestBoard board({"R R", "R X3", "x x", "O O"}, [&](M3TierModel& tier) {
            for (int i = 0; i < walls; ++i) {
                M3WallModel& wall = (i == 0 ? tier.HorizontalWalls : tier.VerticalWalls).emplace_back();
                wall.Row = wall.Column = 1;
                wall.IsHorizontal = i == 0;
            }
        });
        board.Tap(0, 0);
        EXPECT_EQ(board.At(1, 1)->lives, walls == 2 ? 3 : 2);
    }
}

TEST(Damage, ClearsTheSnowUnderAMatch) {
    TestBoard match({"R R B x O O"}, [](M3TierModel& tier) {
        // The snow has 1, 2 and 3 lives from left to right. The match clears the first, leaves 1
        // on the second and doesn't touch the third, which lies under the B.
        for (int column = 0; column < 3; ++column) Cover(tier, 0, column, M3CellBlockerKind::Snow, column + 1);
    });
    match.Tap(0, 0);
    EXPECT_EQ(match.Progress(M3TaskKind::Snow), 1);
    EXPECT_EQ(match.CoverOn(0, 1), 1);
    EXPECT_EQ(match.CoverOn(0, 2), 3);
}

TEST(Damage, ClearsSnowInHolesByBombs) {
    // The snow lies on an empty cell two away from the bomb, so the damage has to reach the cell
    // without a piece on it.
    TestBoard bomb({"E . . x O O"}, [](M3TierModel& tier) { Cover(tier, 0, 2, M3CellBlockerKind::Snow); });
    bomb.Tap(0, 0);
    EXPECT_EQ(bomb.Progress(M3TaskKind::Snow), 1);
}

TEST(Damage, SpreadsHoneyFromOneMarbleToTheGroup) {
    TestBoard board({"R R R B x O O"}, [](M3TierModel& tier) { Cover(tier, 0, 0, M3CellBlockerKind::Honey); });
    // The tapped marble has no honey itself. One covered marble in the group is enough to cover
    // all three, while the B next to them stays bare.
    board.Tap(0, 2);
    for (int column = 0; column < 4; ++column) EXPECT_EQ(board.CoverOn(0, column), column < 3 ? 1 : 0) << column;
    EXPECT_EQ(board.Progress(M3TaskKind::Honey), 3);
}

TEST(Damage, CarriesHoneyAlongWithABonus) {
    struct Case {
        const char* row;
        std::vector<int> covered;
    };
    // Honey goes where the bonus strikes: along the whole line, also beyond the gap, and two cells
    // far for the bomb, so G stays bare. The kite leaves it on its neighbour but doesn't take it
    // to the box it flies to.
    for (const Case& bonus :
         {Case{"S B P x x x O", {0, 1, 2, 6}}, Case{"K B x x X9 x O", {0, 1}}, Case{"E B P G x x O", {0, 1, 2}}}) {
        TestBoard board({bonus.row}, [](M3TierModel& tier) { Cover(tier, 0, 0, M3CellBlockerKind::Honey); });
        board.Tap(0, 0);
        std::vector<int> covered;
        for (int column = 0; column < 7; ++column)
            if (board.CoverOn(0, column) > 0) covered.push_back(column);
        EXPECT_EQ(covered, bonus.covered) << bonus.row;
    }
}

TEST(Damage, OfOneColourHurtsWhatAsksForIt) {
    // Marble4 is the colour drawn as B, so the red match beside the ground changes nothing and the
    // blue one takes a life, 3 to 2.
    TestBoard board({"R R #3 B B x O O"},
                    [](M3TierModel& tier) { PieceOf(tier, 0, 2).DestroyColor = M3Color::Marble4; });
    board.Tap(0, 0);
    EXPECT_EQ(board.At(0, 2)->lives, 3);
    board.Tap(0, 3);
    EXPECT_EQ(board.At(0, 2)->lives, 2);
}

TEST(Jars, AskForTheColourThatLitThem) {
    TestBoard board({"x x R x x x x x",  //
                     "x x R x x x x x",  //
                     "R R X G G x O O"},
                    [](M3TierModel& tier) { Change(tier, 2, 2, M3ElementKind::Jar, 2); });
    // Red takes the first of the jar's two lives and so fixes its colour. The green pair then does
    // nothing, and the red pair above takes the last life.
    board.Tap(2, 0);
    board.Tap(2, 3);
    EXPECT_EQ(board.Now()[2], ". . Jar . . x O O");
    board.Tap(0, 2);
    EXPECT_EQ(board.Now()[2], ". . . . . x O O");
}

TEST(Topazes, ComeFreeWithTheirLastCover) {
    TestBoard board({"R R B B x O O"}, [](M3TierModel& tier) {
        M3TopazModel plate;
        // The plate spans columns 0 to 3 but only columns 1 and 2 are covered. The red match
        // clears one and the blue match the other, and the topaz counts only after both.
        plate.Width = 4;
        plate.Height = 1;
        CellOf(tier, 0, 0).Topaz = plate;
        Cover(tier, 0, 1, M3CellBlockerKind::Slime);
        Cover(tier, 0, 2, M3CellBlockerKind::Slime);
    });
    board.Tap(0, 0);
    EXPECT_EQ(board.Progress(M3TaskKind::Topaz), 0);
    board.Tap(0, 2);
    EXPECT_EQ(board.Progress(M3TaskKind::Topaz), 1);
}

TEST(Wallpaper, CoversAsManyCellsAsThereAre) {
    TestBoard board({"R R X B", "O O x P"},
                    [](M3TierModel& tier) { Change(tier, 0, 2, M3ElementKind::RollWallpaper, 1); });
    // The goal first reckons with nine cells. Once the roll is opened it is lowered to the seven
    // that this board has.
    EXPECT_EQ(board.Target(M3TaskKind::Snow), 9);
    board.Tap(0, 0);
    EXPECT_EQ(board.Target(M3TaskKind::Snow), 7);
    EXPECT_TRUE(board.CoverOn(1, 3));
}

TEST(Damage, LeavesAMovingPieceHeldUntilItHasArrived) {
    TestBoard board({"R B"});
    M3Element& moving = *board.At(0, 1);
    moving.flowDelay = moving.selectionAvailableDelay = 5;
    // A push sets delays of its own, but it must not shorten the longer ones the piece already
    // has, or the piece could move or be chosen too early.
    board.Engine().damage.PushElementByDamage({0, 0}, M3ElementKind::Kite, moving, 1, 1);
    EXPECT_GE(moving.flowDelay, 5);
    EXPECT_GE(moving.selectionAvailableDelay, 5);
}

}  // namespace
}  // namespace engine
