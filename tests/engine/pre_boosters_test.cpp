/*
 * Tests how boosters granted before a level find their way onto the board. Most tests grant some,
 * let game time pass in steps and compare the board's text rows or count letters in them.
 * Placement takes time, so the waits matter: a short one catches boosters still on their way, a
 * long one shows the final board.
 */
#include "engine/rules/boosters/pre_boosters.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "platform/frame_loop.h"

namespace engine {
namespace {

const Rows Marbles{"R B R B R", "R B R B R"};

// Compares with the first letter of word only, so a piece written with more than one character is
// counted by any matching character in it.
int CountOf(const TestBoard& board, std::string_view word) {
    int count = 0;
    for (const std::string& row : board.Now())
        for (const char letter : row) count += letter == word[0];
    return count;
}

// Granted by the screen before the level, and put on the board as at the start of a turn.
void Grant(TestBoard& board, const std::map<PreBoosterType, int>& bonuses) {
    for (const auto& [type, count] : bonuses) board.Session().Host().ui.AddPreBonusByType(type, count);
    board.Engine().preBoosters.CheckAvailablePreboosters();
    board.Engine().preBoosters.ConfigPreBoosters();
}

TEST(PreBoosters, ArePlacedOneAfterTheOther) {
    TestBoard board(Marbles);
    Grant(board, {{PreBoosterType::Bomb, 1}, {PreBoosterType::Spring, 1}});
    // At 0.3 seconds the bomb has landed and the spring has not, which is the gap in which the tap
    // below must do nothing.
    board.Session().Wait(0.3);
    EXPECT_EQ(CountOf(board, "E"), 1);
    EXPECT_EQ(CountOf(board, "I"), 0);
    const Rows before = board.Now();
    board.Session().Tap({0, 0});  // the board takes no input meanwhile
    board.Session().Wait(0.1);
    EXPECT_EQ(board.Now(), before);
    board.Session().Wait(1);
    EXPECT_EQ(CountOf(board, "I"), 1);
    const auto& events = board.Session().Host().record.events;
    EXPECT_EQ(std::ranges::count_if(events, [](const auto& event) { return event["name"] == "boosterUsed"; }), 2);
}

TEST(PreBoosters, WaitForEnoughMarbles) {
    // Two marbles and two other pieces don't give two of these boosters the room they need, so the
    // rows must stay as they were.
    TestBoard board({"R R", "X3 X3"});
    Grant(board, {{PreBoosterType::KitePlusBomb, 2}});
    board.Session().Wait(3);
    EXPECT_EQ(board.Now(), (Rows{"R R", "X3 X3"}));
    EXPECT_FALSE(board.Engine().preBoosters.HaveSavingBonus()) << "without room it saves nobody";
}

TEST(PreBoosters, AreUsedUpByTheirLevel) {
    TestBoard board(Marbles, {}, {.preBoosters = {{PreBoosterType::Bomb, 1}}});
    board.Settle();
    EXPECT_EQ(CountOf(board, "E"), 1);
    board.Session().Restart();
    board.Tap(0, 0);
    EXPECT_EQ(CountOf(board, "E"), 0);
}

// A second double kite in the same level is used up as well, though its effect is shown only once.
TEST(PreBoosters, AreUsedEachTimeTheyAreTakenAlong) {
    TestBoard board(Marbles);
    for (const int times : {1, 2}) {
        Grant(board, {{PreBoosterType::DoubleKite, 1}});
        // Grant has already configured the boosters once. Doing it again must not place the same
        // one twice, so the count is 1 after the first round and 2 after the second.
        board.Engine().preBoosters.ConfigPreBoosters();
        EXPECT_EQ(std::ranges::count(board.Session().Host().record.calls, "OnPreBonusPlaced"), times);
    }
}

TEST(PreBoosters, EndWithTheirBoard) {
    TestBoard board(Marbles);
    Grant(board, {{PreBoosterType::Bomb, 3}});
    // Short enough that the three bombs are still pending when the restart comes. The tap at the
    // end shows that the new board accepts input again.
    board.Session().Wait(0.05);
    board.Session().Restart();
    board.Settle();
    EXPECT_EQ(board.Now(), Marbles);
    board.Tap(0, 0);
    EXPECT_NE(board.Now(), Marbles);
}

TEST(PreBoosters, MayBeOnTheirWayWhenTheGameIsClosed) {
    TestBoard board(Marbles);
    Grant(board, {{PreBoosterType::Bomb, 3}});
    // There is no expectation here: the test passes if the reset, and then the board's
    // destruction, get by with placements pending.
    platform::FrameLoop::Reset();
}

TEST(PreBoosters, ChooseAgainWhenTheirMarbleHasGone) {
    // The surviving marble is at one end and then at the other, so a first choice of the same
    // column can be right in at most one of the two runs.
    for (const int left : {0, 4}) {
        TestBoard board({"R B O Y G"});
        M3EngineLine& engine = board.Engine();
        engine.preBoosters.Grant(PreBoosterType::Lightning, 1);
        engine.preBoosters.ConfigPreBoosters();
        for (int column = 0; column < 5; ++column)
            if (column != left)
                engine.board.SetElementAt({0, column}, &engine.board.MakePiece(M3ElementKind::Souvenir, {0, column}));
        board.Session().Wait(2);
        for (int column = 0; column < 5; ++column)
            EXPECT_EQ(board.At(0, column)->kind, column == left ? M3ElementKind::Lightning : M3ElementKind::Souvenir);
    }
}

TEST(PreBoosters, LeaveTheCoinsThatAGoalMayNeed) {
    TestBoard board(Marbles);
    // Only the upper row turns into coins. The five marbles below have room for all three
    // boosters, so none may land in the upper row.
    for (int column = 0; column < 5; ++column) board.At(0, column)->color = M3Color::Coin;
    Grant(board, {{PreBoosterType::KitePlusBomb, 2}, {PreBoosterType::Lightning, 1}});
    board.Session().Wait(4);
    for (int column = 0; column < 5; ++column) EXPECT_EQ(board.At(0, column)->kind, M3ElementKind::Marble);
}

}  // namespace
}  // namespace engine
