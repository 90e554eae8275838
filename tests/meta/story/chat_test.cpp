/*
 * Plays short stories through the real chat window and checks both what is on the screen and what
 * the profile remembers. Tell fills the tables and sets the story to the first line, Open shows
 * the chat, and Play lets the lines be typed; Said and Answers then read the rows and buttons
 * back. The profile runs ahead of the screen, since a line counts as shown when its typing begins,
 * and much here depends on that. The last tests deal with the ways of leaving a chat and with the
 * window queue behind it.
 */
#include "meta/story/chat/dialog_window.h"

#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/wallet.h"
#include "meta/ports/action_bus.h"
#include "meta/story/dialogs_manager.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "meta_test.h"
#include "platform/stage/pointer.h"
#include "platform/stage/sounds.h"
#include "platform/stage/texts.h"
#include "views/button.h"

namespace meta {
namespace {

using game::DBMessage;
using game::DBVariantMessage;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
namespace UserData = game::UserData;

constexpr int Presto = 0, Downstairs = 1;

// A story of its own, in which a line's key is its text.
class ChatTest : public MetaTest {
protected:
    ChatTest() {
        story.ResetDialogTables();
        UserData::SetRoomIndex(0);
    }

    // Each leads to the next one.
    static DBMessage Line(int id, int dialog = Presto, int iteration = 0) {
        DBMessage line;
        line.id = id;
        line.dialogId = dialog;
        line.roomId = 0;
        line.iterationId = iteration;
        // Set even if no such line is ever told, so the last line of a test points just behind the
        // end of its story.
        line.nextMessageId = id + 1;
        line.author = dialog == Presto ? "Presto" : "Downstairs";
        line.localizedKey = "line " + std::to_string(id);
        line.timeToShow = 1;
        return line;
    }
    static DBMessage Question(int id) {
        DBMessage line = Line(id);
        line.author = "Me";
        line.ownMessage = line.hasAnswers = true;
        // Nothing follows a question by itself; the chosen answer says where the story goes on.
        line.nextMessageId = -1;
        return line;
    }
    static DBVariantMessage Answer(int question, int number, int next, int price = -1) {
        DBVariantMessage answer;
        static_cast<DBMessage&>(answer) = Line(question * 10 + number);
        answer.messageId = question;
        answer.author = "Me";
        answer.ownMessage = true;
        answer.nextMessageId = next;
        answer.crystalPrice = price;
        return answer;
    }
    void Tell(const std::vector<DBMessage>& lines, const std::vector<DBVariantMessage>& answers = {}) {
        story.InsertMessages(lines);
        story.InsertVariants(answers);
        // Needs at least one line. Tests that begin elsewhere set the pointer again after Tell.
        UserData::LastMessageId = lines.front().id;
    }

    void Open(int dialog = Presto) {
        UIManager::CreateChatPopup(dialog, false, false);
        Play(0.05);
    }
    static std::vector<std::string> Said() {
        std::vector<std::string> said;
        const platform::Object* chat = UIManager::CreateChatPopup.Current();
        if (!chat) return said;
        const auto& rows = *chat->FindBelow<ScrollerController>(true);
        // Row 0 is left out, as it holds no line but the space above them. A closed chat gives an
        // empty list.
        for (std::size_t i = 1; i < rows.CountRows(); ++i) said.push_back(rows.Row(i).messageText);
        return said;
    }
    static std::vector<views::Button*> Answers() {
        const auto& panel =
            UIManager::CreateChatPopup.Current()->FindBelow<DialogMessageVariantsPanel>(true)->GetObject();
        std::vector<views::Button*> answers;
        for (platform::Object* answer : panel.Child("Answers")->Children())
            answers.push_back(answer->Find<views::Button>());
        return answers;
    }
    static void Choose(std::size_t number) { Press(Answers().at(number)->GetObject()); }
    static void Tap() {
        stage::Pointer::FeedClick({5, 5});
        Play(0.05);
    }

    game::DialogsService& story = *game::DBManager::Instance().dialogsDB;
};

TEST_F(ChatTest, TypesALineAndShowsIt) {
    Tell({Line(1), Line(2)});
    Open();
    EXPECT_TRUE(UserData::IsMessageAlreadyShowed(Presto, 1)) << "whoever leaves now has it";
    EXPECT_EQ(UserData::LastMessageId(), 2);
    EXPECT_THAT(Said(), IsEmpty());
    // After 0.65 seconds there are only dots; at 1.65 the text has taken their place in the same
    // row.
    Play(0.6);
    EXPECT_THAT(Said(), ElementsAre(testing::MatchesRegex("\\.+")));
    Play(1);
    EXPECT_THAT(Said(), ElementsAre("line 1"));
    EXPECT_EQ(std::ranges::count(stage::Sounds::Played(), "msg_receive", &stage::Sounds::Record::name), 1);
}

TEST_F(ChatTest, ATapHurriesALineOnceItIsTyped) {
    DBMessage slow = Line(1);
    // A minute of typing, so that within this test only a tap can bring the text.
    slow.timeToShow = 60;
    Tell({slow, Line(2)});
    Open();
    Play(0.5);
    Tap();
    EXPECT_THAT(Said(), ElementsAre(testing::MatchesRegex("\\.+"))) << "this tap meant something else";
    // The first tap comes at 0.55 seconds and changes nothing, the second at 0.9 and shows the
    // line at once.
    Play(0.3);
    Tap();
    EXPECT_THAT(Said(), ElementsAre("line 1"));
}

TEST_F(ChatTest, ALineIsTakenBack) {
    Tell({Line(1), Line(2)});
    story.InsertPatterns(
        {{.messageId = 1, .type = game::DBMessagePattern::MessagePatternTypes::DeleteMessage, .deleteDuration = 1.5}});
    Open();
    // At 2.05 seconds the line is still there, at 3.35 it has been replaced. Its row stays, with
    // another text.
    Play(2);
    EXPECT_THAT(Said(), ElementsAre("line 1"));
    Play(1.3);
    EXPECT_THAT(Said(), ElementsAre(stage::Texts::Of("deleted_message")));
}

TEST_F(ChatTest, ALineIsTakenBackAlsoWhenATapHurriesIt) {
    Tell({Line(1), Line(2)});
    story.InsertPatterns(
        {{.messageId = 1, .type = game::DBMessagePattern::MessagePatternTypes::DeleteMessage, .deleteDuration = 1.5}});
    Open();
    Play(0.8);
    // One tap skips the typing as well as the 1.5 seconds before the line is taken back.
    Tap();
    EXPECT_THAT(Said(), ElementsAre(stage::Texts::Of("deleted_message")));
}

TEST_F(ChatTest, TheStoryFollowsTheAnswerAndRemembersIt) {
    Tell({Question(1), Line(2), Line(3), Line(4)}, {Answer(1, 0, 2), Answer(1, 1, 3)});
    Open();
    Play(1.5);
    ASSERT_THAT(Answers(), SizeIs(2));
    Choose(1);
    EXPECT_EQ(UserData::LastMessageId(), 3);
    EXPECT_EQ(UserData::GetSelectedMessageForIndex(1), 1);
    Play(2.5);
    EXPECT_THAT(Said(), ElementsAre("line 11", "line 3"));

    // The rows are made anew from the profile, so this shows whether the stored choice leads back
    // to the right answer.
    UIManager::CreateChatPopup.Call("Reload");
    Play(0.1);
    EXPECT_EQ(Said().at(0), "line 11") << "the second answer, not the first";
    EXPECT_EQ(Said().at(1), "line 3");
}

TEST_F(ChatTest, AnAnswerIsNotTakenForTheLineThatHasItsId) {
    Tell({Question(1), Line(10), Line(11)}, {Answer(1, 0, 10)});
    Open();
    Play(1.5);
    Choose(0);
    UIManager::CreateChatPopup.Call("Reload");
    Play(1.8);
    EXPECT_THAT(Said(), ElementsAre(stage::Texts::Of("new_msg_lbl"), "line 10", "line 10"));
}

TEST_F(ChatTest, AnAnswerThatNobodyCanAffordStaysToChooseFrom) {
    Tell({Question(1), Line(2), Line(3)}, {Answer(1, 0, 2), Answer(1, 1, 3, 10)});
    game::ChangeProfile().general.crystals = 4;
    Open();
    Play(1.5);
    Choose(1);
    // Nothing is paid, the story stays at the question and both answers can still be pressed.
    EXPECT_EQ(UserData::CrystalsCount(), 4);
    EXPECT_EQ(UserData::LastMessageId(), 1);
    ASSERT_THAT(Answers(), SizeIs(2));

    UIManager::CreateShopWindow.Call("OnHideClicked");
    Play(0.5);
    game::ChangeProfile().general.crystals = 14;
    Choose(1);
    // 14 - 10 = 4: the price is taken once, and the refused try before has cost nothing.
    EXPECT_EQ(UserData::CrystalsCount(), 4);
    EXPECT_EQ(UserData::LastMessageId(), 3);
    EXPECT_THAT(GetHistoryForDialog(Presto), SizeIs(1));
    EXPECT_EQ(ChosenAnswer(Question(1), story.GetAnswersForMessageId(1)), 1U) << "what was bought is found again";
}

TEST_F(ChatTest, ALongHistoryShowsItsLastFiftyMessages) {
    std::vector<DBMessage> lines;
    for (int id = 1; id <= 500; ++id) lines.push_back(Line(id));
    Tell(lines);
    UserData::LastMessageId = 500;
    Open();
    const std::vector<std::string> said = Said();
    ASSERT_THAT(said, SizeIs(51));
    EXPECT_EQ(said.front(), stage::Texts::Of("history_cleared_lbl"));
    EXPECT_EQ(said.at(1), "line 450");
    EXPECT_EQ(said.back(), "line 499");
}

TEST_F(ChatTest, ClosingEndsThePassageAndFreesTheQueue) {
    Tell({Line(1), Line(2), Line(3), Line(4, Downstairs, 1)});
    WindowQueueManager::Instance().EnqueueWindow(DialogPopupModel(Presto, false, false));
    WindowQueueManager::Instance().CheckQueue();
    Play(1.2);
    ASSERT_TRUE(UIManager::CreateChatPopup.Current());
    std::vector<std::string> actions;
    const auto onAction = ActionBus::Happened.Subscribe([&](auto name, const auto&) { actions.emplace_back(name); });
    UIManager::CreateChatPopup.Call("OnBottomCloseClicked");
    // A second click while the window is closing must not end the passage again: onDialogClosed is
    // counted once below.
    UIManager::CreateChatPopup.Call("OnBottomCloseClicked");
    Play(0.5);
    EXPECT_FALSE(UIManager::CreateChatPopup.Current());
    EXPECT_FALSE(WindowQueueManager::Instance().CurrentPopup());
    EXPECT_EQ(UserData::LastMessageId(), 4);
    EXPECT_TRUE(UserData::IsMessageAlreadyShowed(Presto, 3));
    EXPECT_EQ(std::ranges::count(actions, "onDialogClosed"), 1);
}

TEST_F(ChatTest, WhoReadsAnOldOneBehindTheEndStaysThere) {
    Tell({Line(1), Line(2, Downstairs), Line(3, Downstairs)});  // the last one follows an answer that was not given
    UserData::UpdateLastMessageIdForDialog(Presto, 1);
    UserData::UpdateLastMessageIdForDialog(Downstairs, 2);
    UserData::LastMessageId = 4;
    Open();
    UIManager::CreateChatPopup.Call("OnBottomCloseClicked");
    Play(0.5);
    EXPECT_EQ(UserData::LastMessageId(), 4);
}

TEST_F(ChatTest, GoingBackLeavesThePassageForLater) {
    Tell({Line(1), Line(2), Line(3)});
    WindowQueueManager::Instance().EnqueueWindow(DialogPopupModel(Presto, false, false));
    WindowQueueManager::Instance().CheckQueue();
    Play(1.2);
    int ends = 0;  // for which steps of a room's script wait
    const auto onAction =
        ActionBus::Happened.Subscribe([&](auto name, const auto&) { ends += name == "onDialogClosed"; });
    UIManager::Instance().HideDialogWindow();
    Play(0.5);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(UserData::LastMessageId(), 2);
    EXPECT_FALSE(WindowQueueManager::Instance().CurrentPopup()) << "or no popup would ever open again";
}

}  // namespace
}  // namespace meta
