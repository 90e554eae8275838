#include "meta/level/tutorial/level_tutorials.h"

#include <gmock/gmock.h>

#include "board_fixture.h"
#include "engine/ports/match_manager_base.h"

namespace meta {
namespace {

using engine::TestBoard;
using engine::UIHelpDialogType;

// The first level with a shovel teaches to dig granite away.
TEST(LevelTutorialsTest, HoldTheTurnOnlyForAPieceThatIsThere) {
    const auto mayBeginWithTheMarble = [](const engine::Rows& rows) {
        const TestBoard board(rows, {}, {.levelIndex = 10});
        platform::Object::Make("Shovel");
        LevelTutorials tutorials;
        tutorials.SetupLevelTierTutorials(10, 0);
        EXPECT_TRUE(tutorials.IsTutorialActive());
        return tutorials.CanProcessTutorialElementTurn(board.At(0, 0), 0);
    };
    EXPECT_FALSE(mayBeginWithTheMarble({"R R N", "B P Y"}));
    EXPECT_TRUE(mayBeginWithTheMarble({"R R G", "B P Y"}));
}

TEST(LevelTutorialsTest, SpeakOfBombsThatGoTogetherOnceTheFingerHasShownThemTwice) {
    const TestBoard board({"E E R", "B P Y"}, {}, {.levelIndex = 5});
    const int& count = board.Engine().manager.counters.wasShownBombsMatchDoubleCount;
    LevelTutorials tutorials;
    tutorials.ShowBombMatchHelpDialogIfNeeded();
    EXPECT_EQ(count, 0) << "the finger has yet to come";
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
    count = -2;
    LevelTutorials tutorials;
    for (const int expected : {-1, 0}) {
        tutorials.ShowBombMatchHelpDialogIfNeeded();
        EXPECT_EQ(count, expected);
        EXPECT_EQ(tutorials.CurHelpDialogType(), UIHelpDialogType::None);
    }
}

}  // namespace
}  // namespace meta
