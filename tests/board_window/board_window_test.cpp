#include "board_window/board_window.h"

#include <gtest/gtest.h>

#include "engine/board/board.h"
#include "engine/board/match_strategy.h"
#include "engine/board/turn_facts.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/highlight_data.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/stage/pointer.h"

namespace board_window {
namespace {

TEST(BoardWindow, LetsAFingerPlay) {
    OpenStage stage({.hasWindow = false});
    BoardWindow window({});
    window.Open(platform::Files::ContentFolder() / "levels/garden_1.json");
    const engine::M3EngineLine& engine = window.Game().Engine();
    const auto hint = engine.Rule().FindTurnToHighlight({});
    ASSERT_TRUE(hint);

    const int moves = engine.turn.turnLimit;
    const platform::Vector2 place = engine.board.WorldPosition(hint->HighlightElements.front()->GetPosition());
    stage::Pointer::FeedClick(engine.camera.WorldToScreen(place));
    platform::FrameLoop::RunFor(3);
    EXPECT_EQ(engine.turn.turnLimit, moves - 1);
    EXPECT_EQ(engine.turn.GameState(), engine::M3GameState::PlayerTurn);
}

}  // namespace
}  // namespace board_window
