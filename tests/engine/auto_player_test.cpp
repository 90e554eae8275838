#include "auto_player/auto_player.h"

#include <gtest/gtest.h>

#include "board_fixture.h"
#include "boardlab/auto_play.h"

namespace engine {
namespace {

void AskForReds(M3TierModel& tier) {
    tier.Marble1Color = M3Color::Marble3;
    tier.Marble1Goal = 9;
}

TEST(AutoPlayer, TakesWhatHelpsTheGoals) {
    struct Case {
        Rows rows;
        Position move;
    };
    for (const Case& sight : {
             Case{{"B B B x R R"}, {0, 4}},                    // few that count before many that don't
             Case{{"K x B B x R R R"}, {0, 5}},                // a bonus is kept while a match does as much
             Case{{"B B x S R P R Y R"}, {0, 3}},              // and used where it does more
             Case{{"B B x K x R x R x R"}, {0, 0}},            // one kite can wait
             Case{{"B B x K K x R x R x R"}, {0, 3}},          // two that go off together send three
             Case{{"Y Y x N B B"}, {0, 0}},                    // a match does nothing to granite
             Case{{"G G x x", "P P x x", "G G G x"}, {1, 0}},  // what then falls together is worth a kite
         }) {
        TestBoard board(sight.rows, AskForReds);
        EXPECT_EQ(auto_player::AutoPlayer(board.Engine()).BestMove(), sight.move) << sight.rows[0];
    }
}

TEST(AutoPlayer, PlaysALevelToItsEnd) {
    for (const int moves : {1, 30}) {
        TestBoard board(Rows(7, "? ? ? ? ? ? ?"), [&](M3TierModel& tier) {
            FillFromAbove(tier);
            AskForReds(tier);
            tier.Marble1Goal = 10;
            tier.TurnLimit = moves;
        });
        const boardlab::AutoGame game = boardlab::PlayAlone(board.Session());
        EXPECT_EQ(game.isWon, moves == 30);
        EXPECT_EQ(game.movesLeft > 0, moves == 30);
    }
}

}  // namespace
}  // namespace engine
