#pragma once

#include <functional>
#include <string>

#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// Sends the player off to earn coins in a level, or just says something. The form that only speaks has no body of its
// own.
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

// Once, when the player may change a choice for the first time: what was chosen can be held and chosen anew.
class DeliveryTutorialPopup : public ui::BasePopup {
public:
    void Show() { BaseShowAnim(); }
    void Hide();

private:
    Operation hide{*this, "Hide", [this] { Hide(); }};
};

// All windows that look like these.
void AddDelivery();

}  // namespace meta
