/*
 * Checks the course of a turn: the match, the fall, the states in between, and what follows when
 * no move is left. Boards are drawn so that after one match either nothing can be played or a
 * known pair remains; x keeps parts of a row from touching. The results are read from the board,
 * from the engine's game state and from the calls that the host has recorded. The tap rule applies
 * unless a test passes LineRule.
 */
#include "engine/board/turn_facts.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/board/match_strategy.h"
#include "engine/turn/turn_check.h"

namespace engine {
namespace {

using testing::Contains;
using testing::ElementsAreArray;
using testing::Not;

const boardlab::LabOptions LineRule{.rule = MatchStrategyType::Line};

TEST(Turn, AMatchLetsThePiecesAboveFall) {
    TestBoard board({"R B B R",  //
                     "P R R Y",  //
                     "R P R Y"});
    board.Tap(1, 1);
    EXPECT_EQ(board.Now(), (Rows{"R . . R",  //
                                 "P B . Y",  //
                                 "R P B Y"}));
    EXPECT_EQ(board.MovesLeft(), 9);
    EXPECT_EQ(board.Score(), 3 * 60);
}

TEST(Turn, RunsThroughAllItsSteps) {
    TestBoard board({"R R x O O"});
    std::vector<std::string>& states = board.Session().Host().record.states;
    // Opening the board has already recorded states, which would stand before those of the tap.
    states.clear();
    board.Tap(0, 0);
    std::vector<std::string> steps;
    // This small match goes through six rounds of animation and processing before the turn ends.
    for (int step = 0; step < 6; ++step) steps.insert(steps.end(), {"TurnAnimation", "TurnProcess"});
    steps.insert(steps.end(), {"TurnEnd", "TurnChecking", "PlayerTurn"});
    EXPECT_THAT(states, ElementsAreArray(steps));
}

TEST(Turn, WaitsForTheOneBeforeUnderTheLineRule) {
    TestBoard chains({"R R R x B B B x O O O"}, {}, LineRule);
    chains.Session().Drag({{0, 0}, {0, 1}, {0, 2}});
    chains.Session().Wait(0.25);
    chains.Session().Drag({{0, 4}, {0, 5}, {0, 6}});
    // The second chain was drawn while the first was still playing. It is kept but not yet
    // charged, so the count is 9 here and drops to 8 once both have played.
    EXPECT_EQ(chains.MovesLeft(), 9);
    chains.Settle();
    EXPECT_EQ(chains.Now(), (Rows{". . . x . . . x O O O"}));
    EXPECT_EQ(chains.MovesLeft(), 8);
}

TEST(Turn, IgnoresTapsWhileAnotherPlays) {
    TestBoard taps({"R R R x B B B x O O O"});
    taps.Session().Tap({0, 0});
    taps.Session().Wait(0.2);
    taps.Tap(0, 4);
    EXPECT_EQ(taps.Now(), (Rows{". . . x B B B x O O O"}));
}

TEST(Turn, ShufflesForNothingWhenNoMoveIsLeft) {
    TestBoard board({"R B x Y",  //
                     "B R x Y"});
    board.Tap(0, 3);
    EXPECT_THAT(board.Session().Host().record.calls, Contains("ShowNoMoves"));
    EXPECT_TRUE(board.Engine().Rule().HasTurn());
    // The tap costs one move and the shuffle that follows costs none.
    EXPECT_EQ(board.MovesLeft(), 9);
    EXPECT_EQ(board.State(), "PlayerTurn");
}

TEST(Turn, FindsTheOnlyTwoPlacesThatTouch) {
    // The two R are the only pieces that share a colour, and (2, 3) and (2, 4) are the only cells
    // side by side. A turn exists just when both R land there, so the 300 tries for each flag keep
    // a lucky draw from passing.
    TestBoard board({"R x B x P x G",  //
                     "x Y x x x x x",  //
                     "x x x O R x x"});
    for (const bool isBooster : {false, true})
        for (int i = 0; i < 300; ++i) EXPECT_TRUE(board.Engine().Rule().TryGenerateTurn(false, isBooster));
}

TEST(Turn, GivesTheFirstMoveOfADrawnBoardWithoutAWord) {
    TestBoard board({"R B",  //
                     "B R"});
    EXPECT_THAT(board.Session().Host().record.calls, Not(Contains("ShowNoMoves")));
    EXPECT_TRUE(board.Engine().Rule().HasTurn());
}

TEST(Turn, LosesWhenNothingHelps) {
    struct Case {
        Rows rows;
        boardlab::LabOptions options;
        int moves;
        M3LoseReasone reason;
    };
    // After the Y are gone, the first board has one R and one B, which no shuffle can pair. The
    // second has two of each, but a line needs three. The third still has its R pair and loses
    // because its single move is spent.
    for (const Case& loss : {
             Case{{"R B x Y Y Y"}, {}, 10, M3LoseReasone::NoTurnsAvailable},
             Case{{"R B x Y Y Y", "B R x"}, LineRule, 10, M3LoseReasone::NoTurnsAvailable},  // lone pairs don't count
             Case{{"R R x Y Y Y"}, {}, 1, M3LoseReasone::OutOfLimit},
         }) {
        TestBoard board(
            loss.rows, [&](M3TierModel& tier) { tier.TurnLimit = loss.moves; }, loss.options);
        // Under the line rule this drag is the move. The tap rule ignores a finger that moves, so
        // there the tap below plays instead.
        board.Drag({{0, 3}, {0, 4}, {0, 5}});
        if (loss.options.rule == MatchStrategyType::Tap2) board.Tap(0, 3);
        EXPECT_EQ(board.State(), "Lose");
        EXPECT_EQ(board.Session().Show()["reason"], static_cast<int>(loss.reason));
    }
}

// Both boards lose by their limit of one move. More moves help the second, where two R and two B
// can be shuffled into a pair, but not the first.
TEST(Turn, KnowsWhetherMoreMovesWouldHelp) {
    for (const auto& [rows, doTheyHelp] :
         {std::pair{Rows{"R B x Y Y Y"}, false}, {Rows{"R B x Y Y Y", "B R x"}, true}}) {
        TestBoard board(rows, [](M3TierModel& tier) { tier.TurnLimit = 1; });
        board.Tap(0, 3);
        EXPECT_EQ(board.State(), "Lose");
        EXPECT_EQ(board.Engine().turnCheck.CanGoOn(), doTheyHelp);
    }
}

TEST(Turn, LetsDialogsWaitForAShuffle) {
    TestBoard board({"R R B P B P"}, {}, {.levelIndex = 8});
    const auto dialogs = [&board] {
        return std::ranges::count(board.Session().Host().record.calls, "RunTutorialDialogs");
    };
    const auto before = dialogs();
    board.Tap(0, 0);
    ASSERT_THAT(board.Session().Host().record.calls, Contains("ShowNoMoves"));
    // Taking the R leaves B P B P, which needs a shuffle. The dialogs must run once for the turn,
    // not once before the shuffle and again after it.
    EXPECT_EQ(dialogs(), before + 1);
}

}  // namespace
}  // namespace engine
