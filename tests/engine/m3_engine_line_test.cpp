/*
 * Checks how the engine is wired and paced: ports are found among scene objects, coroutine steps
 * are rationed, a change of rule replays the board, and delays hold pieces back. The tests with a
 * board change the running engine directly, not through a player's moves.
 */
#include "engine/turn/m3_engine_line.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/board/main_flow_wrapper.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

// Joins a component, which an object can hold, with a port that the scene looks for.
class ScreenObject : public platform::Component, public DummyUI {};
class SoundObject : public platform::Component, public DummySound {};

TEST(MatchScene, FindsItsPortsAmongTheObjectsOfTheScene) {
    platform::FrameLoop::Reset();
    platform::Object& first = platform::Object::Make("First");
    platform::Object& second = platform::Object::Make("Second");
    SoundObject& sound = second.Add<SoundObject>();
    ScreenObject& screen = first.Add<ScreenObject>();
    second.Add<ScreenObject>();
    DummyManager given;
    MatchScene scene{.manager = &given};
    platform::Object* const dependencies[] = {&first, &second};
    // The first object in the list that offers a port wins, so the second screen is passed over. A
    // port given beforehand is kept, and one that nobody offers stays empty.
    scene.FindPorts(dependencies);
    EXPECT_EQ(scene.ui, &screen);
    EXPECT_EQ(scene.soundManager, &sound);
    EXPECT_EQ(scene.manager, &given);
    EXPECT_FALSE(scene.matchInput);
}

TEST(M3EngineLine, GivesUpTheFrameAfterItsStepBudget) {
    TestBoard board({"R B"});
    M3EngineLine& engine = board.Engine();
    // The budget is 50 steps divided by the time scale, but at least one: 50 / 5 is 10, while 50 /
    // 100 would be less than a step.
    for (const auto& [scale, steps] : {std::pair{1.0, 50}, {5.0, 10}, {100.0, 1}}) {
        platform::Clock::SetScale(scale);
        platform::FrameLoop::RunFrame(1.0 / 60);
        engine.RefillCoroutineCounter();
        // Three rounds after a single refill show that the counter starts over by itself once it
        // has run out.
        for (int round = 0; round < 3; ++round) {
            // Starts at 1 because the call that ends the loop takes a step too.
            int taken = 1;
            while (!engine.CheckCoroutineCounter()) ++taken;
            EXPECT_EQ(taken, steps);
        }
    }
}

TEST(M3EngineLine, PlaysOneLoopWithoutATurnWhenTheRuleChanges) {
    TestBoard board({"R R B B", "P Y G O", "O G Y P"});
    const std::vector<std::string>& states = board.Session().Host().record.states;
    const std::size_t before = states.size();
    // Brings no new state, so the size taken before still serves for the comparison after the
    // change to Line.
    board.Engine().SetMatchStrategy(MatchStrategyType::Tap2);
    EXPECT_EQ(states.size(), before);
    board.Engine().SetMatchStrategy(MatchStrategyType::Line);
    EXPECT_GT(states.size(), before);
    EXPECT_EQ(board.MovesMade(), 0);
    EXPECT_EQ(board.MovesLeft(), 10);
}

TEST(MainFlowWrapper, KnowsWhenAPieceIsFree) {
    TestBoard board({"R X"});
    M3Cell& cell = *board.Engine().board.GetCellAt({0, 0});
    cell.flowDelay = 1;
    cell.aoeDelay = 3;  // counts only for pieces that a match beside them can hurt
    board.At(0, 0)->flowDelay = 2;
    board.At(0, 1)->flowDelay = 2;
    // The longest delay wins: for R that is 2 out of 1 and 2, for X the cell's 3 counts as well.
    EXPECT_EQ(board.Engine().mainFlow.GetRealDelay(*board.At(0, 0), cell), 2);
    EXPECT_EQ(board.Engine().mainFlow.GetRealDelay(*board.At(0, 1), cell), 3);

    cell.blocker = MakeCellBlocker(M3CellBlockerKind::Snow, 0);
    // Drops the blocker that has no lives left and sets the delays anew. The cell's aoeDelay is
    // among them, or X would still report 3.
    board.Engine().mainFlow.ResetAllEntitiesDelay(0.5);
    EXPECT_FALSE(cell.blocker);
    EXPECT_EQ(board.Engine().mainFlow.GetRealDelay(*board.At(0, 1), cell), 0.5);
}

}  // namespace
}  // namespace engine
