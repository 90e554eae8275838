#include "meta/windows/window_queue_models.h"

#include "game/databases/db_manager.h"
#include "game/profile/story_progress.h"
#include "meta/ports/room_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/tween.h"

namespace meta {
namespace {

constexpr double Pause = 1;  // seconds in which the player sees what has led to the dialog

void SetRoomBusy(bool isBusy) {
    if (RoomPort* room = RoomPort::Current()) room->SetCanRunLevel(!isBusy);
    UIManager::Instance().SetInteractionState(!isBusy);
}

bool IsToldInTheRoom() {
    const auto next = game::DBManager::Instance().dialogsDB->GetMessageWithId(game::UserData::LastMessageId());
    return next && next->dialogType != static_cast<int>(game::DialogType::Unset) &&
           next->dialogType != static_cast<int>(game::DialogType::Dialog);
}

bool IsStillWanted() {
    const WindowQueueModel* current = WindowQueueManager::Instance().CurrentPopup();
    return current && current->kind == WindowKind::DialogPopup;
}

}  // namespace

void DialogPopupModel::Open() {
    WindowQueueManager::Instance().HoldCurrentPopup(kind);
    SetRoomBusy(true);
    platform::After(Pause, [dialog = dialogModel, isTutorial = isFromTutorial, skipsFirst = skipFirstMsg] {
        SetRoomBusy(false);
        if (!IsStillWanted()) return;
        WindowQueueManager::Instance().LetCurrentPopupOpen([=] {
            if (IsToldInTheRoom())
                UIManager::CreateMetaDialog(dialog, false, false);
            else
                UIManager::CreateChatPopup(dialog, isTutorial, skipsFirst);
        });
    });
}

}  // namespace meta
