/*
 * Plays levels through the board window, once by a click on the stage and once as a series of
 * moves that is repeated without any window. The moves come from the engine's own hints, and its
 * camera turns their squares into screen points, so the tests need no knowledge of what a level
 * holds.
 */
#include "board_window/board_window.h"

#include <fmt/core.h>
#include <gmock/gmock.h>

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

// The click goes through the stage's pointer, the whole way a finger would take. Three seconds
// later one move must be spent and the turn be back with the player.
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

// Plays the hinted moves, and tells how the board looks after each.
std::vector<std::string> PlayHints(plain_game::PlainGame& game) {
    const engine::M3EngineLine& engine = game.Engine();
    std::vector<std::string> boards;
    // Stops after eight moves, or sooner if the game ends.
    for (int move = 0; move < 8 && !game.HasEnded(); ++move) {
        const auto hint = engine.Rule().FindTurnToHighlight({});
        const platform::Vector2 place = engine.board.WorldPosition(hint->HighlightElements.front()->GetPosition());
        // Press and release go straight to the host's input, which both kinds of game have.
        for (const auto touch : {engine::InputType::TouchStart, engine::InputType::TouchEnd})
            game.Host().input.Send(touch, engine.camera.WorldToScreen(place));
        // The next hint may be asked for only when the board is at rest, and a game that ends
        // gives no further turn to wait for.
        game.PlayUntil([&game] { return game.IsPlayersTurn() || game.HasEnded(); });
        // Each piece adds its kind and colour as numbers: kind 3 with colour 2 becomes "3.2 ".
        std::string& board = boards.emplace_back();
        for (const engine::M3Element* piece : engine.board.EnumerateElements())
            board += fmt::format("{}.{} ", static_cast<int>(piece->kind), static_cast<int>(piece->color));
    }
    return boards;
}

TEST(BoardWindow, ShowsTheGameThatIsPlayedWithoutIt) {
    OpenStage stage({.hasWindow = false});
    for (const char* name : {"levels/garden_1.json", "levels/garden_4.json", "levels/garden_7.json"}) {
        const std::filesystem::path level = platform::Files::ContentFolder() / name;
        std::vector<std::string> seen;
        {
            // Both games get the same seed, as the pieces that follow must be the same. The braces
            // close the window before the second game starts.
            BoardWindow window({.seed = 3});
            window.Open(level);
            seen = PlayHints(window.Game());
        }
        // The frame loop is shared, so nothing of the window's game may be left in it.
        platform::FrameLoop::Reset();
        plain_game::LevelHost host({.seed = 3});
        plain_game::PlainGame game(host);
        game.Open(level);
        EXPECT_EQ(PlayHints(game), seen) << name;
    }
}

}  // namespace
}  // namespace board_window
