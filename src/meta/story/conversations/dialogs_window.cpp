/*
 * Shows the list of conversations over the room. Show empties the list and hides the room's
 * iteration buttons; rows come through ShowDialogs, which drops the models the story has not
 * reached and stacks a row for each of the others. Closing and the side menu both give the buttons
 * back through UncoverRoom and report the same action.
 */
#include "meta/story/conversations/dialogs_window.h"

#include <utility>

#include "game/databases/db_manager.h"
#include "game/profile/room_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "meta/story/dialogs_manager.h"
#include "meta/windows/ui_manager.h"
#include "platform/preferences.h"
#include "platform/templates.h"

namespace meta {

namespace UserData = game::UserData;

namespace {

constexpr double RowHeight = 259;

// Whether the story has come to a conversation that begins in the player's room.
bool IsToBeSeen(int dialog) {
    // Dialog 1 stays out of the list until the feed has been viewed, however far the story is.
    constexpr int AfterFeed = 1, FirstRoom = 0;
    if (dialog == AfterFeed && !UserData::IsInstagramViewed()) return false;
    game::DialogsService& story = *game::DBManager::Instance().dialogsDB;
    const int first = story.GetFirstMessageForDialog(dialog);
    // The position must have reached the dialog's first message. That message must belong to the
    // player's present room, while the choices it asks for are counted in room 0.
    return first != -1 && DialogsManager::GetCurrentMessageId() >= first &&
           DialogsManager::ValidateMessage(story.GetMessageWithId(first), DialogsManager::AnyDialog, FirstRoom);
}

// A second list that has come in place of this one still covers the room.
void UncoverRoom() {
    RoomPort* room = RoomPort::Current();
    if (room && !UIManager::CreateDialogsWindow.Current()) room->ShowIterationButtons();
}

}  // namespace

void DialogsWindow::Show() {
    ClearDialogs();
    ReloadDialogs();
    if (RoomPort* room = RoomPort::Current()) room->HideIterationButtons();
    BaseShowAnim();
}

void DialogsWindow::HideAnim() {
    Close([] {
        UncoverRoom();
        ActionBus::OnAction("onMenuFromDialogsClicked"_action);
    });
}

void DialogsWindow::OnMenuClicked() {
    UIManager::CreateSideMenu([this] { ReturnToPool(UncoverRoom); });
    ActionBus::OnAction("onMenuFromDialogsClicked"_action);
}

// ---- The rows

void DialogsWindow::ClearDialogs() {
    // The list is emptied before the rows are destroyed, so it holds no pointer to a destroyed
    // row.
    for (DialogItem* row : std::exchange(spawnedItems, {})) row->GetObject().Destroy();
    dialogsParent->size.y = 0;
    nobody->SetActive(true);
}

void DialogsWindow::CreateRow(const DialogModel& dialog) {
    const game::DialogScriptableObject* info = game::DataManager::Instance().GetDialogInfoById(dialog.id);
    if (!info) return;
    auto& row = platform::Templates::Make<DialogItem>("Dialog Item"_template, &dialogsParent->GetObject());
    // Rows hang down from the top: with two already there, the third is placed at -518. The row
    // joins the list only afterwards, or it would leave a gap.
    row.GetObject().SetPosition({0, -RowHeight * static_cast<double>(spawnedItems.size())});
    row.ShowDialog(dialog, *info, [](const DialogModel&) {});
    spawnedItems.push_back(&row);
}

void DialogsWindow::ShowDialogs(const std::vector<DialogModel>& dialogs) {
    for (const DialogModel& dialog : dialogs)
        if (IsToBeSeen(dialog.id)) CreateRow(dialog);
    // The height counts the rows made, not the models given, since some are passed over: three
    // rows give 777.
    dialogsParent->size.y = RowHeight * static_cast<double>(spawnedItems.size());
    nobody->SetActive(spawnedItems.empty());
    const DialogsManager::Message next = DialogsManager::GetNextMessage();
    const bool isFirstTime = platform::Preferences::Whole("lastMessageId", -1) == -1;
    // While no position is stored, the first row is marked as new, provided enough choices were
    // made for the next message.
    if (isFirstTime && next && !spawnedItems.empty() &&
        UserData::GetIterationCountForRoom(UserData::CurrentRoomIndex()) >= next->iterationId)
        spawnedItems.front()->ChangeNewMessageState(true);
    ActionBus::OnAction("dialogsOpened"_action);
}

}  // namespace meta
