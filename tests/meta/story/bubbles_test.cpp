/*
 * Tests the chat wall without a story behind it: rows are put straight into the scroller, and
 * answers straight into the panel below. BubblesTest measures where rows stand in the list, how
 * wide they get and how many of them exist at once. AnswersTest adds the callbacks that a chat
 * would give to the panel and records what they receive, so that presses can be compared with the
 * choices kept in the profile.
 */
#include "game/profile/story_progress.h"
#include "game/profile/wallet.h"
#include "meta/story/bubbles/dialog_message_variants_panel.h"
#include "meta/story/bubbles/scroller_controller.h"
#include "meta/story/bubbles/ui_dialog_message.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/stage/screen.h"
#include "platform/templates.h"
#include "views/button.h"

namespace meta {
namespace {

using game::DBVariantMessage;
using MessageType = ScrollerData::MessageType;
using platform::Object;
using testing::ElementsAre;
namespace UserData = game::UserData;

class BubblesTest : public MetaTest {
protected:
    // Has to stay the first member, because the three references after it are looked up inside the
    // wall.
    Object& wall = platform::Templates::Make("Chat Wall", &UIManager::Instance().WindowsParent());
    ScrollerController& chat = *wall.FindBelow<ScrollerController>();
    views::List& list = *wall.FindBelow<views::List>();
    DialogMessageVariantsPanel& panel = *wall.FindBelow<DialogMessageVariantsPanel>();

    void Say(int id, const std::string& text, bool isHistory = false) {
        ScrollerData row{.messageType = MessageType::otherMessage, .messageText = text};
        row._DBMessage.emplace().id = id;
        chat.AddNewRow(row, isHistory);
    }
    double Window() const { return list.GetObject().Find<views::Rect>()->Size().y; }
    double Below(std::size_t row) {  // from its lower edge to that of the window
        // With the list at 100, a window of 800 and a row of 50 whose top is at 850, this gives 0:
        // the row stands on the lower edge. Below that edge it is negative.
        return list.Place() + Window() - list.Top(row) - list.Height(row);
    }
};

TEST_F(BubblesTest, AShortChatStandsAtTheBottomAndALongOneScrolls) {
    chat.InitScroller();
    Say(1, "Express!");
    EXPECT_LT(Below(1), 0) << "it comes in from there";
    Play(0.5);
    EXPECT_NEAR(Below(1), 0, 0.01);
    // Row 0 is an empty space that fills the window above a short chat, so the first line is row
    // 1. Once the lines fill the window, its height is 0.
    EXPECT_NEAR(list.Height(0), Window() - list.Height(1), 0.01);
    for (int id = 2; id < 40; ++id) Say(id, "Three at night.");
    Play(0.5);
    EXPECT_EQ(list.Height(0), 0);
    EXPECT_NEAR(Below(39), 0, 0.01);

    const double before = list.Height(39);
    chat.SetTextToData(39, "Your key. The label says: Room. Rent: one good morning a day, and nothing else at all.");
    // No row has the id 99, and such a text must leave the others as they are.
    chat.SetTextToData(99, "nobody has said this");
    chat.RefreshCells();
    chat.JumpToEnd();
    EXPECT_GT(list.Height(39), before);
    EXPECT_NEAR(Below(39), 0, 0.01);
}

TEST_F(BubblesTest, LinesAreShorterOnScreensThatAreNearlySquare) {
    const std::string words =
        "The bun went in at New Year. Nearly done. I would say that it needs another five minutes.";
    std::vector<double> widths;
    for (const platform::Vector2 size : {platform::Vector2{1920, 1080}, {1024, 768}, {1280, 800}}) {
        stage::Screen::Resize(static_cast<int>(size.x), static_cast<int>(size.y));
        chat.InitScroller();
        Say(1, words);
        Play(0.5);
        widths.push_back(list.Shown(1)->Child("Bubble")->Find<ui::TextSizer>()->MaxSize.x);
    }
    // The screen is shared by all tests, so its size is put back before anything can fail.
    stage::Screen::Resize(1920, 1080);
    EXPECT_THAT(widths, ElementsAre(680, 465, 680));
}

TEST_F(BubblesTest, AChatOf500LinesKeepsOnlyTheRowsThatAreSeen) {
    chat.InitScroller();
    for (int id = 1; id <= 500; ++id) Say(id, id % 3 ? "It's June." : "I'm up. My legs will follow, one by one.", true);
    chat.JumpToEnd();
    // Goes from the end to the top in steps of 400. Rows out of sight have no object, and fewer
    // than 16 may have one at a time.
    for (double place = list.Length(); place > 0; place -= 400) {
        list.GoTo(place);
        Play(0.02);
        int shown = 0;
        for (std::size_t i = 0; i < list.Count(); ++i) shown += list.Shown(i) != nullptr;
        ASSERT_LT(shown, 16);
    }
}

class AnswersTest : public BubblesTest {
protected:
    static DBVariantMessage Answer(const char* text, int price = -1) {
        DBVariantMessage answer;
        answer.id = 70;
        answer.localizedKey = text;
        answer.crystalPrice = price;
        return answer;
    }
    void Ask(std::vector<DBVariantMessage> answers) {
        panel.ShowVariants(
            std::move(answers),
            [this](DBVariantMessage& answer) {
                chosen.push_back(answer.localizedKey);
                // The panel stores the choice under the id that the answer has after this call, so
                // the tests look for it under 7 and not under 70.
                answer.id = 7;  // that of the question
            },
            false, false, [this](int number) { counted.push_back(number); });
        Play(0.5);
    }
    std::vector<Object*> Buttons() { return wall.Child("Phone")->Child("Answers")->Child("Answers")->Children(); }

    std::vector<std::string> chosen;
    std::vector<int> counted;
};

TEST_F(AnswersTest, TheChosenOneIsKeptUnderItsQuestion) {
    Ask({Answer("a"), Answer("b"), Answer("c")});
    ASSERT_EQ(Buttons().size(), 3);
    Press(*Buttons()[1]);
    EXPECT_THAT(chosen, ElementsAre("b"));
    // The callback counts from 1, the profile from 0: the second answer is 2 here and 1 there.
    EXPECT_THAT(counted, ElementsAre(2));
    EXPECT_EQ(UserData::GetSelectedMessageForIndex(7), 1);
    EXPECT_TRUE(Buttons().empty());
}

TEST_F(AnswersTest, TheyBreatheButDontShrink) {
    Ask({Answer("a")});
    for (int i = 0; i < 8; ++i) {
        Play(0.25);
        EXPECT_NEAR(Buttons()[0]->Child("Bubble")->Scale().x, 1, 0.05);
    }
}

TEST_F(AnswersTest, OneThatCostsCrystalsWaitsUntilTheyAreThere) {
    UserData::SpendCrystals(UserData::CrystalsCount(), game::CoinsSpendTargetKind::DialogMessage);
    Ask({Answer("a"), Answer("b", 10)});
    Press(*Buttons()[1]);
    EXPECT_TRUE(chosen.empty());
    EXPECT_EQ(Buttons().size(), 2);
    EXPECT_EQ(UserData::GetSelectedMessageForIndex(7), -1);

    // The refused press has opened windows over the chat; they have to go before the button is
    // pressed again.
    UIManager::CreateShopWindow.Hide();
    UIManager::CreateAttentionPopup.Hide();
    Play(1);
    UserData::AddCrystals(15, {});
    Press(*Buttons()[1]);
    EXPECT_EQ(UserData::CrystalsCount(), 5);
    // An answer that was paid for is numbered three higher: the second one is 5 instead of 2 here,
    // and 4 instead of 1 in the profile.
    EXPECT_THAT(counted, ElementsAre(5));
    EXPECT_EQ(UserData::GetSelectedMessageForIndex(7), 4);
}

TEST_F(AnswersTest, NewOnesTakeThePlaceOfThoseThatAreStillComing) {
    panel.ShowVariants({Answer("a"), Answer("b")}, {}, false, true, {});
    Play(0.5);
    Ask({Answer("c")});
    // Long enough for the first two answers to turn up after all, if they had not been dropped.
    Play(2);
    ASSERT_EQ(Buttons().size(), 1);
    panel.ShowBottomMessage("dialog_end_btn", false, false);
    // The message only switches the answer off; it is still a child of the panel until
    // HideAllObjects removes it.
    EXPECT_FALSE(Buttons()[0]->IsActive());
    panel.HideAllObjects(false);
    EXPECT_TRUE(Buttons().empty());
}

}  // namespace
}  // namespace meta
