/*
 * Runs the bubble that announces a waiting chat in the room. Setup readies it for one dialog;
 * ShowMessage then lets the next line appear as a thought for a while and, in some rooms, opens
 * the chat unasked. OnClick opens it by hand, and either way the new-message mark goes off. Hide
 * returns the object to the pool at scale 0 and deaf to taps, which the next Setup undoes.
 */
#include "meta/story/bubbles/ui_room_message.h"

#include "game/profile/room_progress.h"
#include "game/registry/data_manager.h"
#include "meta/ports/room_hud_port.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/chat/dialog_window.h"
#include "meta/story/dialogs_manager.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

constexpr double Time = 0.3;

void UIRoomMessage::Setup(const game::DialogScriptableObject& info) {
    curDialog = info.id;
    canClick = true;
    avatarImg->SetSprite(info.avatar);
    // A running thought would scale msgBody up again after it is set to 0.
    thinking.Kill();
    self->SetScale(1);
    msgBody->SetScale(0);
    SetSelectedState(false);
    HideNewMessageBody();
}

void UIRoomMessage::ShowMessage() {
    constexpr double ReadingTime = 5;
    if (RoomHudPort::Current().IsInPictureMode()) return;
    const DialogsManager::Message next = DialogsManager::GetNextMessage();
    if (!next) return;
    msgLbl->SetText(DialogText(next->localizedKey));
    // The player's own line raises no thought, but the sound and the opening below still follow.
    if (!next->ownMessage) {
        textSizer->ForceUpdate();
        platform::Sequence thought;
        thought.Append(platform::ScaleTo(*msgBody, 1).Over(Time));
        thought.AppendPause(ReadingTime);
        thought.Append(platform::ScaleTo(*msgBody, 0).Over(Time));
        thinking.Kill();
        thinking = thought.SetTarget(*this).Play();
    }
    ui::SoundManager::Instance().PlaySound(onShowSoundName);

    const int room = game::UserData::CurrentRoomIndex();
    const game::RoomSO* content = game::DataManager::Instance().GetRoomByIndex(room);
    // Room 0 opens the chat whatever the message; room 3 does so if its data asks for it and the
    // message belongs to room 3.
    if (room == 0 || (content && content->needToAutoOpenDialogs && next->roomId == room)) OpenByItself();
}

void UIRoomMessage::OpenByItself() {
    UIManager::Instance().HideTutorialPanel();
    WindowQueueManager::Open(DialogPopupModel(curDialog, true, true));
    HideNewMessageBody();
}

void UIRoomMessage::OnClick() {
    if (!canClick) return;
    const Object* chat = UIManager::CreateChatPopup.Current();
    if (chat && chat->IsActive()) {
        // A chat open on this dialog stays as it is; one on another dialog is closed before the
        // new one opens.
        if (chat->Find<DialogWindow>()->Dialog() == curDialog) return;
        UIManager::Instance().HideDialogWindow();
    }
    UIManager::Instance().HideTutorialPanel();
    UIManager::CreateChatPopup(curDialog, true, false);
    HideNewMessageBody();
}

void UIRoomMessage::ShowNewMessageBody() {
    newMsgBody->SetActive(true);
    newMsgBody->SetScale(1);
    // One beat takes 0.5 + 1 + 0.5 = 2 seconds and ends at scale 1, where the next begins, so the
    // loop has no jump.
    platform::Sequence pulse;
    pulse.Append(platform::ScaleTo(*newMsgBody, 1.15).Over(0.5));
    pulse.Append(platform::ScaleTo(*newMsgBody, 0.85).Over(1));
    pulse.Append(platform::ScaleTo(*newMsgBody, 1).Over(0.5));
    newMsgSeq.Kill();
    newMsgSeq = pulse.Loop(platform::Endless).SetTarget(*this).Play();
}

void UIRoomMessage::HideNewMessageBody() {
    newMsgSeq.Kill();
    newMsgBody->SetActive(false);
}

void UIRoomMessage::Hide() {
    // Taps are already ignored while it shrinks, so no chat opens from a bubble on its way out.
    canClick = false;
    platform::ScaleTo(*self, 0).Over(Time).OnComplete([this] { UIManager::UIPool().Despawn(GetObject()); }).Play();
}

}  // namespace meta
