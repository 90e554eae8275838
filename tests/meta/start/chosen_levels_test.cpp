/*
 * Compares levels played on a windowless stage with the same levels in the plain game, which has
 * no stage at all. Both get the same seed and level index, PlayHints makes the hinted moves in
 * each, and the boards after every move must be equal. A second test follows the level index in
 * the profile from one chosen level to the next.
 */
#include "meta/start/chosen_levels.h"

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "engine/board/board.h"
#include "engine/board/match_strategy.h"
#include "engine/board/turn_facts.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/highlight_data.h"
#include "engine/rules/level_result.h"
#include "game/profile/level_progress.h"
#include "meta/start/open_stage.h"
#include "plain_game/plain_game.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/random.h"
#include "platform/stage/pointer.h"

namespace meta {
namespace {

// Plays the hinted moves, and tells how the board looks after each.
template <typename Touch, typename Settle>
std::vector<std::string> PlayHints(const engine::M3EngineLine& engine, const Touch& touch, const Settle& settle) {
    std::vector<std::string> boards;
    // Eight moves at most, fewer if the level ends before. A hint has to exist on every turn of
    // the player, as it is used without a check.
    while (boards.size() < 8 && engine.turn.GameState() == engine::M3GameState::PlayerTurn) {
        const auto hint = engine.Rule().FindTurnToHighlight({});
        const platform::Vector2 place = engine.board.WorldPosition(hint->HighlightElements.front()->GetPosition());
        touch(engine.camera.WorldToScreen(place));
        settle();
        // One entry such as "1.3 " for each piece, in the order in which the board lists them, so
        // two boards are equal only if that order is too.
        std::string& board = boards.emplace_back();
        for (const engine::M3Element* piece : engine.board.EnumerateElements())
            board += fmt::format("{}.{} ", static_cast<int>(piece->kind), static_cast<int>(piece->color));
    }
    return boards;
}

TEST(ChosenLevels, ShowTheGameThatIsPlayedWithoutAScreen) {
    constexpr int Index = 60, Seed = 3;  // past the lessons of the first levels
    OpenStage stage({.hasWindow = false});
    for (const char* name : {"levels/garden_1.json", "levels/garden_4.json", "levels/garden_7.json"}) {
        const std::filesystem::path level = platform::Files::ContentFolder() / name;
        std::vector<std::string> seen;
        {
            // Seeded before the level is made, so that whatever is drawn while it opens comes from
            // the same sequence.
            platform::Random::Seed(Seed);
            ChosenLevels chosen({level});
            chosen.Play(Index);
            const auto settle = [&chosen] {
                // Half a second passes before the first look at the turn, then up to 200 steps of
                // 0.1: 20.5 seconds at most.
                platform::FrameLoop::RunFor(0.5);
                for (int i = 0; i < 200 && !chosen.IsPlayersTurn(); ++i) platform::FrameLoop::RunFor(0.1);
            };
            settle();
            seen = PlayHints(
                chosen.Engine(), [](platform::Vector2 place) { stage::Pointer::FeedClick(place); }, settle);
            // Two empty lists would be equal as well and prove nothing.
            EXPECT_FALSE(seen.empty());
        }
        platform::FrameLoop::Reset();
        plain_game::LevelHost host({.levelIndex = Index, .seed = Seed});
        plain_game::PlainGame game(host);
        game.Open(level);
        const auto touch = [&host](platform::Vector2 place) {
            for (const auto type : {engine::InputType::TouchStart, engine::InputType::TouchEnd})
                host.input.Send(type, place);
        };
        // A game that has ended gives the player no further turn, so waiting for the turn alone
        // might not stop.
        const auto settle = [&game] { game.PlayUntil([&] { return game.IsPlayersTurn() || game.HasEnded(); }); };
        EXPECT_EQ(PlayHints(game.Engine(), touch, settle), seen) << name;
    }
}

TEST(ChosenLevels, StandWhereTheyStandOnThePlayersWay) {
    OpenStage stage({.hasWindow = false});
    const std::filesystem::path levels = platform::Files::ContentFolder() / "levels";
    ChosenLevels chosen({levels / "garden_7.json", levels / "garden_4.json"}, {.places = {6, 3}});
    chosen.Play(0);
    platform::FrameLoop::RunFor(1);
    EXPECT_EQ(game::UserData::GetLevelIndex(), 6);
    // The index is now 7, yet the second level must be played at its own place 3, not at the one
    // that follows.
    game::UserData::IncreaseLevelIndex();  // as a win does
    chosen.Engine().result.RequestLevelQuit();
    platform::FrameLoop::RunFor(5);
    EXPECT_EQ(game::UserData::GetLevelIndex(), 3);
}

}  // namespace
}  // namespace meta
