/*
 * Feeds the info panel with moves, tasks and level numbers and reads the outcome back from its
 * object tree by child names. Each test gets a new panel made from the template. The level index
 * in the profile decides whether a level is marked as hard and how many coins are shown, so it is
 * set before the panel is asked to use it.
 */
#include "meta/level/hud/info_panel.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "meta_test.h"
#include "platform/templates.h"

namespace meta {
namespace {

class InfoPanelTest : public MetaTest {
protected:
    bool IsWarning() const {
        return panel.GetObject().Child("Panel")->Child("Badge")->Child("Moves Glow")->IsActiveSelf();
    }
    // The numbers that are shown, of goals or of coins.
    std::vector<std::string> Numbers() const {
        // Entries that are switched off are skipped, so the list holds just those in use, in the
        // order of the children.
        std::vector<std::string> numbers;
        for (const platform::Object* goal :
             panel.GetObject().Child("Panel")->Child("Sheet")->Child("Goals")->Children())
            if (goal->IsActiveSelf()) numbers.push_back(goal->Child("Counter")->Find<stage::TextView>()->Text());
        return numbers;
    }

    InfoPanel& panel = platform::Templates::Make<InfoPanel>("Info Panel");
};

TEST_F(InfoPanelTest, WarnsWhenFewMovesAreLeft) {
    // The warning begins at five moves; 6 and 5 stand on the two sides of that limit.
    for (const auto& [moves, warns] : {std::pair(20, false), {6, false}, {5, true}, {1, true}}) {
        panel.SetMoves(moves);
        EXPECT_EQ(IsWarning(), warns) << moves;
    }
    // The loop ended at one move with the glow on, so this call has to put it out.
    panel.SetMovesEndless();
    EXPECT_FALSE(IsWarning());
}

TEST_F(InfoPanelTest, SaysWhichLevelIsHard) {
    for (const auto& [level, isHard] : {std::pair(10, false), {11, true}, {12, false}}) {
        game::UserData::SetLevelIndex(level);
        panel.Setup();
        EXPECT_EQ(panel.GetObject().Child("Panel")->Child("Hard Level")->IsActiveSelf(), isHard) << level;
    }
}

TEST_F(InfoPanelTest, CountsWhatIsLeftAndThenTheCoins) {
    using engine::M3TaskKind;
    for (const auto& [won, coins] :
         {std::pair(10, game::UserData::CoinsFromLevel), {11, game::UserData::CoinsFromHardLevel}}) {
        panel.ResetTasks();
        // In the second round the coin entry of the first is still there, so the reset gets a
        // moment to take effect before new tasks come.
        Play(0.1);
        panel.AddTask(M3TaskKind::Box, {.targetProgress = 8});
        panel.AddTask(M3TaskKind::Ice, {.targetProgress = 3});
        panel.RefreshTask(M3TaskKind::Box, {.curProgress = 6, .targetProgress = 8});
        // Box shows 8 - 6 = 2, and Ice, without progress, 3 - 0 = 3.
        EXPECT_THAT(Numbers(), testing::ElementsAre("2", "3"));
        // The index has already moved on when the coins are shown, so they belong to the level
        // before it: index 12 pays for the hard level 11.
        game::UserData::SetLevelIndex(won + 1);
        panel.SwitchTasksToCoins();
        EXPECT_THAT(Numbers(), testing::ElementsAre(std::to_string(coins)));
    }
}

// The panel is hidden when moves run out, and behind the shop.
TEST_F(InfoPanelTest, ShowsWhatIsDoneAlsoWhenItComesBack) {
    using engine::M3TaskKind;
    // Looks at the first entry's checkmark after the panel has been switched off and on again, so
    // the mark must outlast that.
    const auto isChecked = [this] {
        panel.GetObject().SetActive(false);
        panel.GetObject().SetActive(true);
        Play(0.5);
        return panel.GetObject()
            .Child("Panel")
            ->Child("Sheet")
            ->Child("Goals")
            ->Children()
            .front()
            ->Child("Checkmark")
            ->IsActiveSelf();
    };
    panel.AddTask(M3TaskKind::Box, {.targetProgress = 8});
    EXPECT_FALSE(isChecked());
    panel.RefreshTask(M3TaskKind::Box, {.curProgress = 8, .targetProgress = 8});
    EXPECT_TRUE(isChecked());
    game::UserData::SetLevelIndex(1);
    panel.SwitchTasksToCoins();
    // The first entry now stands for coins and must not inherit the mark of the finished task.
    EXPECT_FALSE(isChecked());
}

}  // namespace
}  // namespace meta
