#include "meta/windows/window_queue_models.h"

#include <optional>

#include "game/databases/db_manager.h"
#include "game/profile/story_progress.h"
#include "meta/ports/room_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/stage/pointer.h"
#include "platform/tween.h"

namespace meta {
namespace {

constexpr double Pause = 1;  // seconds in which the player sees what has led to the dialog

void SetRoomBusy(bool isBusy) {
    if (RoomPort* room = RoomPort::Current()) room->SetCanRunLevel(!isBusy);
    UIManager::Instance().SetInteractionState(!isBusy);
}

// The dialog that goes on now, when it is told in the room. The story may have gone on since a dialog was queued.
std::optional<int> TalkInTheRoom() {
    const auto next = game::DBManager::Instance().dialogsDB->GetMessageWithId(game::UserData::LastMessageId());
    const bool isTalk = next && next->dialogType != static_cast<int>(game::DialogType::Unset) &&
                        next->dialogType != static_cast<int>(game::DialogType::Dialog);
    return isTalk ? std::optional(next->dialogId) : std::nullopt;
}

bool IsStillWanted() {
    const WindowQueueModel* current = WindowQueueManager::Instance().CurrentPopup();
    return current && current->kind == WindowKind::DialogPopup;
}

}  // namespace

void DialogPopupModel::Open() {
    WindowQueueManager::Instance().HoldCurrentPopup(kind);
    SetRoomBusy(true);
    stage::Pointer::LetGo();  // a thing of the room that is being held would offer its looks
    platform::After(Pause, [dialog = dialogModel, isTutorial = isFromTutorial, skipsFirst = skipFirstMsg] {
        SetRoomBusy(false);
        if (!IsStillWanted()) return;
        WindowQueueManager::Instance().LetCurrentPopupOpen([=] {
            if (const std::optional<int> talk = TalkInTheRoom())
                UIManager::CreateMetaDialog(*talk, false, false);
            else
                UIManager::CreateChatPopup(dialog, isTutorial, skipsFirst);
        });
    });
}

}  // namespace meta
