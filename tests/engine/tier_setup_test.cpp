/*
 * Checks how a designed tier becomes a playable one: which goals it gets, what scores the stars
 * ask for, and how pieces, spawners and portals are prepared. A case usually changes the tier's
 * model through a lambda, which TestBoard applies before opening the level, and then reads the
 * goals or the session's report. Two tests need a level that they hold themselves, so they stop
 * the board's own level and drive LevelLifeCycle by hand: stop, open, then run and let the player
 * play where a move is wanted.
 */
#include "engine/turn/tier_setup.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/turn/level_life_cycle.h"

namespace engine {
namespace {

void Cover(M3TierModel& tier, int row, int column, M3CellBlockerKind kind) {
    M3CellBlockerModel& cover = CellOf(tier, row, column).Blocker.emplace();
    cover.Kind = kind;
    cover.Lives = 1;
}

// Spawners sit in row 0. The level is the number of the programme that feeds the spawner: 1 goes
// with the Spawner1 fields of the tier.
void SetSpawner(M3TierModel& tier, int column, int level) {
    CellOf(tier, 0, column).HasSpawner = true;
    CellOf(tier, 0, column).SpawnerLevel = level;
}

// One board and the goal expected from it. progress and target belong to that goal, while tiles is
// what the board reports as its tile kind, which may differ from the goal.
struct GoalCase {
    const char* what;
    Rows rows;
    TestBoard::Change change;
    M3TaskKind goal;  // none: the tier has its marble goal alone
    int progress = 0;
    int target = 0;
    M3CellBlockerKind tiles = M3CellBlockerKind::None;
};

TEST(TierSetup, FindsTheGoalsThatTheBoardImplies) {
    // Five rows of eight columns, so targets that count cells start from 40.
    const Rows wide(5, "R B P Y G O R B");
    const auto honey = [](M3TierModel& tier) {
        Cover(tier, 0, 0, M3CellBlockerKind::Honey);
        Cover(tier, 0, 1, M3CellBlockerKind::Honey);
        NewPiece<M3ElementModel>(tier, 2, 2, M3ElementKind::BoxWithBolts);
        for (int column = 0; column < 3; ++column) {
            M3ConveyorModel& belt = tier.Conveyors.emplace_back();
            belt.Row = 4;
            belt.Column = column;
            belt.Direction = M3Direction::Right;
        }
        Cover(tier, 4, 0, M3CellBlockerKind::Honey);  // which the goal leaves out
    };
    // The bunches give 2 and 3 keys, and programme 1 adds 4, which makes 9. Programme 2 is filled
    // in just the same, but no cell has a spawner of level 2, so its 4 must not be counted.
    const auto keys = [](M3TierModel& tier) {
        NewPiece<M3ElementModel>(tier, 1, 0, M3ElementKind::KeysBunch, 2);
        NewPiece<M3ElementModel>(tier, 1, 3, M3ElementKind::KeysBunch, 3);
        SetSpawner(tier, 0, 1);
        tier.Spawner1Kind = tier.Spawner2Kind = M3SpawnKind::Souvenir;
        tier.Spawner1Count = tier.Spawner2Count = 4;
        tier.Spawner1Rate = tier.Spawner2Rate = 1;
    };
    // The honey target is 40 cells less the one under the bolted box and the three with belts, 36;
    // the two covered cells off the belt count as done already. Where snow, honey and slime meet,
    // snow alone becomes a goal while slime is the tile kind. A topaz plate counts once although
    // it spans four cells, and a wallpaper roll brings a snow target of 9 before any snow lies
    // there.
    const GoalCase cases[] = {
        {"honey", wide, honey, M3TaskKind::Honey, 2, 40 - 1 - 3, M3CellBlockerKind::Honey},
        {"a honey pot", wide, [](M3TierModel& tier) { NewPiece<M3ElementModel>(tier, 0, 0, M3ElementKind::HoneyPot); },
         M3TaskKind::Honey, 0, 40, M3CellBlockerKind::Honey},
        {"snow beside honey and slime", wide,
         [](M3TierModel& tier) {
             Cover(tier, 0, 0, M3CellBlockerKind::Snow);
             Cover(tier, 0, 1, M3CellBlockerKind::Honey);
             Cover(tier, 0, 2, M3CellBlockerKind::Slime);
         },
         M3TaskKind::Snow, 0, 1, M3CellBlockerKind::Slime},
        {"a plate under slime", wide,
         [](M3TierModel& tier) {
             Cover(tier, 0, 0, M3CellBlockerKind::Slime);
             CellOf(tier, 0, 0).Topaz.emplace().Width = 2;
             CellOf(tier, 0, 0).Topaz->Height = 2;
         },
         M3TaskKind::Topaz, 0, 1, M3CellBlockerKind::Slime},
        {"a wallpaper roll", wide,
         [](M3TierModel& tier) { NewPiece<M3ElementModel>(tier, 0, 0, M3ElementKind::RollWallpaper); },
         M3TaskKind::Snow, 0, 9, M3CellBlockerKind::Snow},
        {"key bunches and a spawner that is there", wide, keys, M3TaskKind::Souvenir, 0, 2 + 3 + 4},
        {"nothing", wide, {}, M3TaskKind::None},
    };
    for (const GoalCase& expected : cases) {
        SCOPED_TRACE(expected.what);
        TestBoard board(expected.rows, expected.change);
        ASSERT_TRUE(board.Session().IsOpen());
        // The marble goal is always there, so an implied goal makes two. This count also catches a
        // goal too many, such as honey beside snow.
        EXPECT_EQ(board.Session().Show()["goals"].size(), expected.goal == M3TaskKind::None ? 1 : 2);
        EXPECT_EQ(board.Engine().board.LevelTileKind(), expected.tiles);
        if (expected.goal == M3TaskKind::None) continue;
        ASSERT_TRUE(board.HasGoal(expected.goal));
        EXPECT_EQ(board.Progress(expected.goal), expected.progress);
        EXPECT_EQ(board.Target(expected.goal), expected.target);
    }
}

TEST(TierSetup, CountsDesignedGoalsOnTheBoard) {
    TestBoard board({"U X X", "R R B"}, [](M3TierModel& tier) {
        tier.Task1Kind = tier.Task2Kind = M3TaskKind::Box;  // the second one is skipped
        tier.Marble1Color = tier.Marble2Color = M3Color::None;
        tier.Marble1Goal = 7;
        tier.Marble2Goal = 5;
        tier.Task3Kind = M3TaskKind::Bush;
        tier.Marble3Goal = 9;
    });
    // A task takes its number from the marble fields of the same index. Box keeps the designed 7
    // although two X lie here, and the second Box adds nothing, or the target would not be 7. Bush
    // gets 1 from the single U and not the designed 9.
    EXPECT_EQ(board.Session().Show()["goals"].size(), 2);
    EXPECT_EQ(board.Target(M3TaskKind::Box), 7);
    EXPECT_EQ(board.Target(M3TaskKind::Bush), 1);
}

TEST(TierSetup, RefusesAGoalThatNothingServes) {
    TestBoard board({"R R"}, [](M3TierModel& tier) {
        tier.Task1Kind = M3TaskKind::Crown;
        // Without its marble goal the tier has the crown alone, and nothing on the board can
        // supply one.
        tier.Marble1Color = M3Color::None;
    });
    EXPECT_EQ(board.Session().Show()["result"], "refused");
}

TEST(TierSetup, SetsTheScoresOfTheStars) {
    struct Case {
        TestBoard::Change change;
        std::vector<int> scores;
    };
    const auto marbles = [](int count, int moves) {
        return [=](M3TierModel& tier) {
            tier.Marble1Goal = count;
            tier.TurnLimit = moves;
        };
    };
    const auto gold = [](M3TierModel& tier) {
        tier.Marble1Goal = 1;
        tier.TurnLimit = 0;
        tier.TimeLimit = 60;
        NewPiece<M3ElementModel>(tier, 0, 0, M3ElementKind::GoldGround, 3);
        NewPiece<M3ElementModel>(tier, 0, 1, M3ElementKind::EvoBomb4);
    };
    // The first score is 60 for each marble of the goal and each move: 130 and 20 give 7800 + 1200
    // = 9000. The other three are 1.3, 1.5 and 1.6 times the first, in whole points. In the gold
    // case 1.3 times 1430 would be 1859 and comes out as 1858, for the same reason as 935.
    for (const auto& [change, scores] : {
             Case{marbles(130, 20), {9000, 11700, 13500, 14400}},
             Case{marbles(2, 10), {720, 935, 1080, 1152}},  // 935: computed with the precision that levels rely on
             Case{marbles(1, 0), {3560, 4628, 5340, 5696}},
             Case{gold, {60 + 500 + 2 * 60 + 750, 1858, 2145, 2288}},
         })
        EXPECT_EQ(TestBoard({"R R", "B P"}, change).Session().Show()["starScores"], scores);
}

TEST(TierSetup, ForgetsTheProgrammesAndFiguresOfTheLevelBefore) {
    // Both levels have spawners over their three columns and differ in the programme alone, so
    // whatever boxes or goals show up in the second must come from the first.
    const auto level = [](const TestBoard::Change& change) {
        return TestBoard::Level(TestBoard::Tier({"R R B", "P Y G"}, [&](M3TierModel& tier) {
            for (int column = 0; column < 3; ++column) SetSpawner(tier, column, 1);
            change(tier);
        }));
    };
    TestBoard board(level([](M3TierModel& tier) {
        tier.Spawner1Kind = M3SpawnKind::Box1;
        tier.Spawner1Count = -1;
        tier.Spawner1Rate = 0;
        tier.TetrisS = TetrisModel{1, M3Color::Marble3};
    }));
    EXPECT_TRUE(board.HasGoal(M3TaskKind::TetrisS));
    board.Tap(0, 0);
    // The two cells that the R pair left are refilled from the spawners, and both get a box.
    EXPECT_EQ(board.Now()[0], "X X B");
    board.Session().Open(level([](M3TierModel&) {}));
    EXPECT_FALSE(board.HasGoal(M3TaskKind::TetrisS));
    board.Tap(0, 0);
    EXPECT_EQ(board.Now()[0].find('X'), std::string::npos);
}

// In a file these are plain pieces. The last one, at the edge, is a group of its own.
TEST(TierSetup, JoinsPiecesThatAskForMatchesAround) {
    TestBoard board({"R R B", "P Y G", "O O B"}, [](M3TierModel& tier) {
        for (const Position at : {Position{0, 1}, {0, 2}, {1, 1}, {1, 2}, {2, 2}})
            NewPiece<M3ElementModel>(tier, at.Row, at.Column, M3ElementKind::MatchRound);
    });
    // Counts pieces and not groups: four in the square and the one below it.
    EXPECT_EQ(board.Target(M3TaskKind::MatchRound), 5);
    // Clearing the O pair hits both groups from (2, 1). The single piece at (2, 2) goes at once,
    // while the square of four asks for more and stays, hanging over the empty cells instead of
    // falling.
    board.Tap(2, 0);
    EXPECT_EQ(board.Now(), (Rows{". MatchRound MatchRound",  //
                                 "R MatchRound MatchRound",  //
                                 "P . ."}));
}

TEST(TierSetup, DropsAPortalWhoseExitIsMissing) {
    M3Level level;
    // The portal keeps its default entry, (0, 0), and leads to (1, 2), the cell that is taken away
    // below once the level has been configured.
    level.Config(TestBoard::Level(TestBoard::Tier({"R R B", "P Y G"},
                                                  [](M3TierModel& tier) {
                                                      M3PortalModel& portal = tier.Portals.emplace_back();
                                                      portal.TargetRow = 1;
                                                      portal.TargetColumn = 2;
                                                      portal.EnterDirection = portal.ExitDirection = M3Direction::Down;
                                                  })),
                 0);
    level.firstTier->cells.Set({1, 2}, nullptr);  // as the level editor may leave it
    TestBoard board({"R R"});
    LevelLifeCycle& life = board.Engine().lifeCycle;
    life.StopM3Engine(nullptr).CompleteNow();
    life.OpenNewLevel(level, false, nullptr).CompleteNow();
    EXPECT_THAT(board.Session().Show()["errors"], testing::Contains("NO CELL FOR TARGET PORTAL"));
    // The level opens all the same; the entry is left without its portal, so no piece can fall
    // into a missing cell.
    EXPECT_FALSE(board.Engine().board.GetCellAt({0, 0})->portalEnter);
    life.StopM3Engine(nullptr).CompleteNow();
}

TEST(TierSetup, LeavesTheLevelAsItWasDesigned) {
    M3TierModel tier = TestBoard::Tier({"? ? ?", "X3 U S", "N2 #2 E"}, [](M3TierModel& change) {
        Cover(change, 0, 0, M3CellBlockerKind::Slime);
        CellOf(change, 0, 0).Topaz.emplace().Width = 1;
        CellOf(change, 0, 0).Topaz->Height = 1;
    });
    M3Level level;
    level.Config(TestBoard::Level(tier), 0);
    // Taken before the engine sees the level. Playing a move then changes pieces and covers, so
    // the comparison at the end fails if the engine works on the level itself and not on a copy.
    const M3LevelModel before = level.ToModel();
    TestBoard board({"R R"});
    LevelLifeCycle& life = board.Engine().lifeCycle;
    life.StopM3Engine(nullptr).CompleteNow();
    life.OpenNewLevel(level, false, nullptr).CompleteNow();
    life.RunLevel().CompleteNow();
    // Opening does not yet accept input: the level has to run and the player be let in before the
    // tap can count.
    life.LetPlayerPlay(true, true);
    board.Tap(2, 2);
    EXPECT_EQ(level.ToModel(), before);
    life.StopM3Engine(nullptr).CompleteNow();
}

}  // namespace
}  // namespace engine
