#pragma once

#include <functional>
#include <string>

#include "meta/popups/base_popup.h"
#include "platform/stage/text_view.h"

namespace meta {

// Sends the player off to earn coins in a level, or just says something. The form that only speaks has no body of its
// own.
class DeliverPopup : public BasePopup {
public:
    void Show();
    void SetText(const std::string& text) { bodyText->SetText(text); }

private:
    void Close(Callback then = {});

    Part<stage::TextView> bodyText{*this, "Words"};
    Operation claim{*this, "OnClaimClicked", [this] { Close(); }};
    Operation play{*this, "OnPlayClicked", [this] { Close(PlayMainLevel); }};
    static void PlayMainLevel();

    bool isClosing = false;
};

// Once, when the player may change a choice for the first time: what was chosen can be held and chosen anew.
class DeliveryTutorialPopup : public BasePopup {
public:
    void Show() { BaseShowAnim(); }
    void Hide();

private:
    Operation hide{*this, "Hide", [this] { Hide(); }};
};

}  // namespace meta
