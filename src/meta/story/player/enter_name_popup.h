/*
 * Declares the popup that asks for the name, with its portrait, its text field and the callback
 * that waits for the closing.
 */
#pragma once

#include "meta/windows/window.h"
#include "platform/stage/sprite_view.h"
#include "ui/popups/growing_popup.h"
#include "views/text_field.h"

namespace meta {

using views::Operation;
using views::Part;

// The player names the hedgehog.
class EnterNamePopup : public ui::GrowingPopup {
public:
    void Show(OnCancel onClosed);
    void OnOkClicked();

private:
    Part<stage::SpriteView> who{*this, "Who"};
    Part<views::TextField> nameField{*this, "Name"};
    Operation ok{*this, "OnOkClicked", [this] { OnOkClicked(); }};

    // Called through Close once a name is accepted; it may be empty.
    OnCancel mOnClosed;
    platform::Subscription onEntered;
};

}  // namespace meta
