/*
 * Checks what play earns: praise for points, coins for a win, and room objects. Four tests call
 * the rules directly on an engine with no level open, while a fake screen notes what it is told to
 * show. Counting coins taken from a board needs real matches and a win, so that test plays through
 * TestBoard instead.
 */
#include <gmock/gmock.h>

#include "engine/board/main_flow_wrapper.h"
#include "engine/board_fixture.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/player_progress.h"
#include "engine/rules/coins.h"
#include "engine/rules/pieces/room_objects.h"
#include "engine/rules/scores.h"
#include "engine/turn/m3_engine_line.h"
#include "platform/clock.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

// Entries of coins and times belong together by index, one pair for a flying object.
class ScreenThatRemembers : public MatchUIBase {
public:
    void ShowCongratulation(platform::Vector2, int level, double) override { praise = level; }
    void ShowFlyingObject(const M3FlyingUIObject& object, std::function<void()>) override {
        coins.push_back(object.count);
        times.push_back(platform::Clock::Now());
    }

    int praise = 0;
    std::vector<int> coins;
    std::vector<double> times;
};

class RoomWithAnEvent : public PlayerProgress {
public:
    bool NeedsRoomObjects() const override { return true; }
};

// An engine without a level, for rules that need none.
class Earnings : public testing::Test {
protected:
    Earnings() {
        platform::FrameLoop::Reset();
        engine = platform::Object::Make("Match 3").Add<M3EngineLine>(MatchScene{.ui = &ui, .progress = &progress});
    }

    // Declared before engine, which is handed their addresses: members are destroyed in reverse,
    // so the engine reference goes first.
    ScreenThatRemembers ui;
    RoomWithAnEvent progress;
    platform::Ref<M3EngineLine> engine;
};

TEST_F(Earnings, AMatchLoopIsPraisedByItsPoints) {
    for (const auto& [points, praise] : {std::pair(2499, 0), {2500, 1}, {4999, 1}, {5000, 2}, {9999, 2}, {10000, 3}}) {
        ui.praise = 0;
        engine->scores.StartMatchLoop();
        engine->scores.ScoreEarnedThisLoop(60, 0);
        // Two gains make up the total, so that the loop's sum is judged: 2500 comes as 60 and
        // 2440, neither of which would earn praise alone.
        engine->scores.ScoreEarnedThisLoop(points - 60, 1);
        engine->scores.FinishMatchLoop();
        EXPECT_EQ(ui.praise, praise) << points;
    }
}

TEST_F(Earnings, AWinPaysItsCoinsInPortions) {
    engine->coins.Configure({.CoinRewardWinCount = 25, .CoinRewardWinPerCoinCount = 3});
    engine->coins.GenerateWinCoinRewardAtPositionAndDelay({}, 1);
    EXPECT_EQ(engine->coins.CoinsCollected(), 25);

    engine->mainFlow.OnComplete(nullptr);
    engine->mainFlow.StartMainFlow();
    platform::FrameLoop::RunFor(3);
    // 25 coins in threes are eight portions and one coin over. Nine portions have eight gaps, so
    // 0.8 seconds from first to last means 0.1 a gap.
    EXPECT_THAT(ui.coins, testing::ElementsAre(3, 3, 3, 3, 3, 3, 3, 3, 1));
    ASSERT_EQ(ui.times.size(), 9U);
    EXPECT_NEAR(ui.times.back() - ui.times.front(), 0.8, 0.02);
}

TEST_F(Earnings, APuzzlePaysNoCoins) {
    Changeable(engine->level).levelKind = M3LevelKind::Puzzle;
    engine->coins.GivePlayerCoinAt({}, 0, 1, true);
    EXPECT_EQ(engine->coins.CoinsCollected(), 0);
}

TEST(CoinsOnABoard, AreWonWithItWhenTheyAreLeft) {
    TestBoard board({"R R B P", "B P Y Y", "G G Y Y"}, [](M3TierModel& tier) {
        tier.Marble1Color = M3Color::Marble3;
        tier.Marble1Goal = 2;
        // The four Y cells become coins and form one group of five with the coin at (0, 3). The
        // coin at (1, 0) touches no other, so a tap on the group leaves it.
        for (const int row : {1, 2})
            for (const int column : {2, 3}) PieceOf(tier, row, column).Color = M3Color::Coin;
        PieceOf(tier, 0, 3).Color = M3Color::Coin;
        PieceOf(tier, 1, 0).Color = M3Color::Coin;
        FillFromAbove(tier);
    });
    const Coins& coins = board.Engine().coins;
    board.Tap(1, 2);
    EXPECT_EQ(coins.MarblesTaken(), 5);
    board.Session().Restart();
    EXPECT_EQ(coins.MarblesTaken(), 0);
    board.Tap(0, 0);
    ASSERT_TRUE(board.IsWon());
    // The five grouped coins and the lone one: winning takes in even what no tap could match.
    EXPECT_EQ(coins.MarblesTaken(), 6);
    board.Session().Wait(60);
    EXPECT_EQ(coins.MarblesTaken(), 6) << "those that the last blow hits are among them";
}

TEST_F(Earnings, ATierHandsOutFewRoomObjects) {
    const auto handedOut = [this](bool atTierStart) {
        int count = 0;
        for (int i = 0; i < 1000; ++i) count += engine->roomObjects.GenerateRoomObject(atTierStart);
        return count;
    };
    EXPECT_EQ(handedOut(true), 5);
    // The two ways of asking have limits of their own; a shared one would leave nothing for this
    // second count.
    EXPECT_EQ(handedOut(false), 5);
}

}  // namespace
}  // namespace engine
