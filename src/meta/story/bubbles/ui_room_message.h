/*
 * Declares the bubble that hangs in the room for one dialog. Setup comes first, since it sets the
 * id that OnClick and OpenByItself use; after Hide the object goes back to the pool and needs
 * Setup again.
 */
#pragma once

#include "game/registry/story_cast.h"
#include "meta/windows/room_messages.h"
#include "platform/asked_names.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "ui/widgets/texts/text_sizer.h"

namespace meta {

// Hangs over the room while somebody has something to say: shows how it begins, and opens the chat.
class UIRoomMessage : public RoomMessages::Bubble {
public:
    std::string onShowSoundName = "meta_thought_bubble"_sound;

    void Setup(const game::DialogScriptableObject& info);
    void SetSelectedState(bool isSelected) override { selectedObject->SetActive(isSelected); }
    void ShowMessage();
    void OnClick();
    void ShowNewMessageBody();
    void HideNewMessageBody();
    void Hide();

private:
    void OpenByItself();

    views::Part<> self{*this};
    views::Part<stage::SpriteView> avatarImg{*this, "Avatar"};
    views::Part<> selectedObject{*this, "Selected"};
    views::Part<> msgBody{*this, "Thought"};
    views::Part<stage::TextView> msgLbl{*this, "Words"};
    views::Part<ui::TextSizer> textSizer{*this, "Paper"};
    views::Part<> newMsgBody{*this, "New"};
    views::Operation click{*this, "OnClick", [this] { OnClick(); }};

    // The dialog to open; -1 until Setup.
    int curDialog = -1;
    // False from Hide until the next Setup.
    bool canClick = true;
    // Both are kept to be killed before a new animation scales the same part.
    platform::Tween newMsgSeq, thinking;
};

}  // namespace meta
