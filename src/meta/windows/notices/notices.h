#pragma once

#include <string>

#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// The store has a newer game. The window stays until that has taken over.
class UpdateAppWindow : public ui::BasePopup {
public:
    void Show();

private:
    void OnRestoreClicked();

    Operation clicked{*this, "OnRestoreClicked", [this] { OnRestoreClicked(); }};
    bool canClick = true;
};

// A copy of the player's progress was further than this device. The game starts anew with it.
class RestoreProgressWindow : public ui::BasePopup {
public:
    void Show();

private:
    void OnRestoreClicked();

    Part<stage::SpriteView> who{*this, "Who"};
    Operation clicked{*this, "OnRestoreClicked", [this] { OnRestoreClicked(); }};
    bool canClick = true;
};

// What is sold for money or a video can't be had without a network.
class NoInternetPopup : public ui::BasePopup {
public:
    void Show() { BaseShowAnim(); }

private:
    Operation close{*this, "OnCloseClicked", [this] { Close(); }};
};

class AttentionPopup : public ui::BasePopup {
public:
    void Show(const std::string& titleKey, const std::string& bodyKey);
    void Hide() { Close(); }

private:
    Part<stage::TextView> titleLbl{*this, "Title"};
    Part<stage::TextView> bodyLbl{*this, "Words"};
    Operation hide{*this, "Hide", [this] { Hide(); }};
};

}  // namespace meta
