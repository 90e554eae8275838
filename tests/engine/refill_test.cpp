/*
 * Taps a pair on a small board to start a turn, then reads what has come into the empty column or
 * how the turn ended. Column builds the level for the tests of spawner programmes. The last two
 * tests build boards whose portals keep pieces moving, and check that the turn or the level comes
 * to an end all the same.
 */
#include <gmock/gmock.h>

#include "board_fixture.h"
#include "platform/clock.h"

namespace engine {
namespace {

// A column of nine empty cells under a spawner, and a pair to tap.
M3TierModel Column(M3SpawnKind kind, M3SpawnKind inIce, int count, int rate) {
    // The pair stands in column 2, apart from the spawner in column 0, so the tap starts the turn
    // without touching the column that is to be filled.
    return TestBoard::Tier({". x Y", ". x Y", ".", ".", ".", ".", ".", ".", "."}, [&](M3TierModel& tier) {
        CellOf(tier, 0, 0).HasSpawner = true;
        // Level 2 goes with the Spawner2 fields set below.
        CellOf(tier, 0, 0).SpawnerLevel = 2;
        tier.Spawner2Kind = kind;
        tier.Spawner2IceKind = inIce;
        tier.Spawner2Count = count;
        tier.Spawner2Rate = rate;
    });
}

TEST(Refill, MixesInThePiecesOfAProgramme) {
    TestBoard board(TestBoard::Level(Column(M3SpawnKind::Box2, M3SpawnKind::None, 2, 2)));
    board.Tap(0, 2);
    std::string fromBelow;
    // The lowest cell gets the first piece, so reading upwards gives the order of arrival. Rate 2
    // means two ordinary pieces before each box, and count 2 ends the boxes after the second: mmX,
    // mmX, then mmm.
    for (int row = 8; row >= 0; --row) fromBelow += board.At(row, 0)->kind == M3ElementKind::Box ? 'X' : 'm';
    EXPECT_EQ(fromBelow, "mmXmmXmmm");
    EXPECT_EQ(board.At(6, 0)->lives, 2);
}

TEST(Refill, PutsPiecesIntoIce) {
    struct Case {
        M3SpawnKind inIce;
        M3ElementKind kind;
        int lives;
        int ice;
    };
    // Rate 0 brings the programme's piece at once, so it lies at the bottom, in row 8. Ice2 wraps
    // a piece in ice of two lives; with Empty inside, the ice is the piece itself, an IceCube with
    // two lives and no blocker.
    for (const Case& spawn : {Case{M3SpawnKind::Marble5, M3ElementKind::Marble, 1, 2},
                              Case{M3SpawnKind::EvoBomb3, M3ElementKind::EvoBomb3, 1, 2},
                              Case{M3SpawnKind::Empty, M3ElementKind::IceCube, 2, 0}}) {
        TestBoard board(TestBoard::Level(Column(M3SpawnKind::Ice2, spawn.inIce, 1, 0)));
        board.Tap(0, 2);
        const M3Element& first = *board.At(8, 0);
        EXPECT_EQ(first.kind, spawn.kind);
        EXPECT_EQ(first.lives, spawn.lives);
        EXPECT_EQ(first.blocker ? first.blocker->lives : 0, spawn.ice);
    }
}

TEST(Refill, KnowsProgrammesWhosePiecesAreNoMore) {
    TestBoard board(TestBoard::Level(Column(M3SpawnKind::GlassSouvenir2, M3SpawnKind::None, 3, 0)));
    EXPECT_FALSE(board.HasGoal(M3TaskKind::Souvenir));
    board.Tap(0, 2);
    for (int row = 0; row < 9; ++row) EXPECT_EQ(board.At(row, 0)->kind, M3ElementKind::Marble);
}

TEST(Refill, GivesUpOnABoardThatNeverSettles) {
    TestBoard board({"R x Y x O", ". x Y x O"}, [](M3TierModel& tier) {
        M3PortalModel& portal = tier.Portals.emplace_back();  // back to the top of its own column
        portal.Row = 1;
        portal.EnterDirection = portal.ExitDirection = M3Direction::Down;
    });
    const double before = platform::Clock::Now();
    board.Tap(0, 2);
    EXPECT_EQ(board.State(), "PlayerTurn");
    EXPECT_LT(platform::Clock::Now(), before + 5);
    // The endless fall has to be cut off by the engine, which notes it as an error and still hands
    // the turn back to the player.
    EXPECT_THAT(board.Session().Show()["errors"], testing::Contains("Max Drop Cycle Error"));
}

// The last pieces go round for ever, through a portal and aside.
TEST(Refill, EndsAWonLevelWhosePiecesNeverRest) {
    TestBoard board({"x x x x O",  //
                     "x x x x O",  //
                     "x x x P x",  //
                     "x x x P x",  //
                     "Y x x x x",  //
                     "Y x x x x",  //
                     "Y Y Y Y x",  //
                     "x x Y B x"},
                    [](M3TierModel& tier) {
                        M3PortalModel& portal = tier.Portals.emplace_back();
                        portal.Row = 7;
                        portal.Column = 3;
                        portal.TargetColumn = 4;
                        portal.EnterDirection = portal.ExitDirection = M3Direction::Down;
                        tier.Marble1Color = M3Color::Marble7;
                        // The tapped group has seven connected Y, more than the five asked for, so
                        // a single move is enough to win.
                        tier.Marble1Goal = 5;
                    },
                    {.slide = true});
    board.Tap(4, 0);
    EXPECT_EQ(board.MovesMade(), 1);
    EXPECT_TRUE(board.IsWon());
}

}  // namespace
}  // namespace engine
