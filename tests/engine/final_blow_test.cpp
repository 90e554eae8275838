/*
 * Checks what happens between the winning move and the victory screen, when the moves left become
 * bonuses and go off. Each board is won by one tap on its only pair, after which the tests let
 * game time pass and count the calls the host has recorded. Tests that look into the middle of the
 * finale tap through the session, which returns at once, and those that want its outcome wait long
 * enough for it to end. The board configuration and the clock's scale are shared by the whole
 * process, so both have to be back to normal afterwards.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "board_fixture.h"
#include "engine/ports/board_config.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

int CountOf(TestBoard& board, std::string_view call) {
    return static_cast<int>(std::ranges::count(board.Session().Host().record.calls, call));
}

TestBoard::Change WinByTwoReds(int moves, bool refills = false) {
    // Captures by value, since the callback runs after this function has returned.
    return [=](M3TierModel& tier) {
        tier.TurnLimit = moves;
        tier.Marble1Color = M3Color::Marble3;
        tier.Marble1Goal = 2;
        if (!refills) return;
        // Only the top row gets spawners, and any others are switched off.
        for (M3CellModel& cell : tier.Cells) cell.HasSpawner = cell.Row == 0;
    };
}

// The two R are the only neighbours of one colour, and just as many as the goal asks for, so
// tapping (2,0) wins at once.
const Rows Full{"B P Y G",  //
                "P Y G B",  //
                "R R B P"};

TEST(FinalBlow, TurnsTheMovesLeftIntoBonuses) {
    TestBoard board(Full, WinByTwoReds(4, true));
    board.Tap(2, 0);
    EXPECT_TRUE(board.IsWon());
    const int scoreOfTheMove = 120;
    board.Session().Wait(60);
    EXPECT_EQ(board.MovesLeft(), 0);
    // Of four moves one was played. Each of the three left must bring at least 500, so the score
    // is 1620 or more.
    EXPECT_GE(board.Score(), scoreOfTheMove + 3 * 500);
    EXPECT_EQ(CountOf(board, "OnLevelWin"), 1);
    EXPECT_EQ(CountOf(board, "ShowVictoryScreen"), 1);
    EXPECT_EQ(CountOf(board, "AdvanceQuestsProgress"), 1);
    EXPECT_EQ(CountOf(board, "HideTapToSkipPopup"), 1);
}

TEST(FinalBlow, IsSkippedByATap) {
    TestBoard board(Full, WinByTwoReds(9, true));
    board.Session().Tap({2, 0});
    board.Session().Wait(3);  // the banner is up
    EXPECT_EQ(platform::Clock::Scale(), 1);
    // The press is seen only when a frame runs, hence the short run before the clock is read. It
    // speeds the clock up to 70, and the end of the finale must bring it back to 1.
    board.Session().Host().keys.isPointerPressed = true;
    platform::FrameLoop::RunFor(0.1);
    EXPECT_EQ(platform::Clock::Scale(), 70);
    board.Session().Wait(60);
    EXPECT_EQ(CountOf(board, "ShowVictoryScreen"), 1);
    EXPECT_EQ(platform::Clock::Scale(), 1);
}

TEST(FinalBlow, EndsHoweverItIsConfigured) {
    M3BoardConfig& config = MatchDependencies::Instance().BoardConfig;
    // A copy to restore after the loop, as later tests read the same object.
    const M3BoardConfig usual = config;
    struct Case {
        FirefliesStrategyType fireflies;
        FinalBlowStrategyType strategy;
        int count;
        int moves;
    };
    using enum FirefliesStrategyType;
    // Up to 59 moves are left over on a board of twelve marbles, so a finale that needed a fresh
    // marble for each move at once would never finish. The last case wins with its only move and
    // has nothing to turn into bonuses.
    for (const Case& settings :
         {Case{All, FinalBlowStrategyType::UseLevelLimits, 0, 60},  // more moves than marbles
          Case{All, FinalBlowStrategyType::UseConstant, 0, 5}, Case{None, FinalBlowStrategyType::UseLevelLimits, 0, 60},
          Case{None, FinalBlowStrategyType::UseConstant, 3, 5},
          Case{All, FinalBlowStrategyType::UseLevelLimits, 0, 1}}) {
        config.FirefliesStrategy = settings.fireflies;
        config.FinalBlowStrategy = settings.strategy;
        config.FinalBlowBonusCount = settings.count;
        TestBoard board(Full, WinByTwoReds(settings.moves, true));
        board.Tap(2, 0);
        board.Session().Wait(120);
        EXPECT_EQ(CountOf(board, "ShowVictoryScreen"), 1) << settings.moves << " moves, " << settings.count;
        EXPECT_EQ(board.MovesLeft(), 0) << "every move has become a bonus";
    }
    config = usual;
}

TEST(FinalBlow, FiresEveryBonusBeforeTheLevelEnds) {
    for (std::uint64_t seed = 1; seed <= 20; ++seed) {
        // Other seeds bring other refills and bonuses. Nineteen moves are left for twelve marbles,
        // so bonuses can't all be placed at one time.
        TestBoard board(Full, WinByTwoReds(20, true), {.seed = seed});  // more moves than marbles
        board.Tap(2, 0);
        board.Session().Wait(120);
        EXPECT_EQ(CountOf(board, "ShowVictoryScreen"), 1);
        // These are the letters bonuses are drawn with, so none may be left on the board.
        for (const std::string& row : board.Now()) EXPECT_EQ(row.find_first_of("KESIL"), std::string::npos) << seed;
    }
}

TEST(FinalBlow, LeavesATierForTheNext) {
    // Seven moves after the first win show that the second tier starts with its own limit: the
    // three left over are neither added nor turned into bonuses.
    TestBoard board(TestBoard::Level(TestBoard::Tier(Full, WinByTwoReds(4)), TestBoard::Tier(Full, WinByTwoReds(7))));
    board.Tap(2, 0);
    EXPECT_FALSE(board.IsWon());
    EXPECT_EQ(board.TierIndex(), 1);
    EXPECT_EQ(board.MovesLeft(), 7);
    EXPECT_EQ(CountOf(board, "OnLevelWin"), 0);
    board.Tap(2, 0);
    EXPECT_TRUE(board.IsWon());
}

TEST(FinalBlow, LeavesNothingBehindWhenTheLevelIsLeft) {
    TestBoard board(Full, WinByTwoReds(4, true));
    board.Session().Tap({2, 0});
    board.Session().Wait(3);  // the banner is up, and a tap would skip the rest
    ASSERT_EQ(CountOf(board, "CreateTapToSkipPopup"), 1);
    // Sets the speed a skip would set, so that leaving has something to put back.
    platform::Clock::SetScale(70);
    board.Session().Leave();
    EXPECT_EQ(CountOf(board, "HideTapToSkipPopup"), 1);
    EXPECT_EQ(CountOf(board, "SetInteractionState"), 2);
    EXPECT_EQ(platform::Clock::Scale(), 1);
    // Gives anything still scheduled time to run: a victory screen now would come from a level
    // already left.
    board.Session().Wait(30);
    EXPECT_EQ(CountOf(board, "ShowVictoryScreen"), 0);
}

}  // namespace
}  // namespace engine
