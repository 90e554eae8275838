#include <cmath>

#include "lab_test.h"

#include "game/profile/level_progress.h"
#include "game/profile/wallet.h"

namespace gamelab {
namespace {

TEST(CheatsSection, FillsItsRows) {
    tools::CheatsSection section("A", "B");
    const auto nothing = [] {};
    section.AddLineBreaker().AddButton(std::string(13, 'a'), nothing).AddButton(std::string(13, 'b'), nothing);
    section.AddButton("c", nothing).AddLineBreaker().AddLineBreaker().AddLabel(std::string(99, 'd'));
    std::vector<std::vector<long>> widths;
    for (const auto& row : section.BuildRows(900)) {
        widths.emplace_back();
        for (const auto& placed : row) widths.back().push_back(std::lround(placed.width));
    }
    EXPECT_EQ(widths, (std::vector<std::vector<long>>{{450, 450}, {900}, {900}}));
}

TEST(CheatsSection, HandsOverWhatIsTyped) {
    tools::CheatsSection section("A", "B");
    std::vector<double> heard;
    const auto hear = [&](double value) { heard.push_back(value); };
    section.AddButtonInt("Whole", hear).AddButtonFloat("Any", hear).AddSlider("Part", hear, 0, 1, 0.5);
    section.AddValueChangeShortcut("Value", 10, hear, {1, 5});
    for (const char* typed : {"7", " (5) ", "1,000", "1e3", "x", "", "2.5", "99999999999"})
        section.Find("Whole")->onUse(typed);
    section.Find("Any")->onUse("2.5");
    section.Find("Part")->onUse("3");
    section.Find("-5")->onUse("");
    section.Find("+1")->onUse("");
    EXPECT_EQ(heard, (std::vector<double>{7, -5, 1000, 1000, 2.5, 1, 5, 6}));
}

class CheatsTest : public LabTest {
protected:
    void Start() {
        StartGame();
        ReachRoom();
    }
};

TEST_F(CheatsTest, StandNowhereInAPlayersBuild) {
    Start();
    Do("key `");
    EXPECT_FALSE(Sees("Resources"));
    EXPECT_TRUE(lab->Answer("cheat \"Coins/+1\"").contains("error"));
}

TEST_F(CheatsTest, AllWork) {
    options.settings = {{"useCheats", "true"}};
    Start();
    Do("key `");
    Do("wait 0.1");
    EXPECT_TRUE(Sees("Resources"));
    Do("press Coins");
    Do("wait 0.1");
    const int coins = game::UserData::CoinsCount();
    Do("press +1000");
    EXPECT_EQ(game::UserData::CoinsCount(), coins + 1000);
    Do("key `");
    EXPECT_FALSE(Sees("Resources"));

    tools::Cheats::InitDemo();
    Do("key `");
    Do("wait 0.1");
    for (const char* tab :
         {"Demo Toggles", "Demo Sliders", "Demo Buttons with Input", "Demo Value Change Shortcut", "Default"}) {
        Do(std::string("press \"") + tab + "\"");
        Do("wait 0.1");
    }
    Do("key `");

    for (const char* cheat : {"Coins/: 0",
                              "Coins/+1",
                              "Crystals/+100",
                              "Crystals/: 0",
                              "Lives/-1",
                              "Lives/+1",
                              "Inf. 2 hours",
                              ">10",
                              "10<",
                              "<",
                              ">",
                              "Match3/1",
                              "Match3/Win",
                              "Match3/Lose",
                              "Match3/Lightning/+1",
                              "DoubleKite/-1",
                              "KitePlusBomb/+1",
                              "Shovel/+1",
                              "Tornado/+1",
                              "UFO/+1",
                              "CROSS/-1",
                              "WinStreak/+1",
                              "WinStreak/-1",
                              "OVIX in 30 sec",
                              "OVIX in 1 min",
                              "Levels_B",
                              "Levels_A",
                              "Seconds/+10",
                              "Minutes/+1",
                              "Days/+10",
                              "Time Shift/Reset Time",
                              "Room Objects Event/Reset Time",
                              "Room Objects Event/+100",
                              "Room Objects Event/-100",
                              "WinStreak Reset",
                              "App Update",
                              "Clear purchesed inapps",
                              "Delete PPrefs",
                              "Reset Offers"})
        Do(std::string("cheat \"") + cheat + "\"");
    EXPECT_EQ(game::UserData::CoinsCount(), 1);
    EXPECT_EQ(game::UserData::GetLevelIndex(), 1);
    EXPECT_EQ(Do("errors"), Json::array());

    Do("cheat Third");
    Do("wait 3");
    EXPECT_TRUE(Sees("Select Room Window"));
    Do("cheat \"Reset Variatives\"");
    Do("wait 1");
    Do("cheat Last");
    Do("wait 5");
    Do("cheat \"Reset Progress\"");
    Do("until \"Welcome Window\" 20");
}

}  // namespace
}  // namespace gamelab
