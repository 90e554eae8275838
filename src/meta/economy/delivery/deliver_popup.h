#pragma once

#include <functional>
#include <string>

#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// Sends the player off to earn coins in a level, or just says something. The form that only speaks has no part "Body".
class DeliverPopup : public ui::BasePopup {
public:
    DeliverPopup() : BasePopup(views::Missing::IsAllowed) {}

    void Show();
    void SetText(const std::string& text) { bodyText->SetText(text); }
    void ShowHedgehog();

protected:
    void BaseHideAnim(Callback onHide) override;

private:
    void OnClaimClicked();
    void OnPlayClicked();

    Part<stage::SpriteView> who{*this, "Who"};
    Part<stage::TextView> bodyText{*this, "Words"};
    Operation claim{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};
    Operation play{*this, "OnPlayClicked", [this] { OnPlayClicked(); }};
};

// The lesson that a choice can be changed: press what was chosen, and hold.
class DeliveryTutorialPopup : public ui::BasePopup {
public:
    void Show() { BaseShowAnim(); }
    void Hide();

private:
    Operation hide{*this, "Hide", [this] { Hide(); }};
};

// Makes all windows of these two classes known.
void AddDelivery();

}  // namespace meta
