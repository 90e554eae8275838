/*
 * Checks how a board answers lookups by cell, wall and pointer, and how the flow graph decides
 * which cells feed which. Each board is drawn as text, and a change callback adds walls, gravity
 * or spawners to the tier before the board is built from it. No test makes a move: they read the
 * board and graph as they stand after construction.
 */
#include "engine/board/board.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/board/flow_graph.h"
#include "engine/ports/board_config.h"

namespace engine {
namespace {

void Turn(M3TierModel& tier, int row, int column, M3Direction gravity) { CellOf(tier, row, column).Gravity = gravity; }

// Keeps the order of FallFrom, which the tests compare too. A cell without a flow config gives an
// empty list, just like one with no feeders.
std::vector<Position> Feeders(const TestBoard& board, Position at) {
    std::vector<Position> feeders;
    if (const FlowConfig* flow = board.Engine().flow.FlowInto(at))
        for (const M3Cell* cell : flow->FallFrom) feeders.push_back(cell->GetPosition());
    return feeders;
}

TEST(Board, AnswersNoneWhereNothingIs) {
    TestBoard board({"R x B", "P . G"}, [](M3TierModel& tier) {
        // A horizontal wall lies above the cell it names, a vertical one to its left. So row 1
        // here parts (0,0) from (1,0), and the second wall parts (1,0) from (1,1).
        M3WallModel& below = tier.HorizontalWalls.emplace_back();
        below.Row = 1;
        M3WallModel& left = tier.VerticalWalls.emplace_back();
        left.Row = left.Column = 1;
    });
    const Board& grid = board.Engine().board;
    EXPECT_FALSE(grid.GetCellAt({0, 1}));
    // A place drawn x still has a cell object, which is handed out only when the second argument
    // is true.
    EXPECT_TRUE(grid.GetCellAt({0, 1}, true));
    EXPECT_FALSE(grid.GetElementAt({1, 1}));
    EXPECT_FALSE(grid.GetCellAt({-1, 0}) || grid.GetElementAt({0, 99}) || grid.GetConveyorAt({2, 0}));

    EXPECT_TRUE(grid.GetWall({0, 0}, Position::Down));
    EXPECT_EQ(grid.GetWall({0, 0}, Position::Down), grid.GetWall({1, 0}, Position::Up));
    EXPECT_EQ(grid.GetWall({1, 0}, Position::Right), grid.GetWall({1, 1}, Position::Left));
    EXPECT_FALSE(grid.GetWall({1, 0}, Position::Down) || grid.GetWall({0, 0}, Position::Left));
}

TEST(Board, FindsThePlaceUnderAPointer) {
    TestBoard board({"R B P", "Y G O"});
    const Board& grid = board.Engine().board;
    for (const Position at : grid.EnumerateCoordinates())
        EXPECT_EQ(grid.TransformPointToGrid(grid.WorldPosition(at)), at);
    // With cells 1.28 apart around the origin, the first of three columns lies 1.28 to the left
    // and the upper of two rows 0.64 up.
    EXPECT_EQ(grid.GenerateM3Position({0, 0}), platform::Vector2(-1.28, 0.64));
}

TEST(FlowGraph, ListsFeedersOfTheSameGravityFirst) {
    // (1,0) now pushes to the right, so (1,1) has two feeders. The one above shares its downward
    // gravity and must come first.
    TestBoard board({"R B P", "Y G O"}, [](M3TierModel& tier) { Turn(tier, 1, 0, M3Direction::Right); });
    EXPECT_EQ(Feeders(board, {1, 1}), (std::vector<Position>{{0, 1}, {1, 0}}));
    EXPECT_EQ(Feeders(board, {0, 0}), std::vector<Position>());
}

TEST(FlowGraph, CrossesGapsUnderTheTapRuleOnly) {
    // The same gap is tried under both rules: the R above it feeds the B below only when the line
    // rule is off.
    const Rows gap{"R", "x", "B"};
    EXPECT_EQ(Feeders(TestBoard(gap), {2, 0}), (std::vector<Position>{{0, 0}}));
    EXPECT_EQ(Feeders(TestBoard(gap, {}, {.rule = MatchStrategyType::Line}), {2, 0}), std::vector<Position>());
}

TEST(FlowGraph, NumbersTheCellsFromTheSpawnersOn) {
    M3BoardConfig& config = MatchDependencies::Instance().BoardConfig;
    // The configuration is shared by all boards of the process, so the switch is set before the
    // board is built and put back right after.
    config.AutoGravityOrder = true;
    TestBoard board({"R R B", "P Y G"}, [](M3TierModel& tier) {
        CellOf(tier, 0, 0).HasSpawner = true;
        Turn(tier, 1, 0, M3Direction::Right);
        Turn(tier, 1, 1, M3Direction::Right);
    });
    config.AutoGravityOrder = false;
    std::vector<int> order;
    for (const Position at : board.Engine().board.EnumerateCoordinates())
        order.push_back(board.Engine().board.GetCellAt(at)->gravityOrder);
    // The path runs from the spawner (0,0) down to (1,0), then right to (1,1) and (1,2), numbered
    // 1 to 4. No spawner leads to the other two cells, which keep 0.
    EXPECT_EQ(order, (std::vector{1, 0, 0, 2, 3, 4}));
}

}  // namespace
}  // namespace engine
