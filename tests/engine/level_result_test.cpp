/*
 * Plays small boards to a win, a loss or a quit and checks what the level result then tells
 * analytics, the host and the player. The tests build a TestBoard, often changing the tier model
 * through a lambda before play starts, then tap or quit and read the engine's result object or the
 * host's record. That record piles up over a board's life, so a check that something has not
 * happened must come before the step that causes it.
 */
#include "engine/rules/level_result.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <set>

#include "board_fixture.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/highlight_data.h"

namespace engine {
namespace {

using testing::Contains;
using testing::Not;

const Rows Pairs{"R R x B B x G G x P P"};

// Returns the live list, not a copy, so a later look also sees the calls made since.
std::vector<std::string>& CallsOf(TestBoard& board) { return board.Session().Host().record.calls; }

// What analytics are told of how close the player came.
Rows Closeness(TestBoard& board, bool isWin) {
    Rows lines;
    for (const auto& event : board.Session().Host().record.events) {
        if (event["name"] != "m3Closeness") continue;
        // Checked on each closeness event, so one sent with the wrong outcome fails even if its
        // numbers fit.
        EXPECT_EQ(event["m3CompleteIsWin"], isWin);
        lines.push_back(fmt::format("{} {}/{}", event["m3ClosenessKind"].get<std::string>(),
                                    event["m3ClosenessCount"].get<int>(), event["m3ClosenessTarget"].get<int>()));
    }
    return lines;
}

int CountOf(TestBoard& board, const char* name) {
    return static_cast<int>(std::ranges::count_if(board.Session().Host().record.events,
                                                  [&](const auto& event) { return event["name"] == name; }));
}

TEST(LevelResult, SaysHowCloseThePlayerCame) {
    // Two of the four reds wanted are popped and the only snow is cleared, so the total is the
    // mean of 2/4 and 1/1, 75 of 100. The turns are reported but have no part in it: with 1/10 the
    // mean would be lower.
    TestBoard lost(Pairs, [](M3TierModel& tier) {
        tier.Marble1Color = M3Color::Marble3;
        tier.Marble1Goal = 4;
        CellOf(tier, 0, 0).Blocker = {{M3BlockerKind::kCell, 1}, M3CellBlockerKind::Snow};
    });
    lost.Tap(0, 0);
    lost.Engine().result.RequestLevelQuit();
    EXPECT_EQ(Closeness(lost, false), (Rows{"RedBird 2/4", "Snow 1/1", "Turns 1/10", "Total 75/100"}));
    EXPECT_EQ(CountOf(lost, "m3LevelLose"), 1);

    TestBoard won(Pairs, [](M3TierModel& tier) {
        tier.Marble1Color = M3Color::Marble3;
        tier.Marble2Color = M3Color::Marble4;
        tier.Marble3Color = M3Color::Marble9;
        tier.Marble1Goal = tier.Marble2Goal = tier.Marble3Goal = 2;
        tier.Task2Kind = M3TaskKind::MarbleTwo;
        tier.Task3Kind = M3TaskKind::MarbleThree;
    });
    // Each tap pops a pair and meets one goal of 2. The third tap wins the level by itself, so no
    // quit is requested here.
    for (const int column : {0, 3, 6}) won.Tap(0, column);
    EXPECT_EQ(Closeness(won, true), (Rows{"RedBird 2/2", "Mouse 2/2", "Frog 2/2", "Turns 3/10", "Total 100/100"}));
    EXPECT_EQ(CountOf(won, "m3LevelWin"), 1);
}

TEST(LevelResult, GivesAStarForEachScoreThatIsReached) {
    TestBoard board({"R R B B P P G G", "Y Y O O R R B B", "P P G G Y Y O O"}, [](M3TierModel& tier) {
        FillFromAbove(tier);
        tier.Marble1Goal = 1;
        // More turns than the 30 moves of the loop, so the limit cannot end the level first.
        tier.TurnLimit = 40;
    });
    std::set<int> given;
    for (int move = 0; move < 30 && !given.contains(3); ++move) {
        // Counts the star scores that the player has reached; the stars given must agree before
        // each move, capped at 3.
        const auto reached = std::ranges::count_if(board.Session().Show()["starScores"],
                                                   [&](int score) { return score <= board.Score(); });
        EXPECT_EQ(board.Engine().result.AcquiredStarsCount(), std::min<int>(3, static_cast<int>(reached)));
        given.insert(board.Engine().result.AcquiredStarsCount());
        // The hint names a move that the rule accepts, so the score can grow without the test
        // knowing which pieces have come in.
        const auto hint = board.Engine().Rule().FindTurnToHighlight({});
        board.Tap(hint->HighlightElements[0]->row, hint->HighlightElements[0]->col);
    }
    // One move may pass two star scores at once, so only 0 at the start and 3 at the end are
    // required.
    EXPECT_THAT(given, testing::IsSupersetOf({0, 3}));
}

TEST(LevelResult, GivesStarsOfAPuzzleByTries) {
    // The stars are 4 minus the attempt, but at least 1: attempt 2 gives 2 and attempt 9 still
    // gives 1.
    for (const auto& [attempt, stars] : {std::pair(1, 3), {2, 2}, {3, 1}, {9, 1}}) {
        TestBoard board(Pairs, {}, {.levelKind = M3LevelKind::Puzzle});
        // The attempt being played is one more than those on record. The level is opened again
        // afterwards so that the count is in place when it begins.
        board.Session().Host().manager.attempts = attempt - 1;
        board.Session().Open(TestBoard::Level(TestBoard::Tier(Pairs)));
        EXPECT_EQ(board.Engine().result.AcquiredStarsCount(), stars) << attempt;
    }
}

TEST(LevelResult, CostsNothingBeforeTheFirstMove) {
    TestBoard board(Pairs);
    EXPECT_TRUE(board.Engine().result.RequestLevelQuit());
    EXPECT_THAT(CallsOf(board), Contains("FreeExitLevel"));
    EXPECT_THAT(CallsOf(board), Not(Contains("OnLevelLose")));

    // The free exit leaves the board playable. After one move the same request asks first and then
    // costs the level.
    board.Tap(0, 0);
    EXPECT_TRUE(board.Engine().result.RequestLevelQuit());
    EXPECT_THAT(CallsOf(board), testing::IsSupersetOf({"ShowQuitPrompt", "OnLevelLose", "ExitLoseLevel"}));
}

TEST(LevelResult, WarnsOnceOfTheLastMoves) {
    // With six turns the first tap leaves five and brings the warning; the second leaves four and
    // must not repeat it.
    TestBoard board(Pairs, [](M3TierModel& tier) { tier.TurnLimit = 6; });
    const auto warnings = [&] { return std::ranges::count(CallsOf(board), "ShowFiveMovesTooltip"); };
    EXPECT_EQ(warnings(), 0);
    board.Tap(0, 0);
    EXPECT_EQ(warnings(), 1);
    board.Tap(0, 3);
    EXPECT_EQ(warnings(), 1);
}

}  // namespace
}  // namespace engine
