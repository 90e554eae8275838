/*
 * Runs levels from start to leave on an engine with a plain host, stepping time by hand through
 * the frame loop. Starting and leaving take effect over several frames, so the tests let the loop
 * run before they look at the level or the board. The fixture collects the engine's states and the
 * host's own steps in one list, which makes their order visible.
 */
#include "engine/turn/level_run.h"

#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/turn/level_life_cycle.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

// The text is taken by value because the routine outlives the call that started it. The list is
// held by reference and must outlive the routine.
platform::Routine WaitASecond(std::vector<std::string>& told, std::string what) {
    told.push_back(what + " begins");
    co_await platform::Seconds(1);
    told.push_back(what + " ends");
}

// An engine with a host, on which the tests start levels themselves.
class LevelRuns : public testing::Test {
protected:
    LevelRuns() {
        // The loop is global, so it is reset before the engine is made and again when the test
        // ends.
        platform::FrameLoop::Reset();
        engine = platform::Object::Make("Match 3").Add<M3EngineLine>(host.Scene(pictures));
        run = std::make_unique<LevelRun>(*engine);
        host.onlookers.onState = [this](std::string_view state) { told.emplace_back(state); };
    }
    ~LevelRuns() override { platform::FrameLoop::Reset(); }

    static std::unique_ptr<M3Level> MakeLevel(const Rows& rows) {
        auto level = std::make_unique<M3Level>();
        level->Config(TestBoard::Level(TestBoard::Tier(rows)), 30);
        return level;
    }
    // Counts EvoBomb3, the kind that the host's pre-booster Bomb becomes on the board.
    int Bombs() const { return engine->board.GetElementsOnFieldCountByKind(M3ElementKind::EvoBomb3); }

    plain_game::LevelHost host{{.preBoosters = {{PreBoosterType::Bomb, 1}}}};
    plain_board::PlainVisualizer pictures;
    platform::Ref<M3EngineLine> engine;
    // Declared after the engine that it works on, so it is destroyed first.
    std::unique_ptr<LevelRun> run;
    std::vector<std::string> told;
};

TEST_F(LevelRuns, HandOverTheBoardBetweenWhatTheHostShows) {
    run->Start(MakeLevel({"R R B", "P P G"}), {.beforeHandOver = [this] { return WaitASecond(told, "offer"); },
                                               .startPanel = [this] { return WaitASecond(told, "panel"); }});
    // The offer ends after 1 second and the panel begins once the player's turn is reached, so at
    // 1.9 the panel is still open and its end is not in the list.
    platform::FrameLoop::RunFor(1.9);
    EXPECT_EQ(told, (std::vector<std::string>{"Preparing", "offer begins", "offer ends", "TurnAnimation", "TurnProcess",
                                              "TurnEnd", "TurnChecking", "PlayerTurn", "panel begins"}));
    EXPECT_EQ(Bombs(), 0);
    platform::FrameLoop::RunFor(2);
    EXPECT_FALSE(run->IsStarting());
    EXPECT_EQ(Bombs(), 1);  // what the player has taken along waits until the board can be seen
}

TEST_F(LevelRuns, LeaveALevelThatCannotBePlayed) {
    std::string reason;
    // A level that was never configured is refused: the reason comes through the callback and no
    // level is kept.
    run->Start(std::make_unique<M3Level>(), {.onRefused = [&](const std::string& why) { reason = why; }});
    platform::FrameLoop::RunFor(1);
    EXPECT_FALSE(reason.empty());
    EXPECT_FALSE(run->Level());

    run->Start(MakeLevel({"R R B", "P P G"}));
    platform::FrameLoop::RunFor(2);
    EXPECT_EQ(engine->turn.GameState(), M3GameState::PlayerTurn);
    run->Start(MakeLevel({"B B B"}));  // in place of the one that is open
    platform::FrameLoop::RunFor(0.02);
    run->Leave();  // in the middle of its start
    platform::FrameLoop::RunFor(1);
    EXPECT_FALSE(run->Level());
    EXPECT_FALSE(engine->level.IsTierLoaded());

    run->Start(MakeLevel({"R R B", "P P G"}));
    platform::FrameLoop::RunFor(2);
    int begun = 0;
    for (int press = 0; press < 2; ++press) {  // by a finger that is too quick
        // Both presses bring a callback that starts the next level. Only one of them may run, or
        // two starts would compete.
        run->Leave([&] { ++begun, run->Start(MakeLevel({"B B B", "B B B"})); });
        platform::FrameLoop::RunFrame(0.016);
    }
    platform::FrameLoop::RunFor(2);
    EXPECT_EQ(begun, 1);
    EXPECT_TRUE(run->Level());
    EXPECT_TRUE(engine->level.IsTierLoaded());
}

}  // namespace
}  // namespace engine
