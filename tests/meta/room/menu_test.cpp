/*
 * Walks through the side menu and the list of rooms, and checks where a press on a room leads.
 * OpenRooms clears away the greeting popups and opens the list by its buttons, while Finish writes
 * a completed room straight into the profile. Two indices matter throughout: the one in UserData
 * is where the player lives, the one in RoomManager is the room on show, and they can differ while
 * he visits another.
 */
#include "game/profile/identity.h"
#include "game/profile/picture_feed.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "meta/room/menu/tasks_window.h"
#include "meta/windows/ui_manager.h"
#include "room_test.h"
#include "views/button.h"

namespace meta {
namespace {

using testing::Contains;
using testing::ElementsAre;

class MenuTest : public RoomTest {
protected:
    void OpenRooms() {
        UIManager::CreateM3RoomObjectEventPopup.Call("Hide");  // this popup and the next greet who moves in
        Settle(0.5);
        UIManager::CreateHeloweenPopup.Call("OnCloseMetaClicked");
        Settle(0.5);
        // Find passes over inactive objects, so a hidden menu button counts as missing; the update
        // brings it back before the press.
        if (!Find("Menu Button")) Parts().scene.hud.UpdateRoomUI();
        Press("Menu Button");
        Settle(0.5);
        Press("Tasks Button");
        Settle(0.5);
    }
    // The player lives there, and has finished it.
    static void Finish(int room) {
        // Also makes this room the current one, so a test that wants the player elsewhere has to
        // set the index afterwards.
        UserData::SetRoomIndex(room);
        UserData::SetRoomSelectedObject(room, Slot::z1, 0);
        UserData::SetRoomIsCompleted(room);
        UserData::AddInstagramPost(room, "Room_0.png");
    }
};

TEST_F(MenuTest, LeadsToThePicturesAsSoonAsTheyAreToldOf) {
    Open();
    Enter();
    // Message 58 is the last one before the pictures are told of, and 59 the one that tells of
    // them: the button must be off in the first round and on in the second.
    for (const int told : {58, 59}) {
        UserData::LastMessageId = told;
        Press("Menu Button");
        Settle(0.5);
        EXPECT_EQ(Find("Instagram Menu Button")->Find<views::Button>()->IsOn(), told == 59);
        UIManager::CreateSideMenu.Hide();
        Settle(0.5);
        EXPECT_FALSE(IsSeen("Side Menu"));
    }
    EXPECT_THAT(actions, Contains("onRoomMenuClicked"));
}

TEST_F(MenuTest, StaysOpenAfterADoubleClickOnItsButton) {
    Open();
    Enter();
    // Press lets a tenth of a second pass, so the second click comes while the menu is still
    // opening. A button that merely toggled would close it again.
    for (int i = 0; i < 2; ++i) Press("Menu Button");
    Settle(0.5);
    EXPECT_TRUE(IsSeen("Side Menu"));
}

TEST_F(MenuTest, TheListOfRoomsLeadsOnlyWhereThePlayerMayGo) {
    Open();
    Enter();
    OpenRooms();
    EXPECT_FALSE(IsSeen("Side Menu"));
    // A refused room leaves the list open and the index as it was, but the press is still reported
    // as an action.
    Press("room 1");
    Settle(3);
    EXPECT_EQ(UserData::CurrentRoomIndex(), 0) << "his room isn't finished";
    EXPECT_THAT(actions, Contains("taskSelected"));
    EXPECT_TRUE(IsSeen("Tasks Window"));
    Press("room 0");
    Settle(1);
    EXPECT_FALSE(IsSeen("Tasks Window")) << "he is there already";

    Finish(0);
    OpenRooms();
    Press("room 2");
    Settle(3);
    EXPECT_EQ(UserData::CurrentRoomIndex(), 0) << "past a room and its story";
    // Remembered before the move, because moving on through the list must not generate a call the
    // way finishing a room may.
    const int calls = UserData::CallsGenerated();
    Press("room 1");
    Settle(4);
    EXPECT_EQ(UserData::CallsGenerated(), calls) << "nobody is told that a room is finished";
    // Both indices have to follow: the saved one and that of the room on show.
    EXPECT_EQ(UserData::CurrentRoomIndex(), 1);
    EXPECT_EQ(RoomManager::Instance().CurrentRoomIndex(), 1);
    EXPECT_FALSE(IsSeen("Tasks Window"));
    EXPECT_FALSE(IsSeen("Loading Screen"));

    // The test of the first room sets this step too before it expects the choice of rooms. Here
    // the player went back on purpose and must not be sent on.
    UserData::SetTutorialStepId(411, 0);
    OpenRooms();
    Press("room 0");
    Settle(4);
    EXPECT_FALSE(IsSeen("Select Room Window")) << "he may stay";
    EXPECT_EQ(RoomManager::Instance().CurrentRoomIndex(), 0) << "back into a finished one";
    EXPECT_EQ(UserData::CurrentRoomIndex(), 0);
}

TEST_F(MenuTest, TheListOfRoomsLetsAVisitorStay) {
    Open();
    Enter();
    Finish(0);
    // Moves only the saved index; the room on show stays 0. Pressing room 0 therefore can't just
    // close the list, it has to make that room his own again.
    UserData::SetRoomIndex(1);
    EXPECT_EQ(RoomManager::Instance().CurrentRoomIndex(), 0) << "he only looks in";
    OpenRooms();
    Press("room 0");
    Settle(4);
    EXPECT_EQ(UserData::CurrentRoomIndex(), 0);
    EXPECT_FALSE(IsSeen("Tasks Window"));
}

}  // namespace
}  // namespace meta
