#include "meta/story/feed/insta_comment.h"

#include <algorithm>

#include "game/registry/data_manager.h"
#include "meta/ports/action_bus.h"
#include "meta/ports/room_port.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/dialogs_manager.h"
#include "meta/windows/ui_manager.h"

namespace meta {

using game::DataManager;

namespace {

// Those who have only talked in rooms so far have no chat yet.
bool HasChat(int dialog) {
    const DialogsManager::Message next = DialogsManager::GetNextMessage();
    return (next && next->dialogId == dialog && next->dialogType == static_cast<int>(game::DialogType::Dialog)) ||
           !GetHistoryForDialog(dialog).empty();
}

}  // namespace

void InstaComment::Show(const game::RoomInstagramComment& comment) {
    commentLbl->SetText(WithPlayersName(DataManager::GetUILocalization(comment.locKey)));
    const auto& dialogs = DataManager::Instance().story.dialogs;
    const auto found = std::ranges::find(dialogs, comment.author, &game::DialogScriptableObject::titleLocalizedKey);
    dialog = found == dialogs.end() ? -1 : found->id;
    if (dialog != -1) authorImg->SetSprite(found->avatar);
    sizer->ForceUpdate();
}

void InstaComment::OnClick() {
    UIManager& windows = UIManager::Instance();
    windows.HideTutorialPanel();
    ActionBus::OnAction("onCommentClicked"_action);  // the script may light the next thing
    const RoomPort* room = RoomPort::Current();
    const bool isAwaited = room && room->IsCommentAwaited();
    if (!isAwaited && !HasChat(dialog)) return;  // who only talks in the rooms
    windows.HideInstagramChat();
    windows.HideInstagramMain();
    if (!isAwaited) UIManager::CreateChatPopup(dialog, false, false);  // else the script says what follows
}

}  // namespace meta
