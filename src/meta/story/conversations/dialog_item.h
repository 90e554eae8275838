/*
 * Declares one entry of the dialog list, which keeps its dialog and hands it to the given callback
 * when clicked.
 */
#pragma once

#include <functional>

#include "game/registry/story_cast.h"
#include "meta/story/conversations/dialogs_parser.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// Somebody to talk to, and what was said last.
class DialogItem : public views::View {
public:
    using OnClicked = std::function<void(const DialogModel&)>;

    void ShowDialog(const DialogModel& dialog, const game::DialogScriptableObject& dialogInfo, OnClicked onClick);
    // ShowDialog turns this mark off, so it has to be set after that call.
    void ChangeNewMessageState(bool state) { newMessageWHolder->SetActive(state); }
    // Needs ShowDialog first, since calling an empty std::function throws.
    void OnClick() { onClicked(curDialog); }

private:
    views::Part<stage::TextView> titleLbl{*this, "Title"};
    views::Part<stage::TextView> lastMessageLbl{*this, "Last Message"};
    views::Part<stage::SpriteView> avatarImg{*this, "Avatar"};
    views::Part<> newMessageWHolder{*this, "New"};
    views::Operation click{*this, "OnClick", [this] { OnClick(); }};

    DialogModel curDialog;
    OnClicked onClicked;
};

}  // namespace meta
