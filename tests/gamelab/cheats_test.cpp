/*
 * Tests the cheats from the single section up to the window in the running game. The first tests
 * build a section or a menu by hand and call its handlers directly. The others start the game
 * through CheatsTest, use cheats by name or by pressing them in the window, and compare the
 * profile, the screen or the calls to outside services. Cheats are there only if the setting was
 * given before the game started. Several tests change values step by step, so the order of their
 * commands matters.
 */
#include <cmath>

#include "engine/turn/m3_engine_line.h"
#include "game/profile/boosters.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/test_groups.h"
#include "game/profile/wallet.h"
#include "game/profile/win_streak.h"
#include "game/settings/game_settings.h"
#include "game/shop/vq_purchase.h"
#include "lab_test.h"
#include "meta/ports/cheat_menu.h"
#include "meta/room/room_manager.h"
#include "platform/frame_loop.h"

namespace gamelab {
namespace {

namespace UserData = game::UserData;

// Line breakers at the start or in a row make no empty rows. Two captions of 13 letters share the
// 900 units as 450 each, the short button after them moves to a row of its own and is stretched to
// 900, and the label of 99 letters is held to the same width.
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
    // Whole numbers may carry spaces, thousands commas or an exponent, and brackets make them
    // negative, so " (5) " is heard as -5. Text, nothing at all, a fraction and a number too large
    // for an int do not reach the handler.
    for (const char* typed : {"7", " (5) ", "1,000", "1e3", "x", "", "2.5", "99999999999"})
        section.Find("Whole")->onUse(typed);
    section.Find("Any")->onUse("2.5");
    // The slider runs from 0 to 1, so the typed 3 is heard as 1.
    section.Find("Part")->onUse("3");
    // The shortcut keeps its value between presses: 10 becomes 5, and the next +1 makes it 6.
    section.Find("-5")->onUse("");
    section.Find("+1")->onUse("");
    EXPECT_EQ(heard, (std::vector<double>{7, -5, 1000, 1000, 2.5, 1, 5, 6}));
}

// Offers entries of several kinds, and notes what is chosen.
struct Offering : platform::Component, meta::ICheatMenuOptionProvider {
    std::vector<std::string> heard;

    // The menu calls this when it collects its entries. The handlers keep a pointer to this
    // object, so it has to live as long as the menu is used.
    void AddCheatsMenuOptions(meta::CheatMenu& menu) override {
        const auto hear = [this](const char* what) { return [this, what] { heard.emplace_back(what); }; };
        menu.AddAction("Alone", hear("alone"));
        auto& group = menu.AddGroup("Kinds");
        // The caption is a function, so it is worked out anew whenever it is asked for, here from
        // the number of notes taken so far.
        group.AddToggleAction([this] { return std::to_string(heard.size()); }, hear("toggle"));
        group.AddInputAction("Typed", [this](const std::string& typed) { heard.push_back(typed); });
        // With false the button leaves the menu open when pressed, and without a caption it is
        // listed as "Invalid name".
        group.AddButton(hear("nameless"), false);
        // With true a second group of the same name is made instead of adding to the first.
        menu.AddGroup("Kinds", true).AddAction("Apart", hear("apart"));
        menu.AddAction("Beside", hear("beside"));
    }
};

TEST(CheatMenu, ClosesBeforeItActsUnlessItIsAToggle) {
    // The menu is never told of this object but finds it by itself, so it must stand before the
    // menu is built.
    auto& offering = platform::Object::Make("Offering").Add<Offering>();
    const meta::CheatMenu menu([&] { offering.heard.emplace_back("closed"); });
    std::vector<std::string> captions;
    for (const auto& group : menu.Groups())
        for (const auto& action : group.Actions()) {
            // The caption has to be read before the callback runs. By the time the toggle is
            // reached, two closings and two actions have been noted, hence "Kinds/4".
            captions.push_back(group.Name() + "/" + action.Caption());
            action.callback("7");
        }
    EXPECT_EQ(captions, (std::vector<std::string>{"Ungrouped/Alone", "Ungrouped/Beside", "Kinds/4", "Kinds/Typed",
                                                  "Kinds/Invalid name", "Kinds/Apart"}));
    // A note of "closed" comes before each action that closes the menu; the toggle and the
    // nameless button have none. Only the typed entry makes use of the 7 that is handed to all.
    EXPECT_EQ(offering.heard, (std::vector<std::string>{"closed", "alone", "closed", "beside", "toggle", "closed", "7",
                                                        "nameless", "closed", "apart"}));
    platform::FrameLoop::Reset();
}

class CheatsTest : public LabTest {
protected:
    enum Build { OfPlayers, WithCheats };
    // The setting is read at the start of the game, so it is put into the options first. OfPlayers
    // leaves the options as they are.
    void Start(Build build) {
        if (build == WithCheats) options.settings = {{"useCheats", "true"}};
        StartGame();
        ReachRoom();
    }
    // The count is read anew after each cheat, so owned has to be a function and not a number.
    // Taking one away again leaves the profile as it was for the next name.
    void Counts(const std::string& name, const std::function<int()>& owned) {
        const int before = owned();
        Do("cheat " + name + "/+1");
        EXPECT_EQ(owned(), before + 1) << name;
        Do("cheat " + name + "/-1");
        EXPECT_EQ(owned(), before) << name;
    }
};

TEST_F(CheatsTest, StandNowhereInAPlayersBuild) {
    Start(OfPlayers);
    Do("key `");
    EXPECT_FALSE(Sees("Resources"));
    // An error is the expected answer here, so the raw answer is looked at.
    EXPECT_TRUE(lab->Answer("cheat \"Coins/+1\"").contains("error"));
}

TEST_F(CheatsTest, StandInTabs) {
    Start(WithCheats);
    Do("key `");
    Do("wait 0.1");
    EXPECT_TRUE(Sees("Resources"));
    Do("press Coins");
    Do("wait 0.1");
    const int coins = UserData::CoinsCount();
    Do("press +1000");
    EXPECT_EQ(UserData::CoinsCount(), coins + 1000);
    Do("press Default");
    Do("press \"Meta progress\"");
    Do("wait 0.1");
    Do("press Localization");
    Do("wait 0.1");
    EXPECT_TRUE(Sees("EN"));  // further down, so the window scrolls there
    // The same key opens and closes the window; Show and Hide below do it without the key.
    Do("key `");
    EXPECT_FALSE(Sees("Resources"));
    tools::Cheats::Show();
    EXPECT_TRUE(tools::Cheats::IsShown());
    tools::Cheats::Hide();
    EXPECT_FALSE(tools::Cheats::IsShown());
    tools::AddCoinsCheat();
    // One thousand came from the button in the window and another from the direct call.
    EXPECT_EQ(UserData::CoinsCount(), coins + 2000);

    // The demo sections are added while the game runs, and the window has to show them as tabs
    // when it is opened next.
    tools::Cheats::InitDemo();
    Do("key `");
    Do("wait 0.1");
    for (const std::string tab : {"Default", "Demo Labels", "Demo Toggles", "Demo Misc", "Demo Sliders",
                                  "Demo Buttons with Input", "Demo Value Change Shortcut"}) {
        Do("press \"" + tab + "\"");
        Do("wait 0.1");
        if (tab != "Default") Do("drag \"" + tab + "\" -300 0 1");  // there are more than fit beside each other
        Do("wait 1");
    }
    EXPECT_EQ(Do("errors"), Json::array());
}

TEST_F(CheatsTest, GrowWhileTheyAreOpen) {
    Start(WithCheats);
    tools::CheatsSection& section = tools::Cheats::GetSection("Growing", "Growth");
    int count = 0;
    // The handler adds to the very section it belongs to, while its own press is still being dealt
    // with. The numbers go on from press to press, so the second press ends at "New 20".
    section.AddButton("More", [&] {
        for (int i = 0; i < 10; ++i) section.AddButton("New " + std::to_string(++count), [] {});
    });
    Do("key `");
    Do("wait 0.1");
    Do("press Growth");
    Do("wait 0.1");
    for (const char* last : {"New 10", "New 20"}) {
        Do("press More");
        Do("wait 0.1");
        EXPECT_TRUE(Sees(last));
    }
    EXPECT_EQ(Do("errors"), Json::array());
}

TEST_F(CheatsTest, GiveEachGroupOfTheLevelAHeader) {
    Start(WithCheats);
    // The entries are collected from what stands in the scene, so this has to be there before the
    // window opens.
    platform::Object::Make("Offering").Add<Offering>();
    Do("key `");
    Do("wait 0.1");
    Do("press Level");
    Do("wait 0.1");
    EXPECT_TRUE(Sees("Typed"));
    EXPECT_TRUE(Sees("Apart"));
    // Both groups are called Kinds, so the later one gets a number in its header. Pressing the
    // header folds that group alone: Apart goes, Typed stays.
    Do("press Kinds 1");  // the second one
    Do("wait 0.1");
    EXPECT_TRUE(Sees("Typed"));
    EXPECT_FALSE(Sees("Apart"));
}

TEST_F(CheatsTest, ChangeWhatTheySay) {
    Start(WithCheats);
    const auto coins = [] { return UserData::CoinsCount(); };
    const auto crystals = [] { return UserData::CrystalsCount(); };
    const auto lives = [] { return UserData::GetLivesCount(); };
    const auto endless = [] { return UserData::IsHaveInfinityLives(); };
    const auto level = [] { return UserData::GetLevelIndex(); };
    const auto streak = [] { return UserData::WinStreakLevel(); };
    const auto group = [] { return static_cast<int>(UserData::GetUserLevelABTest()); };
    const auto shift = [] { return static_cast<int>(game::GameSettings::addTime); };
    // The win streak sale still has 1000 seconds to run when the WinStreak rows are reached. The
    // rows that shift the time by days come after them.
    UserData::WinStreakSaleEndTime = game::GameSettings::Timestamp() + 1000;
    // Every value is read as an int so that one table can hold them all: a group is cast, and
    // endless lives count as 1.
    struct Change {
        const char* cheat;
        std::function<int()> value;
        int after;
    };
    // Each row builds on the one before, so rows can't be moved freely. Coins and crystals are
    // first set to 0, which makes the later sums independent of what the player had. The time
    // shift adds up in seconds: 1, 11, then 71 with a minute and 671 with ten more.
    for (const Change& change : std::initializer_list<Change>{{"Coins/: 0", coins, 0},
                                                              {"Coins/+1", coins, 1},
                                                              {"Coins/+100", coins, 101},
                                                              {"Coins/+1000", coins, 1101},
                                                              {"Coins/+10000", coins, 11101},
                                                              {"Crystals/: 0", crystals, 0},
                                                              {"Crystals/+1", crystals, 1},
                                                              {"Crystals/+100", crystals, 101},
                                                              {"Crystals/+1000", crystals, 1101},
                                                              {"Crystals/+10000", crystals, 11101},
                                                              {"Lives/-1", lives, 4},
                                                              {"Lives/+1", lives, 5},
                                                              {"Inf. 2 hours", endless, 1},
                                                              {">10", level, 10},
                                                              {">", level, 11},
                                                              {"<", level, 10},
                                                              {"10<", level, 0},
                                                              {"WinStreak/+1", streak, 1},
                                                              {"WinStreak/-1", streak, 0},
                                                              {"Levels_B", group, 1},
                                                              {"Levels_A", group, 0},
                                                              {"Seconds/+1", shift, 1},
                                                              {"Seconds/+10", shift, 11},
                                                              {"Minutes/+1", shift, 71},
                                                              {"Minutes/+10", shift, 671},
                                                              {"Hours/+1", shift, 4271},
                                                              {"Hours/+10", shift, 40271},
                                                              {"Days/+1", shift, 126671},
                                                              {"Days/+10", shift, 990671},
                                                              {"Time Shift/Reset Time", shift, 0}}) {
        Do(std::string("cheat \"") + change.cheat + "\"");
        EXPECT_EQ(change.value(), change.after) << change.cheat;
    }
    for (const auto& [name, type] : {std::pair("Lightning", game::PreBoosterType::Lightning),
                                     {"DoubleKite", game::PreBoosterType::DoubleKite},
                                     {"KitePlusBomb", game::PreBoosterType::KitePlusBomb}})
        Counts(name, [type = type] { return UserData::GetPreBoosterCountByType(type); });
    // The first name of each pair is the cheat's caption, which for the last one differs from the
    // enumerator in its capitals.
    for (const auto& [name, kind] : {std::pair("Shovel", game::M3BoosterKind::Shovel),
                                     {"Tornado", game::M3BoosterKind::Tornado},
                                     {"UFO", game::M3BoosterKind::UFO},
                                     {"CROSS", game::M3BoosterKind::Cross}})
        Counts(name, [kind = kind] { return UserData::GetBoosterCountByKind(kind); });
    EXPECT_EQ(Do("errors"), Json::array());
}

TEST_F(CheatsTest, OpenWindowsAndAskOutside) {
    Start(WithCheats);
    // The offers share one popup, so it must be gone before the next cheat, or the check would
    // find the old one.
    for (const auto& [cheat, window] : {std::pair("Starter", "Offer Popup"),
                                        {"Boosters", "Offer Popup"},
                                        {"Pomexy", "Offer Popup"},
                                        {"Regular", "Offer Popup"},
                                        {"Infinity Lives", "Offer Popup"},
                                        {"Turns", "Offer Popup"},
                                        {"WinStreak Sale", "Win Streak Sale Popup"},
                                        {"Characters Packs", "Hair Offer Popup"},
                                        {"Heloween Offer", "Heloween Offer Popup"}}) {
        Do(std::string("cheat \"") + cheat + "\"");
        Do("wait 1");
        EXPECT_TRUE(Sees(window)) << cheat;
        while (Sees("Close")) {  // others may have waited
            Do("press Close");
            Do("wait 1");
        }
    }
    // Asking hands over the calls noted so far and forgets them. This clears what the start and
    // the offers have left, and it is why both notifications below can each expect exactly one
    // call.
    Do("asked");
    for (const auto& [cheat, service, call] : {std::tuple("Ads Check", "videos", "check integration"),
                                               {"App Update", "updates", "look"},
                                               {"OVIX in 30 sec", "notifications", "schedule"},
                                               {"OVIX in 1 min", "notifications", "schedule"}}) {
        Do(std::string("cheat \"") + cheat + "\"");
        EXPECT_EQ(Asked(service, call).size(), 1U) << cheat;
    }
    // The list has to be empty before the next cheat, which writes an error on purpose.
    EXPECT_EQ(Do("errors"), Json::array());
    Do("cheat \"Simulate error\"");
    EXPECT_EQ(Do("errors").size(), 1U);
}

TEST_F(CheatsTest, SayHowPurchasesEnd) {
    Start(WithCheats);
    // Tells whether the crystals are there as soon as the purchase call returns. A purchase that
    // is paid out later counts as not bought.
    const auto buys = [this](const char* chosen) {
        Do(std::string("cheat Purchases/") + chosen);
        const int before = UserData::CrystalsCount();
        game::VQPurchase::Instance()->BuyProductID("gems_pack_01", {});
        return UserData::CrystalsCount() > before;
    };
    EXPECT_FALSE(buys("Cancel"));
    EXPECT_TRUE(buys("Success"));
    // Clears the earlier calls, so that the one found below belongs to the purchase through the
    // store.
    Do("asked");
    EXPECT_FALSE(buys("Store")) << "it takes its time";
    EXPECT_EQ(Asked("store", "buy").size(), 1U);
}

TEST_F(CheatsTest, EndTheLevelThatRuns) {
    // The game is started anew for each way to end, since the level of the first round is over.
    for (const auto& [cheat, popup] : {std::pair("Win", "Win Popup"), {"Lose", "Pre Lose Popup"}}) {
        Start(WithCheats);
        meta::RoomManager::Instance().PlayMainLevel(true);
        // The panel has to come and go before the board can be used. Waiting only for it to be
        // gone could succeed before it has appeared.
        Do("until \"Match3 Start Panel\" 10");
        Do("gone \"Match3 Start Panel\" 10");
        Do("cheat Match3/1");
        EXPECT_EQ(Do("board")["moves"], 1);
        // The name with a space brings its own quotes, as the command is put together without any.
        for (const auto& [name, rule] : {std::pair("Line", engine::MatchStrategyType::Line),
                                         {"Swap", engine::MatchStrategyType::Swap},
                                         {"\"Tap 2\"", engine::MatchStrategyType::Tap2}}) {
            Do(std::string("cheat ") + name);
            EXPECT_EQ(engine::M3EngineLine::SharedEngine->RuleType(), rule) << name;
        }
        Do("key `");
        Do("wait 0.1");
        Do("press Level");
        Do("wait 0.1");
        // Ending the level from the window also closes the window, which would otherwise cover the
        // popup.
        Do(std::string("press ") + cheat);
        EXPECT_FALSE(Sees("Resources"));
        Do(std::string("until \"") + popup + "\" 60");
        // The index is read when the popup is already there. A second Win must then change
        // nothing, whether the level was won or lost.
        const int level = UserData::GetLevelIndex();
        Do("cheat Win");
        EXPECT_EQ(UserData::GetLevelIndex(), level) << "ended twice";
    }
}

TEST_F(CheatsTest, ChangeTheRoomAndStartAnew) {
    Start(WithCheats);
    for (const char* cheat : {"Room Objects Event/Reset Time", "Room Objects Event/+100", "Room Objects Event/-100",
                              "WinStreak Reset", "Clear purchesed inapps", "Delete PPrefs", "Reset Offers"})
        Do(std::string("cheat \"") + cheat + "\"");
    // Each choice must lead to the window in which a room is selected, even when that window is
    // still open from the one before.
    for (const char* choice : {"First", "Second", "Third", "Random"}) {
        Do(std::string("cheat ") + choice);
        Do("until \"Select Room Window\" 10");
    }
    Do("cheat \"Reset Variatives\"");
    Do("wait 1");
    Do("cheat Last");
    Do("wait 5");
    for (const char* cheat : {"Go To Heloween", "Reset Heloween"}) {
        Do(std::string("cheat \"") + cheat + "\"");
        Do("wait 5");
        EXPECT_EQ(Do("room")["current"], -2) << cheat;
    }
    // These three send the game back through its loading screen, so the room has to be reached
    // again before the next cheat.
    for (const char* cheat : {"Reset Progress", "RU", "EN"}) {
        Do(std::string("cheat \"") + cheat + "\"");
        Do("until \"App Loader Screen\" 5");
        ReachRoom();
    }
    meta::RoomManager::Instance().PlayMainLevel(true);
    Do("until \"Match3 Start Panel\" 10");
    // The word is still on its way when the language change tears the level down. Reaching the
    // room afterwards shows that nothing stumbled over it.
    engine::M3EngineLine::SharedEngine->visualizer.CreateAwesomeWordEffect(1, {}, {});
    Do("cheat EN");  // before the word has come
    ReachRoom();
}

TEST_F(CheatsTest, OfALevelGoWithIt) {
    Start(WithCheats);
    meta::RoomManager::Instance().PlayMainLevel(true);
    Do("until \"Match3 Start Panel\" 10");
    Do("gone \"Match3 Start Panel\" 10");
    // Opening the window makes it take in the level's cheats, which is what could keep them alive
    // after the level has gone.
    Do("key `");  // lists the level's cheats
    Do("wait 0.1");
    Do("cheat EN");
    // Exit belonged to the level, so after the restart it must be unknown and not act on a board
    // that is no longer there.
    EXPECT_TRUE(lab->Answer("cheat Exit").contains("error"));
}

}  // namespace
}  // namespace gamelab
