#include <gtest/gtest.h>

#include "board_fixture.h"
#include "engine/core/turn_machine.h"
#include "engine/rules/scores.h"

namespace engine {
namespace {

TEST(Turn, AMatchLetsThePiecesAboveFall) {
    TestBoard board({"R B B R",  //
                     "P R R Y",  //
                     "R P R Y"});
    board.Tap(1, 1);
    EXPECT_EQ(board.Now(), (Rows{"R . . R",  //
                                 "P B . Y",  //
                                 "R P B Y"}));
    EXPECT_EQ(board.Engine().turn.turnLimit, 9);
    EXPECT_EQ(board.Engine().scores.playerScore, 3 * 60);
}

}  // namespace
}  // namespace engine
