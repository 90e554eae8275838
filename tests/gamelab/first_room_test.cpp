#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "lab_test.h"

// The way through the first room, and on into the next one.
namespace gamelab {
namespace {

namespace UserData = game::UserData;

class FirstRoom : public LabTest {
protected:
    FirstRoom() { options.clock += std::chrono::hours(365 * 24); }  // no season comes between

    void Choose(const std::string& slot) {
        Do("until \"" + slot + " button\" 5");
        Do("wait 0.5");
        Do("press \"" + slot + " button\"");
        Do("wait 1.2");
        Do("press \"Price Holder\"");
        Do("wait 2");
        SkipTalk();
    }
    void WinLevel() {
        Do("press \"Play Button\"");
        Do("wait 1");
        Do("press Play");
        Do("wait 5");
        for (int move = 0; move < 40 && !Sees("Next"); ++move)
            if (Do("board")["state"] == "PlayerTurn")
                Do("best");
            else
                Do("wait 1");
        Do("until Next 20");
        Do("press Next");
        Do("wait 6");
    }
    void MoveIn() {
        Do("until \"card 1\" 10");
        Do("wait 5");  // the cards slide to the next one
        Do("press \"card 1\"");
        Do("wait 5");
        SkipTalk();
    }
};

TEST_F(FirstRoom, LeadsToItsPictureAndWhatIsSaidAboutItAndOn) {
    StartGame();
    ReachRoom();
    Choose("DefaultObjects_01");
    WinLevel();
    Do("set general.coins 20000");
    for (const char* slot : {"z2", "z3", "z1"}) Choose(slot);
    Do("press Button");  // closes the lesson on holding a thing to change it
    Do("wait 1");
    Do("hold z1 2");
    Do("wait 1");
    Do("press \"Price Holder\"");
    for (const char* slot : {"z5", "z6", "z7"}) Choose(slot);

    Do("until \"Screenshot Button\" 10");
    Do("press \"Screenshot Button\"");
    Do("until \"Room Completed Popup\" 20");
    Do("wait 0.5");
    StartGame();  // the game ended before the present was taken
    ReachRoom();
    Do("press RoomCompletedPopup.OnClaimClicked");
    Do("until InstagramWindow.Hide 12");
    EXPECT_EQ(UserData::LastMessageId(), 90) << "Downstairs hasn't written yet";
    Do("press \"Last Comment\"");
    Do("until \"DialogWindow.OnBottomCloseClicked\" 5");
    Do("wait 1");
    EXPECT_EQ(UserData::LastMessageId(), 91) << "she writes first";
    Do("press DialogWindow.OnBottomCloseClicked");
    EXPECT_TRUE(UserData::GetInstagramPosts().front().isViewed);
    MoveIn();
    EXPECT_EQ(UserData::CurrentRoomIndex(), 1);
}

// The game has ended over the last line that is said before the picture is taken.
TEST_F(FirstRoom, KeepsWhatIsWrittenAboutThePictureUntilThereIsOne) {
    StartGame();
    ReachRoom();
    for (const auto slot : game::DataManager::Instance().rooms.front().GetAllInteractions())
        UserData::SetRoomSelectedObject(0, slot, 0);
    UserData::SetTutorialStepId(310, 0);
    UserData::LastMessageId = 90;
    StartGame();
    ReachRoom();
    SkipTalk();
    Do("until \"Screenshot Button\" 10");
    EXPECT_EQ(UserData::LastMessageId(), 90);
    EXPECT_FALSE(UserData::IsMessageAlreadyShowed(1, 90));
}

// The profile is as the game left it when there was only one room.
TEST_F(FirstRoom, LetsOnWhoHasFinishedItLongAgo) {
    StartGame();
    ReachRoom();
    for (const auto slot : game::DataManager::Instance().rooms.front().GetAllInteractions())
        UserData::SetRoomSelectedObject(0, slot, 0);
    UserData::SetRoomIsCompleted(0);
    UserData::AddInstagramPost(0, "Room_0.png");
    UserData::SetTutorialStepId(411, 0);
    UserData::LastMessageId = -1;
    StartGame();
    ReachRoom();
    MoveIn();
    EXPECT_EQ(UserData::CurrentRoomIndex(), 1);
}

}  // namespace
}  // namespace gamelab
