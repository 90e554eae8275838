/*
 * Plays a roulette level from the first press of its button to leaving the level, on a board of
 * three rows and five columns whose own pieces are cleared away. One button does three jobs
 * depending on the game state, so the presses must come in this order, with time to settle between
 * them.
 */
#include "engine/rules/roulette/roulette.h"

#include <gmock/gmock.h>

#include <map>

#include "board_fixture.h"
#include "engine/board/turn_facts.h"

namespace engine {
namespace {

TEST(Roulette, StopsOnLinesOfOneColourEach) {
    const auto withoutPieces = [](M3TierModel& tier) { tier.Elements.clear(); };
    TestBoard board({"R R R R R", "R R R R R", "R R R R R"}, withoutPieces, {.levelKind = M3LevelKind::Roulette});
    M3EngineLine& engine = board.Engine();
    ASSERT_EQ(engine.turn.GameState(), M3GameState::PlayerTurn);
    engine.roulette.RouletteBtnClick();
    board.Session().Wait(5);
    EXPECT_EQ(engine.turn.GameState(), M3GameState::RouletteStart);
    engine.roulette.RouletteBtnClick();
    board.Session().Wait(5);
    ASSERT_EQ(engine.turn.GameState(), M3GameState::RouletteStop);

    std::map<M3Color, int> colors;
    for (const M3Element* piece : engine.board.EnumerateElements()) ++colors[piece->color];
    // Fifteen cells over five colours give three of each; where they lie is not checked.
    EXPECT_EQ(colors.size(), 5U);
    for (const auto& [color, count] : colors) EXPECT_EQ(count, 3) << NameOf(color);
    EXPECT_TRUE(colors.contains(M3Color::Coin));

    engine.roulette.GenerateRouletteResult();  // once more, while it rests
    board.Session().Wait(5);
    EXPECT_EQ(engine.turn.GameState(), M3GameState::RouletteStop);

    engine.roulette.RouletteBtnClick();
    EXPECT_THAT(board.Session().Host().record.calls, testing::Contains("ExitLevel"));
}

}  // namespace
}  // namespace engine
