/*
 * Plays the end of a room through text commands: the game is started, a saved state is written
 * into it piece by piece, and a second start lets it come up from that state. From there the tests
 * wait for a named control, press it and compare what the screen or the profile then shows.
 */
#include "lab_test.h"

// From the last choice in a room to the map that leads to the next one.
namespace gamelab {
namespace {

class RoomEnd : public LabTest {
protected:
    // Who has left between the kitchen's last choice and its picture comes back.
    void ComeBack() {
        StartGame();
        Do("until \"Welcome Window\" 10");
        Do("set general.policyAcceptDate 1600000000");
        Do("set progress.levelIndex 5");
        Do("set rooms.currentRoomIndex 1");
        Do(R"(set rooms.roomItems [{"roomIndex":1,"selectedItems":[{"type":"z1"},{"type":"z2"},{"type":"z3"},{"type":"z4"},{"type":"z5"},{"type":"z6"}]}])");
        Do("set dialogs.lastMessageId 220");
        StartGame();
        ReachRoom();
    }
};

TEST_F(RoomEnd, SellsNothingBeforeTheMapHasBeenShown) {
    ComeBack();
    SkipTalk();
    Do("until \"Screenshot Button\" 10");
    // The popup gets time to turn up here; looking at once could pass merely because it was still
    // to come.
    Do("wait 3");
    EXPECT_FALSE(Sees("Heloween Popup")) << Do("screen");
    Do("press \"Screenshot Button\"");
    Do("until \"Room Completed Popup\" 20");
    Do("wait 0.5");
    Do("press RoomCompletedPopup.OnClaimClicked");
    Do("until InstagramWindow.Hide 30");
    Do("wait 1");
    Do("press \"Last Comment\"");
    Do("until \"card 2\" 10");
    EXPECT_FALSE(Sees("Heloween Popup"));
}

TEST_F(RoomEnd, LandsItsPresentBeforeThePictureAlsoAfterANewStart) {
    ComeBack();
    SkipTalk();
    Do("until \"Screenshot Button\" 10");
    Do("press \"Screenshot Button\"");
    Do("until \"Room Completed Popup\" 20");
    Do("wait 0.5");
    Do("press RoomCompletedPopup.OnClaimClicked");
    // Long enough for the claim to be registered, short enough to start anew while the present
    // still lies in cachedRewards, as the check below confirms.
    Do("wait 0.2");
    StartGame();
    Do("until \"Welcome Window\" 10");
    Do("gone \"App Loader Screen\" 10");
    EXPECT_NE(Do("profile")["progress"]["cachedRewards"], Json::object());
    Do("slide Enter 1");
    Do("until \"Instagram Window\" 10");
    EXPECT_EQ(Do("profile")["progress"]["cachedRewards"], Json::object());
}

// The player lives in the box room again, while the bathroom waits.
TEST_F(RoomEnd, LeadsWhoHasMovedBackPastWhatIsFinished) {
    StartGame();
    Do("until \"Welcome Window\" 10");
    Do("set general.policyAcceptDate 1600000000");
    // Rooms 0 and 1 are finished and 2 is not, so the map's card must lead from 0 straight to 2,
    // not to 1.
    Do(R"(set rooms.roomItems [{"roomIndex":0,"isFinished":true},{"roomIndex":1,"isFinished":true},{"roomIndex":2}])");
    Do(R"(set instagram.posts [{"roomId":0},{"roomId":1}])");
    Do(R"(set tutorials.rooms [{"roomIndex":0,"tutorialStepId":530}])");
    Do("set dialogs.lastMessageId 320");
    StartGame();
    ReachRoom();
    Do("until \"card 2\" 10");
    Do("wait 3");
    Do("press \"card 2\"");
    Do("wait 5");
    EXPECT_EQ(Do("room")["current"], 2);
}

}  // namespace
}  // namespace gamelab
