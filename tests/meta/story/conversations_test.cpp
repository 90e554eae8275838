/*
 * Checks the ways into a conversation: the list of dialogs, the side menu, a bubble over the room
 * and a link in a text. The tests open windows through UIManager, let time pass with Play, and
 * read the result back from the live tree of objects rather than from the windows' own state. The
 * fixture also notes the name of what is raised on ActionBus while a test runs, so a test can tell
 * which step raised an action.
 */
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/story/bubbles/clickable_text.h"
#include "meta/story/bubbles/ui_room_message.h"
#include "meta/story/chat/dialog_window.h"
#include "meta/story/conversations/dialogs_window.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/stage/links.h"
#include "platform/stage/text_view.h"

namespace meta {
namespace {

using platform::Object;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
namespace UserData = game::UserData;

constexpr int Presto = 0, Gustav = 2;

class ConversationsTest : public MetaTest {
protected:
    // Declared before the subscription that writes into it. Members are destroyed in reverse
    // order, so the subscription goes first and its callback can't outlive the vector.
    std::vector<std::string> actions;
    platform::Subscription onAction = ActionBus::Happened.Subscribe(
        [this](std::string_view name, const ActionBus::Ids&) { actions.emplace_back(name); });

    // Walks the tree depth first, so names come in the order of the children. Below a dialog item
    // it takes one text and goes no deeper; an item without a text would be a null dereference.
    static void Collect(const Object& below, std::vector<std::string>& names) {
        for (const Object* child : below.Children())
            if (child->Find<DialogItem>())
                names.push_back(child->FindBelow<stage::TextView>()->Text());
            else
                Collect(*child, names);
    }
    // The list window must be open, since the current one is dereferenced unchecked.
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        Collect(*UIManager::CreateDialogsWindow.Current(), names);
        return names;
    }
    UIRoomMessage& Bubble(int dialog) {
        auto& bubble = *UIManager::Instance().CreateUIRoomMessage(dialog, false)->Find<UIRoomMessage>();
        bubble.Setup(*game::DataManager::Instance().GetDialogInfoById(dialog));
        return bubble;
    }
    // Gives -1 while no chat is open, so a comparison with a real dialog fails instead of
    // crashing.
    static int OpenChat() {
        const Object* chat = UIManager::CreateChatPopup.Current();
        return chat ? chat->Find<DialogWindow>()->Dialog() : -1;
    }
};

TEST_F(ConversationsTest, TheListOpensEmptyAndShowsWhatHasBegunInTheRoom) {
    UserData::SetRoomIndex(0);
    UserData::LastMessageId = 90;
    UIManager::CreateDialogsWindow();
    Play(0.5);
    auto& list = *UIManager::CreateDialogsWindow.Current()->Find<DialogsWindow>();
    EXPECT_THAT(Names(), IsEmpty());
    EXPECT_THAT(actions, Not(Contains("dialogsOpened")));

    // All five dialogs are handed over, yet in room 0 at message 90 only one name comes out: the
    // choosing is done inside ShowDialogs, not by the caller.
    const std::vector<DialogModel> all = DialogsParser("settings/dialogs").GetDialogsModels();
    ASSERT_EQ(all.size(), 5U);
    list.ShowDialogs(all);
    EXPECT_THAT(Names(), ElementsAre("Presto")) << "the one from below comes after the picture feed";
    EXPECT_THAT(actions, Contains("dialogsOpened"));
    list.ClearDialogs();
    Play(0.1);
    EXPECT_THAT(Names(), IsEmpty());

    // Forgets what opening the list asked of the room, so the exact match below sees only what
    // closing asks. HideAnim is called twice, and the buttons must still be asked for once.
    room->asked.clear();
    list.HideAnim();
    list.HideAnim();
    Play(0.5);
    EXPECT_THAT(room->asked, ElementsAre("show buttons"));
    EXPECT_EQ(UIManager::CreateDialogsWindow.Current(), nullptr);
    EXPECT_THAT(DialogsParser("settings/nobody").GetDialogsModels(), IsEmpty());
}

TEST_F(ConversationsTest, WhatTheMenuOpensTakesThePlaceOfTheList) {
    UIManager::CreateDialogsWindow();
    Play(0.5);
    UIManager::CreateDialogsWindow.Call("OnMenuClicked");
    Play(0.5);
    // Cleared after the menu has opened, so the request for the buttons can only come from the
    // step that follows.
    room->asked.clear();
    UIManager::CreateSideMenu.Call("OnInstagramClicked");
    Play(0.5);
    EXPECT_EQ(UIManager::CreateDialogsWindow.Current(), nullptr);
    EXPECT_THAT(room->asked, Contains("show buttons")) << "or there would be none to play with";
}

TEST_F(ConversationsTest, ABubbleOverTheRoomOpensItsChatInPlaceOfAnother) {
    Bubble(Presto).OnClick();
    Play(1);
    EXPECT_EQ(OpenChat(), Presto);
    // Kept to compare addresses: a second click on the same bubble must leave the very same
    // window, not a new one with the same dialog.
    const Object* first = UIManager::CreateChatPopup.Current();
    Bubble(Presto).OnClick();
    Play(1);
    EXPECT_EQ(UIManager::CreateChatPopup.Current(), first) << "it is there already";
    Bubble(Gustav).OnClick();
    Play(1);
    EXPECT_EQ(OpenChat(), Gustav);
}

TEST_F(ConversationsTest, ATextOpensPagesAndLettersOnly) {
    std::vector<std::string> opened;
    const auto onOpened = stage::Links::Opened().Subscribe([&](const std::string& link) { opened.push_back(link); });
    Object& words = Object::Make("Words", &UIManager::Instance().WindowsParent());
    auto& text = words.Add<stage::TextView>("", stage::TextStyle{.size = 60});
    words.Add<ClickableText>();
    // Four links are pressed in turn, and the two with other schemes must leave no trace in the
    // list, which is matched exactly and in order.
    for (const char* link :
         {"https://garden.example", "mailto:ada@house.example", "file:///etc/passwd", "market://x"}) {
        text.SetText("<link=" + std::string(link) + ">here</link>");
        Press(words);
        Play(0.1);
    }
    EXPECT_THAT(opened, ElementsAre("https://garden.example", "mailto:ada@house.example"));
    // Escaping goes by UTF-8 bytes: the space becomes %20, & becomes %26, = becomes %3D, and a
    // Cyrillic letter takes two bytes, so its one character turns into two escapes.
    EXPECT_EQ(stage::Links::AsText("4f 2a&cc=ада"), "4f%202a%26cc%3D%D0%B0%D0%B4%D0%B0");
}

}  // namespace
}  // namespace meta
