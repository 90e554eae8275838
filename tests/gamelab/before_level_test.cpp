/*
 * Plays the steps between the room and a running level through the lab's text commands, and reads
 * the outcome from the profile and the screen. Each test puts the player at a level, sets what is
 * owned, and then opens the way in with PressPlay. Boosters leave the profile when play is
 * pressed, but they count as spent only once the board has made use of them, so two tests break
 * off in between.
 */
#include "engine/rules/level_result.h"
#include "lab_test.h"
#include "meta/level/match_game_start.h"
#include "meta/room/room_manager.h"

// The way from the room into a level, past the boosters that can be taken along and the lives that it costs.
namespace gamelab {
namespace {

class BeforeLevels : public LabTest {
protected:
    void ReachRoomAtLevel(int number) {
        StartGame();
        ReachRoom();
        // The profile counts levels from zero, so level 20 is stored as index 19.
        Do("set progress.levelIndex " + std::to_string(number - 1));
        Do("wait 1");
    }
    // A new player has no button for it yet.
    static void PressPlay() { meta::RoomManager::Instance().Parts().levels.PlayMainLevel(false); }
};

TEST_F(BeforeLevels, LeadIntoTheLevelWithWhatWasBought) {
    ReachRoomAtLevel(20);
    Do("set general.crystals 400");
    PressPlay();
    Do("until \"Pre Booster Window\" 2");
    Do("wait 0.2");
    // Neither booster is owned, so each press buys one. Together they cost 300 of the 400
    // crystals.
    Do("press Lightning");
    Do("press DoubleKite");
    EXPECT_EQ(Do("profile")["general"]["crystals"], 100);
    Do("twice PreBoosterWindow.OnPlayClicked");
    Do("gone \"Pre Booster Window\" 5");
    Do("wait 4");
    EXPECT_EQ(Do("screen")["scene"], "Match");
    for (const Json& line : Do("errors")) EXPECT_NE(line["level"], "error") << line;
}

// What a kill leaves is the data folder as it is at that moment.
TEST_F(BeforeLevels, GiveBackWhatTheBoardHasNotSeen) {
    ReachRoomAtLevel(24);  // without a lesson
    Do(R"(set progress.preBonusesCount {"Lightning": 1, "DoubleKite": 1})");
    PressPlay();
    Do("until \"Pre Booster Window\" 2");
    Do("wait 0.2");
    Do("press Lightning");
    Do("press DoubleKite");
    Do("press PreBoosterWindow.OnPlayClicked");
    Do("until \"Match3 Start Panel\" 10");
    const std::filesystem::path before = folder / "before", after = folder / "after";
    // This copy is taken while the start panel still covers the board, the second one when the
    // level has been running for three seconds. Without the recursive option, copy takes the files
    // of the folder but not what lies in its subfolders.
    std::filesystem::copy(options.data, before);
    Do("gone \"Match3 Start Panel\" 10");
    Do("wait 3");
    std::filesystem::copy(options.data, after);

    options.isOnline = false;
    // The game starts once from each copy: the early one must give both boosters back, the late
    // one must show them as used.
    for (const auto& [place, count] : {std::pair(before, 1), std::pair(after, 0)}) {
        options.data = place;
        StartGame();
        ReachRoom();
        Do("wait 4");
        const Json owned = Do("profile")["progress"]["preBonusesCount"];
        EXPECT_EQ(owned["Lightning"], count) << place;
        EXPECT_EQ(owned["DoubleKite"], count) << place;
    }
}

TEST_F(BeforeLevels, GiveBackWhatStillWaitsForALessonWhenTheyAreLeft) {
    ReachRoomAtLevel(26);
    Do(R"(set progress.preBonusesCount {"Lightning": 1})");
    PressPlay();
    Do("until \"Pre Booster Window\" 2");
    Do("wait 0.2");
    Do("press Lightning");
    Do("press PreBoosterWindow.OnPlayClicked");
    Do("until \"Match3 Start Panel\" 10");
    Do("gone \"Match3 Start Panel\" 10");
    Do("wait 3");
    // The booster has already left the profile although the board still holds it back for the
    // lesson, so quitting has to return it.
    EXPECT_EQ(Do("profile")["progress"]["preBonusesCount"]["Lightning"], 0);
    meta::MatchGameStart::Instance()->Engine().result.RequestLevelQuit();
    Do("wait 5");
    EXPECT_EQ(Do("screen")["scene"], "Room");
    EXPECT_EQ(Do("profile")["progress"]["preBonusesCount"]["Lightning"], 1);
}

TEST_F(BeforeLevels, AskForALifeWhenNoneIsLeft) {
    ReachRoomAtLevel(20);
    Do("set general.lives.livesCount 0");
    Do("set general.crystals 180");
    PressPlay();
    Do("until \"Lives Popup\" 2");
    Do("wait 0.2");
    // The price is all 180 crystals, and the second press must neither charge again nor disturb
    // the way on to the booster window.
    Do("twice NotEnoughtLivesPopup.OnBuyClicked");
    Do("until \"Pre Booster Window\" 2");
    Do("wait 0.2");
    EXPECT_EQ(Do("profile")["general"]["crystals"], 0);
    Do("press PreBoosterWindow.OnCloseClicked");
    Do("gone \"Pre Booster Window\" 2");
    // Closing the booster window costs no life: the five that were bought are all still there.
    EXPECT_EQ(Do("profile")["general"]["lives"]["livesCount"], 5);
    EXPECT_EQ(Do("screen")["scene"], "Room");
}

}  // namespace
}  // namespace gamelab
