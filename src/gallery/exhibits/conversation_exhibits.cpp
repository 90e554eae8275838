/*
 * Opens the windows around messages: the menu, the lists of rooms and messages, the banner, the
 * writing status, a thought and the cards of authors. Windows from UIManager's table are closed
 * through the same table, while a banner, status or card made here is kept in one shared reference
 * for its closer. Messages and Thought write the room and the last message into the profile before
 * they open anything, and that last message stays there afterwards.
 */
#include "gallery/exhibits/conversation_exhibits.h"

#include <string>
#include <utility>

#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "meta/story/bubbles/dialog_status_panel.h"
#include "meta/story/bubbles/ui_room_message.h"
#include "meta/story/conversations/dialog_author_info_window.h"
#include "meta/story/conversations/dialog_notification.h"
#include "meta/story/conversations/dialogs_window.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/templates.h"

namespace gallery {
namespace {

using meta::UIManager;
using platform::Object;
namespace UserData = game::UserData;

// The dialog's id, used both to look up its data and to make its bubble in the room.
constexpr int Presto = 0;

// The result is used without a check, so the id has to be known to the data manager.
const game::DialogScriptableObject& Dialog(int id) { return *game::DataManager::Instance().GetDialogInfoById(id); }
Object& Layer() { return UIManager::Instance().WindowsParent(); }

platform::Ref<Object> shown;

void Remove() {
    if (shown) shown->Destroy();
}

// In the first room, after two chats.
void Messages() {
    UserData::SetRoomIndex(0);
    UserData::LastMessageId = 90;
    UserData::IsInstagramViewed = true;
    UIManager::CreateDialogsWindow();
    // The window has to be created first, as Current is used without a check. It then gets the
    // dialogs parsed from the settings.
    UIManager::CreateDialogsWindow.Current()->Find<meta::DialogsWindow>()->ShowDialogs(
        meta::DialogsParser("settings/dialogs").GetDialogsModels());
}

void NewMessage() {
    auto& banner = platform::Templates::Make<meta::DialogNotification>("Dialog Notification"_template, &Layer());
    // Kept before the banner is shown, so that Remove can reach it from the start.
    shown = banner.GetObject();
    banner.Show(Dialog(Presto), game::DataManager::GetUILocalization("new_msg_lbl"_text));
}

void Writing() {
    auto& panel = platform::Templates::Make<meta::DialogStatusPanel>("Dialog Status"_template, &Layer());
    shown = panel.GetObject();
    panel.ShowAuthor(Dialog(Presto));
    panel.ShowWritingStatus("Presto");
}

// The next line belongs to another room, so that the chat doesn't open.
void Thought() {
    UserData::SetRoomIndex(1);
    UserData::LastMessageId = 4;
    UIManager& windows = UIManager::Instance();
    auto& bubble = *windows.CreateUIRoomMessage(Presto, false)->Find<meta::UIRoomMessage>();
    bubble.Setup(Dialog(Presto));
    bubble.ShowMessage();
    bubble.ShowNewMessageBody();
    // Selected last, when the bubble has its dialog and its message body.
    windows.SelectDialog(bubble);
}

void Forget() {
    UIManager::Instance().DespanwRoomMessages();
    // Thought moved the profile to room 1; this brings it back to the first room.
    UserData::SetRoomIndex(0);
}

WindowExhibit Card(std::string name, const char* author) {
    return {std::move(name),
            [author] {
                // The card comes from the pool and not from a template, so its closer asks the
                // card to hide and doesn't destroy it.
                const auto card = UIManager::UIPool().Spawn<meta::DialogAuthorInfoWindow>(
                    "Dialog Author Info Window"_template, &Layer());
                shown = *card.GetObject();
                card->Show(*game::DataManager::Instance().GetDialogAuthorByName(author));
            },
            [] {
                // The card may be gone already, so the reference is checked before use.
                if (shown) shown->Find<meta::DialogAuthorInfoWindow>()->Hide();
            }};
}

}  // namespace

// An entry closed with Call names the window's own handler, so the window leaves by its own way
// out; the menu is simply hidden.
std::vector<WindowExhibit> ConversationExhibits() {
    return {{"Menu", [] { UIManager::CreateSideMenu({}); }, [] { UIManager::CreateSideMenu.Hide(); }},
            {"List of rooms", [] { UIManager::CreateTasksWindow(); },
             [] { UIManager::CreateTasksWindow.Call("HideAnim"); }},
            {"No messages", [] { UIManager::CreateDialogsWindow(); },
             [] { UIManager::CreateDialogsWindow.Call("HideAnim"); }},
            {"Messages", Messages, [] { UIManager::CreateDialogsWindow.Call("HideAnim"); }},
            {"New message", NewMessage, Remove},
            {"Somebody writes", Writing, Remove},
            {"Thought", Thought, Forget},
            Card("Who is Bramble", "Me"),
            Card("Who is Presto", "Presto"),
            Card("Who is Clementine", "Clementine")};
}

}  // namespace gallery
