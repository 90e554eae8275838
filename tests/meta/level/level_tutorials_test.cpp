/*
 * Runs the level tutorials on small boards written as rows of letters and checks which turns they
 * allow, what they say and when they point at something. The tutorials take no board when they are
 * constructed, so each test makes its board first. Some tests read counters of the match manager,
 * others count the calls that the host records while the frame loop runs. The last part plays
 * scenarios of speeches and pauses through SpeakingLevel.
 */
#include "meta/level/tutorial/level_tutorials.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/board/turn_facts.h"
#include "engine/ports/match_manager_base.h"
#include "meta/level/tutorial/booster_highlight.h"
#include "platform/frame_loop.h"

namespace meta {
namespace {

using engine::TestBoard;
using engine::UIHelpDialogType;

// How often the screen is asked for something within so many seconds.
int Asked(TestBoard& board, std::string_view operation, double seconds) {
    // Clearing first means that just the calls made during these seconds count; a request made
    // before, even by the line above the call to Asked, is dropped.
    std::vector<std::string>& calls = board.Session().Host().record.calls;
    calls.clear();
    platform::FrameLoop::RunFor(seconds);
    return static_cast<int>(std::ranges::count(calls, operation));
}

TEST(LevelTutorialsTest, HoldTheTurnOnlyForAPieceThatCanStartIt) {
    // Asks about the same R at (0, 0) each time, so the answer depends on the level and on the
    // rest of the board.
    const auto mayBeginWithTheMarble = [](int level, const engine::Rows& rows) {
        const TestBoard board(rows, {}, {.levelIndex = level});
        platform::Object::Make("Shovel");
        LevelTutorials tutorials;
        tutorials.SetupLevelTierTutorials(level, 0);
        EXPECT_TRUE(tutorials.IsTutorialActive());
        return tutorials.CanProcessTutorialElementTurn(board.At(0, 0), 0);
    };
    constexpr int DigGraniteAway = 10, TapCoinsInTheSecondRow = 7;
    // The turn is held for the N, so the marble is refused. With a G in its place nothing on the
    // board can start the lesson, and the marble may go.
    EXPECT_FALSE(mayBeginWithTheMarble(DigGraniteAway, {"R R N", "B P Y"}));
    EXPECT_TRUE(mayBeginWithTheMarble(DigGraniteAway, {"R R G", "B P Y"}));
    // Here the three G side by side in the second row are what the turn is held for; a B between
    // them breaks the group and frees the marble.
    EXPECT_FALSE(mayBeginWithTheMarble(TapCoinsInTheSecondRow, {"R R R B P B", "B P Y G G G"}));
    EXPECT_TRUE(mayBeginWithTheMarble(TapCoinsInTheSecondRow, {"R R R B P B", "B P Y G B G"}));
}

TEST(LevelTutorialsTest, SpeakOfBombsThatGoTogetherOnceTheFingerHasShownThemTwice) {
    const TestBoard board({"E E R", "B P Y"}, {}, {.levelIndex = 5});
    // A reference into the manager, so each later read sees the current value.
    const int& count = board.Engine().manager.counters.wasShownBombsMatchDoubleCount;
    LevelTutorials tutorials;
    tutorials.ShowBombMatchHelpDialogIfNeeded();
    EXPECT_EQ(count, 0) << "the finger has yet to come";
    // The count stays 0 for two rounds of finger and dialog and rises to 1 in the third, after
    // which the bomb dialog is the current one.
    for (const int expected : {0, 0, 1}) {
        tutorials.CheckFingersTutorial();
        tutorials.ShowBombMatchHelpDialogIfNeeded();
        EXPECT_EQ(count, expected);
    }
    EXPECT_EQ(tutorials.CurHelpDialogType(), UIHelpDialogType::EvoBombMatch);
}

TEST(LevelTutorialsTest, KeepSilentAboutBombsUntilTheirCounterHasRisenToZero) {
    const TestBoard board({"E E R", "B P Y"}, {}, {.levelIndex = 6});
    int& count = board.Engine().manager.counters.wasShownBombsMatchDoubleCount;
    // Below zero each call just adds one, from -2 to -1 to 0, and no dialog opens, not even on the
    // call that reaches zero.
    count = -2;
    LevelTutorials tutorials;
    for (const int expected : {-1, 0}) {
        tutorials.ShowBombMatchHelpDialogIfNeeded();
        EXPECT_EQ(count, expected);
        EXPECT_EQ(tutorials.CurHelpDialogType(), UIHelpDialogType::None);
    }
}

TEST(LevelTutorialsTest, PointAtTheBombOfItsLevelUntilTheBoardIsHandedOverAgain) {
    TestBoard board({"R B", "P Y", "R B", "P Y", "R B", "P Y", "R B P E"}, {}, {.levelIndex = 12});
    LevelTutorials tutorials;
    tutorials.CheckFingersTutorialBeforePlayerTurn();
    // Seven seconds have room for three effects that are three seconds apart, such as at 0, 3 and
    // 6.
    EXPECT_EQ(Asked(board, "ShowEffect", 7), 3) << "every three seconds";
    // The second call ends the pointing, so the same seven seconds bring nothing.
    tutorials.CheckFingersTutorialBeforePlayerTurn();
    EXPECT_EQ(Asked(board, "ShowEffect", 7), 0);
}

TEST(LevelTutorialsTest, RemindOfABoosterOnceWhenFiveMovesAreLeftForMuch) {
    const auto reminders = [](int levelIndex, int goal) {
        const auto plan = [goal](engine::M3TierModel& tier) {
            tier.TurnLimit = 5;
            tier.Marble1Goal = goal;
        };
        const TestBoard board({"R R", "B P"}, plan, {.levelIndex = levelIndex});
        LevelTutorials tutorials;
        std::vector<std::string> said;
        // Catches the text instead of showing it, so the test can compare what was said.
        tutorials.remind = [&](auto, const char* text) { said.emplace_back(text); };
        // The second call must add nothing, as the list is expected to hold a single text.
        for (int i = 0; i < 2; ++i) tutorials.CheckBoostersFiveMoves();
        return said;
    };
    // With five moves left, a goal of 6 at level index 24 brings the reminder. The two silent
    // cases each lower one number by one: the level to 23, or the goal to 5, which is no more than
    // the moves left.
    EXPECT_THAT(reminders(24, 6), testing::ElementsAre("match_available_booster"));
    EXPECT_THAT(reminders(23, 6), testing::IsEmpty());
    EXPECT_THAT(reminders(24, 5), testing::IsEmpty());
}

TEST(LevelTutorialsTest, PointAtABoosterOnlyWhenItWouldWin) {
    using engine::M3BoosterKind, engine::M3TaskKind, engine::M3TierModel;
    // Returns a change that runs later, when the board is built, so count is captured by value.
    const auto reds = [](int count) {
        return [count](M3TierModel& tier) {
            tier.Marble1Color = engine::M3Color::Marble3;
            tier.Marble1Goal = count;
        };
    };
    // Puts one snow blocker in row 0 for each entry, from column 0 on, with the entry as its
    // lives: {1, 1} covers two cells, {2} covers one that needs two hits.
    const auto snow = [](std::vector<int> lives) {
        return [lives](M3TierModel& tier) {
            tier.Task1Kind = M3TaskKind::Snow;
            for (int column = 0; column < static_cast<int>(lives.size()); ++column)
                engine::CellOf(tier, 0, column).Blocker = {{engine::M3BlockerKind::kCell, lives[column]},
                                                           engine::M3CellBlockerKind::Snow};
        };
    };
    // An empty booster means that none may be pointed at, and moves is 2 unless a case says
    // otherwise. In the last two cases 10 reds are wanted: eight on the board bring out the UFO,
    // seven don't.
    struct {
        const char* what;
        engine::Rows rows;
        TestBoard::Change goal;
        std::optional<M3BoosterKind> booster;
        int moves = 2;
    } const cases[]{
        {"the last marble stands alone", {"R B B P"}, reds(1), M3BoosterKind::Shovel},
        {"a move takes it", {"R R B P"}, reds(1), {}},
        {"a bomb reaches it", {"R E B P"}, reds(1), {}},
        {"two are missing", {"R B B R"}, reds(2), {}},
        {"three moves are left", {"R B B P"}, reds(1), {}, 3},
        {"one thin snow", {"R B B P"}, snow({1}), M3BoosterKind::Shovel},
        {"one thick snow", {"R B B P"}, snow({2}), {}},
        {"two of them", {"R B B P"}, snow({1, 1}), {}},
        {"most of many", {"R R R R", "R R R R"}, reds(10), M3BoosterKind::UFO, 3},
        {"too few of many", {"R R R R", "R R R B"}, reds(10), {}, 3},
    };
    for (const auto& each : cases) {
        const TestBoard board(each.rows, [&](M3TierModel& tier) {
            each.goal(tier);
            tier.TurnLimit = each.moves;
        });
        // The function takes no board, so each case has to have its own in place before asking.
        EXPECT_EQ(BoosterThatWouldWin(), each.booster) << each.what;
    }
}

// ---- What the characters say

engine::ScenarioItem Speech(int afterTurn) { return {.kind = "dialog", .after_turn = afterTurn}; }
engine::ScenarioItem Pause(double seconds) { return {.kind = "delay", .duration = seconds}; }

// A level whose start scenario comes from the test and whose win scenario is one speech. The
// dialogs are filed under level 8, the same number as the board's levelIndex. The board is
// declared first, so it is there before the tutorials and outlasts them.
struct SpeakingLevel {
    explicit SpeakingLevel(const std::vector<engine::ScenarioItem>& scenario) {
        tutorials.TakeDialogs(
            engine::DialogsHolder{{{.level = 8, .tier = 0, .startScenario = scenario, .winScenario = {Speech(0)}}}});
    }
    int SpeechesAfter(int moves, bool isHandedOver, double seconds = 1) {
        // The turn count is set directly, without playing any moves.
        engine::Changeable(board.Engine().turn).turnsMaked = moves;
        tutorials.RunTutorialDialogs(isHandedOver);
        return Asked(board, "ShowDialogTooltip", seconds);
    }

    TestBoard board{{"R R", "B P"}, {}, {.levelIndex = 8}};
    LevelTutorials tutorials;
};

TEST(ScenariosTest, SpeakAfterTheirMoveOnce) {
    SpeakingLevel level({Speech(2)});
    // Handing over the board at move 0 brings no speech yet, and neither does move 1. Move 2
    // brings it, and asking again at the same count must not repeat it.
    EXPECT_EQ(level.SpeechesAfter(0, true), 0);
    EXPECT_EQ(level.SpeechesAfter(1, false), 0);
    EXPECT_EQ(level.SpeechesAfter(2, false), 1);
    EXPECT_EQ(level.SpeechesAfter(2, false), 0);
}

TEST(ScenariosTest, TakeTheirTimeAndGiveWayToTheNext) {
    SpeakingLevel level({Speech(0), Pause(1.5), {.kind = "a dance"}, Speech(0)});
    // 1.4 seconds end just before the pause of 1.5 does, so only the first speech is heard.
    EXPECT_EQ(level.SpeechesAfter(0, true, 1.4), 1);
    EXPECT_EQ(level.SpeechesAfter(0, true, 1.4), 1) << "from the beginning";
    // After 1.4 seconds 0.1 of the pause remains; then the unknown kind is passed over and the
    // last speech comes. The run that was replaced must add nothing to it.
    EXPECT_EQ(Asked(level.board, "ShowDialogTooltip", 5), 1);
    level.tutorials.PlayWinScenario();
    EXPECT_EQ(Asked(level.board, "ShowDialogTooltip", 1), 1);
}

}  // namespace
}  // namespace meta
