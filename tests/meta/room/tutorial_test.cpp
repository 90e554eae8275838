/*
 * Runs small scripts through the tutorial manager of an open room. Each script is written into the
 * test's own folder, which then becomes the content folder, and is read from there; actions,
 * choices and story messages drive it on. The tests compare the step that the manager stands on
 * with the one saved in the profile, since a restart goes by the saved one. The last test leaves
 * the manager aside and hands a faulty script straight to the content reader.
 */
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "meta/room/shown_room.h"
#include "meta/room/tutorial/tutorial_manager.h"
#include "platform/content_reader.h"
#include "platform/files.h"
#include "room_test.h"

namespace meta {
namespace {

class Tutorial : public RoomTest {
protected:
    // The scene opens while the shipped content is still in place; a script of the test's own
    // replaces that folder only in Read.
    Tutorial() : content(platform::Files::ContentFolder()) { Open(); }
    // The content folder is a static setting that outlives the fixture, so the next test would
    // otherwise look in this one's folder.
    ~Tutorial() override { platform::Files::SetContentFolder(content); }

    void Read(std::string_view steps) {
        // The file has to be there and the folder switched before Config, which reads the script.
        // A second call overwrites the first script but leaves the saved step alone.
        platform::Files::Write(folder / "tutorials/Tutorial_1.json", steps);
        platform::Files::SetContentFolder(folder);
        Parts().tutorials.Config();
    }
    void Begin(std::string_view steps) {
        Read(steps);
        Parts().tutorials.StartTutorial();
    }
    int Step() const { return Parts().tutorials.GetCurrentStepId(); }
    int Saved() const { return UserData::GetTutorialStepId(0); }

    std::filesystem::path content;
};

TEST_F(Tutorial, WaitsForTheActionOfEachStep) {
    EXPECT_EQ(Step(), TutorialManager::NoStep);
    // The steps stand in the order 3, 2, 1 on purpose: they are run by their ids, so step 1 comes
    // first and ignores the action "b".
    Begin(R"([{"id": 3}, {"id": 2, "type": "WaitAction", "finishAction": "b"}, {"id": 1, "finishAction": "a"}])");
    EXPECT_EQ(Saved(), 1);
    ActionBus::OnAction("b");
    EXPECT_EQ(Step(), 1);
    ActionBus::OnAction("a");
    EXPECT_EQ(Saved(), 2);
    EXPECT_FALSE(Parts().tutorials.CanOpenDialog());
    Parts().shown.currentRoomIndex = 4;
    ActionBus::OnAction("b");
    EXPECT_EQ(Step(), 2) << "the player is elsewhere";
    Parts().shown.currentRoomIndex = 0;
    ActionBus::OnAction("b");
    // Step 3 has no finishAction, and an action with an empty name must not count as a match for
    // that.
    for (const char* action : {"", "a", "b"}) ActionBus::OnAction(action);
    EXPECT_EQ(Step(), 3) << "the last one stays";
    EXPECT_TRUE(Parts().tutorials.CanOpenDialog());
}

TEST_F(Tutorial, GoesOnWhereItMakesSense) {
    constexpr std::string_view Script =
        R"([{"id": 119}, {"id": 120, "finishAction": "x"}, {"id": 130, "prevStepId": 120}, {"id": 140, "prevStepId": 7}])";
    // A saved 130 goes back to its prevStepId 120 and is saved as such, while 119 simply stays. 99
    // is not in the script and 140 points to a step 7 that is not there: both give -99 and keep
    // what was saved.
    for (const auto& [saved, step, savedThen] :
         {std::tuple{130, 120, 120}, {119, 119, 119}, {99, -99, 99}, {140, -99, 140}}) {
        UserData::SetTutorialStepId(saved, 0);
        Begin(Script);
        EXPECT_EQ(Step(), step);
        EXPECT_EQ(Saved(), savedThen);
    }
    UserData::SetRoomIndex(3);
    Parts().tutorials.Config();
    EXPECT_EQ(Step(), TutorialManager::NoStep) << "a room without a script takes none from another";
}

TEST_F(Tutorial, CountsChoices) {
    constexpr std::string_view Script =
        R"([{"id": 1, "type": 6, "iterationId": 2, "finishAction": "onIterationMaked"}, {"id": 2}])";
    UserData::SetRoomSelectedObject(0, Slot::z1, 0);
    Begin(Script);
    // One choice is too few for iterationId 2, and an action without a number doesn't count
    // either; only the 2 further down ends the step.
    ActionBus::OnAction("onIterationMaked", {1});
    ActionBus::OnAction("onIterationMaked");
    EXPECT_EQ(Step(), 1);
    ActionBus::OnAction("onIterationMaked", {2});
    EXPECT_EQ(Step(), 2);
    UserData::SetRoomSelectedObject(0, Slot::z2, 0);
    UserData::SetTutorialStepId(1, 0);
    Begin(Script);
    EXPECT_EQ(Step(), 2) << "they were made before";
}

TEST_F(Tutorial, FollowsTheStory) {
    constexpr std::string_view Script = R"([
        {"id": 30, "finishAction": "x"},
        {"id": 40, "type": "WaitMessage", "messageId": 57, "messageIds": [58], "rewindToStepId": 30, "finishAction": "messageReceived"},
        {"id": 50}])";
    UserData::SetTutorialStepId(40, 0);
    UserData::LastMessageId = 56;
    Begin(Script);
    ActionBus::OnAction("messageReceived", {56});
    EXPECT_EQ(Step(), 40);
    ActionBus::OnAction("messageReceived", {58});
    EXPECT_EQ(Step(), 50);
    UserData::SetTutorialStepId(40, 0);
    // The story is now past both 57 and 58, so a start at step 40 goes back to 30 instead of
    // waiting for them.
    UserData::LastMessageId = 60;
    Begin(Script);
    EXPECT_EQ(Saved(), 30);
}

// A line that a step says is said once, however often the game is started there.
TEST_F(Tutorial, SaysNothingTwice) {
    for (int start = 0; start < 3; ++start)
        Begin(R"([{"id": 1, "type": "OpenDialogWindow", "messageId": 5, "dialogId": 2}])");
    EXPECT_TRUE(UserData::IsMessageAlreadyShowed(2, 5));
    EXPECT_EQ(game::Profile().dialogs.selectedVariants.size(), 1);
}

TEST_F(Tutorial, DoesNotRunInCircles) {
    // With the story at 9, step 1 sends to 2 and step 2 back to 1. The start has to give up with a
    // single error instead of following them forever.
    UserData::LastMessageId = 9;
    Begin(R"([{"id": 1, "type": "WaitMessage", "messageId": 1, "rewindToStepId": 2},
              {"id": 2, "type": "WaitMessage", "messageId": 1, "rewindToStepId": 1}])");
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("leads back to itself")));
}

TEST_F(Tutorial, IsCheckedForWhatWouldStopThePlayer) {
    std::filesystem::copy(content / "rooms", folder / "rooms");
    const auto script = folder / "tutorials/Tutorial_1.json";
    platform::Files::Write(script, R"([
        {"id": 1, "type": "CaptureScreenshot", "isInstagramPost": true, "screenshotName": "attic"},
        {"id": 2, "type": "CaptureScreenshot", "screenshotName": "0.png", "prevStepId": 2},
        {"id": 3, "type": "ShowRoomCompletedPopup"},
        {"id": 4, "type": "WaitAction", "prevStepId": 3}])");
    for (const platform::ContentReader& reader : platform::ContentReader::All())
        if (reader.place == "tutorials") reader.read(script);
    using testing::HasSubstr;
    // Exactly these six errors, in this order. Step 2 names itself as prevStepId, which adds no
    // seventh.
    EXPECT_THAT(errors, testing::ElementsAre(HasSubstr("4 leads back over 3"), HasSubstr("needs a step 341"),
                                             HasSubstr("4 is the last"), HasSubstr("the picture attic"),
                                             HasSubstr("needs no .png"), HasSubstr("no step has the type")));
}

}  // namespace
}  // namespace meta
