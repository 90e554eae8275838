/*
 * Follows the profile through the rooms: objects chosen, rooms finished, messages shown, answers
 * given, tutorial steps and pictures posted. The tests act through the static methods of UserData
 * and then read back through its getters or from Profile(). Where it matters whether a call
 * changes the profile, SavesOf counts the notices that reach the host. Some getters create the
 * record they are asked for, so their order in a test matters.
 */
#include "game/databases/db_manager.h"
#include "game/game_test.h"
#include "game/profile/picture_feed.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"

// The rooms of the house, the story that is told in them, their scripts and their pictures.
namespace game {
namespace {

using testing::ElementsAre;
using Slot = RoomObjectType;

class House : public GameTest {
protected:
    House() { StartGame(); }

    // The dialog must have a record, because the pointer found is followed without a check. The
    // reference points into the profile and ends with that record.
    const std::vector<int>& Shown(int dialog) {
        return FindRecord(Profile().dialogs.dialogs, &DialogProgressModel::dialogId, dialog)->sendedMessages;
    }
};

TEST_F(House, RemembersWhatWasChosen) {
    // Choosing variant 2 again still counts as an attempt, so three calls give attempt 3 while the
    // last variant, 0, is the one selected.
    for (const int variant : {2, 2, 0}) UserData::SetRoomSelectedObject(1, Slot::z3, variant);
    UserData::SetRoomSelectedObject(1, Slot::z4, 1);
    UserData::SetRoomSelectedObject(1, Slot::z5, 1);
    EXPECT_EQ(UserData::GetRoomSelectedObjectByType(1, Slot::z3), 0);
    EXPECT_EQ(UserData::GetRoomObjectByType(1, Slot::z3)->attempt, 3);
    EXPECT_EQ(UserData::GetRoomSelectedObjectByType(2, Slot::z3), -1);

    // Five choices fell on three objects, so the plain count is 3, not 5. With this description z5
    // drops out, as the subtype of an object whose flag is set, and 2 remain.
    const RoomSO room{
        .roomObjects = {{.type = Slot::z1, .subType = Slot::z4},
                        {.type = Slot::z2, .subType = Slot::z5, .ignoreSubtypeInInteractionsCount = true}}};
    EXPECT_EQ(UserData::GetIterationCountForRoom(1), 3);
    EXPECT_EQ(UserData::GetIterationCountForRoom(1, room), 2);
    EXPECT_EQ(UserData::GetIterationCountForRoom(2, room), 0);
}

TEST_F(House, FinishesRooms) {
    EXPECT_EQ(UserData::GetLastRoomIndex(), 0);
    // There is no record of room 3 yet, so this leaves no trace. The lookup two lines below
    // creates one, hence its save, and the later completion is kept.
    UserData::SetRoomIsCompleted(3);
    EXPECT_EQ(UserData::GetRoomFinishMonth(3), -1);
    EXPECT_EQ(SavesOf([] { UserData::GetRoomByIndex(3); }), 1);
    // This record is made last, yet the last room is still 3 at the end.
    UserData::GetRoomByIndex(-2);
    // The date is 31 December 22:00 in UTC, so month 1 of 2021 shows that the local date is
    // stored.
    SetTime(2021, 1, 1, 1);  // still last year in UTC
    UserData::SetRoomIsCompleted(3);
    EXPECT_TRUE(UserData::IsRoomFinished(3));
    EXPECT_EQ(UserData::GetRoomFinishMonth(3), 1);
    EXPECT_EQ(UserData::GetRoomFinishYear(3), 2021);
    EXPECT_EQ(UserData::GetLastRoomIndex(), 3);
}

TEST_F(House, CollectsObjectsForARoom) {
    EXPECT_FALSE(UserData::AddM3RoomObjects(27, 30));
    // 27 + 5 would be 32, but the call that reaches the goal stops at 30 and is the one that
    // returns true. Later objects are added in full, which gives 35.
    EXPECT_TRUE(UserData::AddM3RoomObjects(5, 30));
    EXPECT_EQ(UserData::GetRoomResource(), 30);
    EXPECT_TRUE(UserData::IsHaveRoomCompleteDoubleRewards());
    EXPECT_FALSE(UserData::AddM3RoomObjects(5, 30));
    EXPECT_EQ(UserData::GetRoomResource(), 35);
    UserData::SetRoomIndex(1);
    EXPECT_EQ(UserData::GetRoomResource(), 0);
}

TEST_F(House, TellsEachMessageOnce) {
    for (const int id : {98, 99, 100, 101}) UserData::UpdateLastMessageIdForDialog(7, id);
    EXPECT_EQ(SavesOf([] { UserData::UpdateLastMessageIdForDialog(7, 100); }), 0);
    // This puts an entry of -100 at the end. Message 102 takes its place, and the second call
    // appends a new one, which GetLastMessageIdForDialog passes over.
    UserData::InsertNewMessage(7);
    UserData::UpdateLastMessageIdForDialog(7, 102);
    UserData::InsertNewMessage(7);
    EXPECT_THAT(Shown(7), ElementsAre(98, 99, 100, 101, 102, -100));
    EXPECT_EQ(UserData::GetLastMessageIdForDialog(7), 102);
    // Messages go by their id, from 100 upwards, and not by their position: the -100 at the end
    // stays.
    UserData::RemoveAlreadyShowedMessages(100);
    EXPECT_THAT(Shown(7), ElementsAre(98, 99, -100));
    UserData::RemoveAllDataForDialog(7);
    EXPECT_FALSE(UserData::IsMessageAlreadyShowed(7, 98));
}

TEST_F(House, ForgetsARoomWithItsStory) {
    // Messages 98 and 100 belong to room 4 and 99 to room 5, though all three are shown in dialog
    // 7 below.
    for (const char* message : {"(98, 4)", "(99, 5)", "(100, 4)"})
        DBManager::Instance().dialogsDB->File().Run(std::string("INSERT INTO DBMessage(id, roomId) VALUES") + message);
    for (const int id : {98, 99, 100}) UserData::UpdateLastMessageIdForDialog(7, id);
    UserData::SetRoomSelectedObject(4, Slot::z1, 0);
    // The messages of the room are found through the dialog database, so 99 survives in the same
    // dialog.
    UserData::RemoveAllDataFromRoom(4);
    EXPECT_EQ(UserData::GetIterationCountForRoom(4), 0);
    EXPECT_THAT(Shown(7), ElementsAre(99));
}

TEST_F(House, KeepsTheFirstAnswerForAnalyticsAndEachForTheStory) {
    EXPECT_EQ(SavesOf([] { UserData::AddDialogAnswer("d1", 2, 55, true); }), 1);
    // The first answer to d1 stands and the host hears nothing, yet the answer to message 56 can
    // be found afterwards.
    EXPECT_EQ(SavesOf([] { UserData::AddDialogAnswer("d1", 3, 56, true); }), 0);
    // The extra parentheses keep the macro from splitting its argument at the commas inside the
    // type and the braces.
    EXPECT_EQ(*UserData::GetDialogAnswers(), (platform::OrderedMap<std::string, int>{{"d1", 2}}));
    EXPECT_EQ(UserData::GetDialogAnswerByMessageId(55), 2);
    EXPECT_EQ(UserData::GetDialogAnswerByMessageId(56), 3);
    EXPECT_EQ(UserData::GetDialogAnswerByMessageId(57), -1);
    UserData::RemoveDialogAnswer("d1");
    EXPECT_TRUE(UserData::GetDialogAnswers()->empty());
    UserData::InsertSelectedMessage(55, 1);
    EXPECT_EQ(UserData::GetSelectedMessageForIndex(55), 1);
    EXPECT_EQ(UserData::GetSelectedMessageForIndex(56), -1);
}

TEST_F(House, TeachesStepByStep) {
    EXPECT_EQ(UserData::GetTutorialStepId(0), -1);
    // The step comes first and the tutorial second; the later step replaces the earlier one.
    UserData::SetTutorialStepId(4, 0);
    UserData::SetTutorialStepId(5, 0);
    EXPECT_EQ(UserData::GetTutorialStepId(0), 5);
    UserData::AddRewardedLevel(9);
    EXPECT_EQ(SavesOf([] { UserData::AddRewardedLevel(9); }), 0);
    EXPECT_THAT(UserData::GetRewardedLevels(), ElementsAre(9));
    UserData::RemoveRewardedLevel(9);
    EXPECT_TRUE(UserData::GetRewardedLevels().empty());
}

TEST_F(House, PostsEachRoomOnce) {
    UserData::AddInstagramPost(0, "Room_0.png");
    const std::int64_t first = GameSettings::Timestamp();
    Pass(std::chrono::hours(1));
    // The host is told of a change, but the post of room 0 keeps its first picture, no second one
    // is added, and showDate stays an hour back.
    EXPECT_EQ(SavesOf([] { UserData::AddInstagramPost(0, "other.png"); }), 1);
    UserData::AddInstagramPost(1, "Room_1.png");
    EXPECT_EQ(Profile().instagram.showDate, first);
    // An assertion that ends the test, because front and back are undefined on an empty list.
    ASSERT_EQ(UserData::GetInstagramPosts().size(), 2);
    EXPECT_EQ(UserData::GetInstagramPosts().front().screenshotName, "Room_0.png");
    UserData::SetViewedInstagramPost(UserData::CurrentRoomIndex());
    EXPECT_TRUE(UserData::GetInstagramPosts().front().isViewed);
    EXPECT_FALSE(UserData::GetInstagramPosts().back().isViewed);
}

}  // namespace
}  // namespace game
