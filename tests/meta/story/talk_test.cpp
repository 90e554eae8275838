/*
 * Plays small made-up talks in a window and checks who speaks, what is said, and where the story
 * stands afterwards. A test builds lines with Line and hands them to Tell, which stores them, sets
 * the story's position, opens the window and lets it settle; Tap then moves on. The position,
 * LastMessageId, is the main result: it names the line that comes next, also when the talk has
 * ended. Which lines may be told depends on their iteration and on the choices made in the room.
 */
#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/registry/data_manager.h"
#include "meta/story/dialogs_manager.h"
#include "meta/story/talk/meta_dialog_window.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "meta_test.h"
#include "platform/content_reader.h"
#include "platform/stage/frame_in_words.h"
#include "platform/stage/pointer.h"
#include "platform/stage/screen.h"
#include "views/button.h"

namespace meta {
namespace {

using game::DBMessage;
using game::DBVariantMessage;
using platform::Object;
namespace UserData = game::UserData;

constexpr int Presto = 0;

// A story of its own, told in the room, in which a line's key is its text.
class TalkTest : public MetaTest {
protected:
    // The member story is declared further down but is already set here, since members are
    // initialised before the constructor body. Resetting the tables keeps lines from elsewhere out
    // of a test.
    TalkTest() {
        game::DataManager::Instance().localizationLanguage = "en";
        story.ResetDialogTables();
        UserData::SetRoomIndex(0);
    }
    static DBMessage Line(int id, const char* author = "Presto", int iteration = 0) {
        DBMessage line;
        line.id = id;
        line.dialogId = Presto;
        line.dialogType = static_cast<int>(game::DialogType::Meta);
        line.roomId = 0;
        line.iterationId = iteration;
        // Lines are chained by number, whether or not the next one exists. A test that needs
        // another order must overwrite this after the call.
        line.nextMessageId = id + 1;
        line.author = author;
        line.ownMessage = line.author == "Me";
        line.localizedKey = "line " + std::to_string(id);
        return line;
    }
    // Needs at least one line, as the story is placed at the first. The lines and the position
    // have to be in place before the window opens, because the talk starts from them.
    void Tell(const std::vector<DBMessage>& lines, const std::vector<DBVariantMessage>& answers = {}) {
        story.InsertMessages(lines);
        story.InsertVariants(answers);
        UserData::LastMessageId = lines.front().id;
        UIManager::CreateMetaDialog(Presto, false, false);
        Play(1);
    }
    // Null once the talk has closed, so Said may only be called while it is open.
    static Object* Window() { return UIManager::CreateMetaDialog.Current(); }
    // Any part other than "Words" gives the text of the name plate.
    static std::string Said(std::string_view part = "Words") {
        const Object& speech = *Window()->Child("Body")->Child("Speech");
        const Object& label = part == "Words" ? *speech.Child("Words") : *speech.Child("Name Plate")->Child("Name");
        return label.Find<stage::TextView>()->Text();
    }
    static void Tap() {
        stage::Pointer::FeedClick({960, 700});
        Play(0.5);
    }

    game::DialogsService& story = *game::DBManager::Instance().dialogsDB;
};

TEST_F(TalkTest, ATapLeadsFromLineToLineAndOutOfTheTalk) {
    Tell({Line(1), Line(2, "Me"), Line(3, "Gustav"), Line(4, "Presto", 1)});
    // The red part of the sprite's colour serves as the measure: the side that speaks must be
    // brighter than the other.
    const auto brightness = [](const char* side) {
        const Object& characters = Window()->FindBelow<DialogCharactersController>()->GetObject();
        return characters.Child(side)->FindBelow<stage::SpriteView>()->GetColor().r;
    };
    EXPECT_EQ(Said(), "line 1");
    EXPECT_EQ(Said("Name"), "Presto");
    EXPECT_GT(brightness("Left"), brightness("Right"));
    Tap();
    // The author key "Me" marks the player's line and is not shown as such.
    EXPECT_EQ(Said("Name"), "Bramble");
    EXPECT_GT(brightness("Right"), brightness("Left"));
    Tap();
    EXPECT_EQ(Said("Name"), "Gustav") << "whoever speaks is seen";
    Tap();
    Play(1);
    EXPECT_FALSE(Window());
    EXPECT_EQ(UserData::LastMessageId(), 4) << "which waits for a choice";
}

TEST_F(TalkTest, NothingThatHasWaitedCoversTheLessonOnTheThirdBed) {
    using Slot = game::RoomObjectType;
    // Four choices are made, which matches iteration 4 of the first line; the second line, of
    // iteration 5, has to wait, so one tap ends the talk.
    for (const Slot slot : {Slot::z1, Slot::z2, Slot::z3, Slot::z4}) UserData::SetRoomSelectedObject(0, slot, 0);
    Tell({Line(1, "Presto", 4), Line(2, "Presto", 5)});
    // Queued while the talk is still open. When it closes, the delivery popup must come up and the
    // queued window must not appear over it.
    WindowQueueManager::Instance().EnqueueWindow(
        PlainModel<WindowKind::WeeklyPopup, WindowTable::CreateNoInternetPopup>());
    Tap();
    Play(1);
    EXPECT_TRUE(UIManager::CreateDeliveryPopup.Current());
    EXPECT_FALSE(UIManager::CreateNoInternetPopup.Current());
}

TEST_F(TalkTest, ALineIsNeverSeenBeforeItIsTyped) {
    // Opened without a window so that drawn frames can be read back as words. The checks below
    // don't leave the test early, so Close is reached.
    stage::Screen::Open({.hasWindow = false});
    Tell({Line(1), Line(2)});
    stage::Pointer::FeedClick({960, 700});
    // A single frame: the label already holds the new text, but the drawn frame must not show it.
    // Said reads the label and FrameInWords the picture, which is why the two may differ.
    Play(1.0 / 60);
    EXPECT_EQ(Said(), "line 2");
    EXPECT_THAT(stage::FrameInWords(), testing::Not(testing::HasSubstr("line 2")));
    Play(1);
    EXPECT_THAT(stage::FrameInWords(), testing::HasSubstr("line 2"));
    stage::Screen::Close();
}

TEST_F(TalkTest, TheNameStandsAtItsCornerInEachTalk) {
    // Looked up anew at each call, because the second talk may have another window and a kept
    // pointer could be stale.
    const auto plate = [] { return Window()->Child("Body")->Child("Speech")->Child("Name Plate"); };
    const auto place = [&] { return plate()->WorldPosition().x; };
    Tell({Line(1), Line(2, "Me")});
    const double first = place();
    Tap();
    EXPECT_GT(place(), first);
    Tap();
    Play(1);
    // Winds the story back, so that the same two lines can be told again. Setting the position
    // alone would leave them marked as shown.
    UserData::RemoveAlreadyShowedMessages(1);
    UserData::LastMessageId = 1;
    // Opened directly and not through Tell, which would play a second and miss the moment before
    // the first line.
    UIManager::CreateMetaDialog(Presto, false, false);
    EXPECT_FALSE(plate()->IsActive()) << "nobody has spoken yet";
    Play(1);
    EXPECT_EQ(Said(), "line 1");
    EXPECT_TRUE(plate()->IsActive());
    EXPECT_NEAR(place(), first, 0.01);
}

TEST_F(TalkTest, WhatBelongedToAnEarlierChoiceIsPassedOver) {
    story.InsertMessages({Line(1), Line(5, "Presto", 1), Line(9, "Presto", 2)});
    UserData::LastMessageId = 5;  // the line that comes next, and is never read
    for (const auto slot : {game::RoomObjectType::z1, game::RoomObjectType::z2})
        UserData::SetRoomSelectedObject(0, slot, 0);
    EXPECT_EQ(DialogsManager::Instance().OnIterationMaked(2), StoryPort::Told::Dialog);
    EXPECT_EQ(UserData::LastMessageId(), 9);
}

TEST_F(TalkTest, WhoWritesAfterItStartsWithTheFirstLine) {
    DBMessage first = Line(2, "Downstairs"), second = Line(3, "Downstairs");
    first.dialogId = second.dialogId = Presto + 1;
    Tell({Line(1), first, second});
    Tap();
    Play(1);
    EXPECT_FALSE(Window());
    EXPECT_EQ(UserData::LastMessageId(), 2);
}

TEST_F(TalkTest, TheNarratorTakesTheScreenAndTheTalkGoesOnAfterHim) {
    Tell({Line(1, "Narrative"), Line(2)});
    ASSERT_TRUE(UIManager::Instance().IsNarativeMessageShowing());
    EXPECT_EQ(Said(), "");
    Tap();
    EXPECT_FALSE(UIManager::Instance().IsNarativeMessageShowing());
    EXPECT_EQ(Said(), "line 2");
}

TEST_F(TalkTest, WhatStopsAfterOneLineGoesOnAfterTheNext) {
    // A stop asked for while nothing is being told must not be held over: the tap still has to
    // lead past the first line.
    UIManager::Instance().StopAfterLine();  // and there was none
    Tell({Line(1, "Narrative"), Line(2)});
    Tap();
    EXPECT_EQ(Said(), "line 2");
}

TEST_F(TalkTest, AnAnswerIsSaidAndLeadsOn) {
    DBMessage question = Line(1, "Me");
    question.hasAnswers = true;
    std::vector<DBVariantMessage> answers(2);
    for (int i = 0; i < 2; ++i) {
        static_cast<DBMessage&>(answers[i]) = Line(10 + i, "Me");
        answers[i].messageId = 1;
        answers[i].nextMessageId = 2 + i;
    }
    Tell({question, Line(2), Line(3)}, answers);
    Tap();
    EXPECT_EQ(UserData::LastMessageId(), 1) << "a tap is no answer";
    const Object& panel = *Window()->Child("Body")->Child("Answers Panel")->Child("Answers");
    // Stops the test here if an answer is missing, before the second one is indexed.
    ASSERT_EQ(panel.Children().size(), 2);
    Press(*panel.Children()[1]);
    Play(0.5);
    EXPECT_EQ(Said(), "line 11");
    EXPECT_EQ(UserData::GetSelectedMessageForIndex(1), 1);
    Tap();
    EXPECT_EQ(Said(), "line 3");
}

TEST_F(TalkTest, SomeLinesFindTheTwoInAStateOfTheirOwn) {
    const auto other = [] {
        const auto* characters = Window()->FindBelow<DialogCharactersController>();
        return characters->GetObject().Child("Left")->FindBelow<stage::SpriteView>()->GetSprite()->name;
    };
    DBMessage before = Line(2625, "Kristian"), hidden = Line(2626, "Me");
    before.emotion = hidden.emotion = static_cast<int>(game::DialogAuthorEmotion::Joy);
    Tell({before, hidden});
    EXPECT_EQ(other(), "kristian_joy");
    Tap();
    EXPECT_EQ(other(), "kristian_hide");
}

TEST_F(TalkTest, OneQuestionAnswersItselfByWhatWasSaidEarlier) {
    DBMessage question = Line(2323, "Me");
    question.hasAnswers = true;
    DBVariantMessage first;
    static_cast<DBMessage&>(first) = Line(23230, "Me");
    first.messageId = question.id;
    first.nextMessageId = 2330;
    for (const int earlier : {1, 2}) {
        UserData::AddDialogAnswer("earlier", earlier, 2246, true);
        UserData::RemoveAlreadyShowedMessages(1);
        story.ResetDialogTables();
        Tell({question, Line(2329)}, {first});
        EXPECT_EQ(Said(), earlier == 2 ? "line 23230" : "line 2329");
        EXPECT_EQ(UserData::LastMessageId(), 2330);
        // The talk is left halfway, so its window is put away by hand before the next round opens
        // one.
        UIManager::UIPool().Despawn(*Window());
    }
}

TEST_F(TalkTest, NoLineOfOursGetsADirectionByChance) {
    const auto file = folder / "room_0.json";
    platform::Files::Write(file, R"({"roomId": 0, "passages": [{"lines": [
        {"id": 12, "author": "Me", "isStaged": true}, {"id": 2323, "author": "Me"}, {"author": "Me"},
        {"id": 2340, "author": "Me", "isStaged": true}]}]})");
    // Goes through the registered readers, so the file is read by whatever has registered itself
    // for the story.
    for (const platform::ContentReader& reader : platform::ContentReader::All())
        if (reader.place == "story") reader.read(file);
    using testing::Contains, testing::HasSubstr;
    EXPECT_THAT(errors, Contains(HasSubstr("line 12 is staged")));
    EXPECT_THAT(errors, Contains(HasSubstr("at the line 2323")));
    EXPECT_THAT(errors, testing::Not(Contains(testing::AnyOf(HasSubstr("2324"), HasSubstr("2340")))));
}

TEST_F(TalkTest, WhoLeavesHasReadAllOfIt) {
    Tell({Line(1), Line(2, "Narrative"), Line(3), Line(4, "Presto", 1)});
    Press(*Window()->Child("Body")->Child("Skip"));
    Play(1);
    EXPECT_FALSE(Window());
    EXPECT_FALSE(UIManager::Instance().IsNarativeMessageShowing()) << "the press on the button was no tap";
    EXPECT_TRUE(UserData::IsMessageAlreadyShowed(Presto, 3));
    EXPECT_FALSE(UserData::IsMessageAlreadyShowed(Presto, 4));
    EXPECT_EQ(UserData::LastMessageId(), 4);
}

}  // namespace
}  // namespace meta
