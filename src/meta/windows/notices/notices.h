#pragma once

#include <string>

#include "meta/popups/base_popup.h"
#include "platform/stage/text_view.h"

namespace meta {

// The store has a newer game. The window stays until that has taken over.
class UpdateAppWindow : public BasePopup {
public:
    void Show();

private:
    void OnRestoreClicked();

    Operation clicked{*this, "OnRestoreClicked", [this] { OnRestoreClicked(); }};
    bool canClick = true;
};

// What the player had on another device is there. The game starts anew with it.
class RestoreProgressWindow : public BasePopup {
public:
    void Show();

private:
    void OnRestoreClicked();

    Operation clicked{*this, "OnRestoreClicked", [this] { OnRestoreClicked(); }};
    bool canClick = true;
};

// Nothing can be bought without a network.
class NoInternetPopup : public BasePopup {
public:
    void Show() { BaseShowAnim(); }

private:
    void OnCloseClicked();

    Operation close{*this, "OnCloseClicked", [this] { OnCloseClicked(); }};
};

class AttentionPopup : public BasePopup {
public:
    void Show(const std::string& titleKey, const std::string& bodyKey);
    void Hide();

private:
    Part<stage::TextView> titleLbl{*this, "Title"};
    Part<stage::TextView> bodyLbl{*this, "Words"};
    Operation hide{*this, "Hide", [this] { Hide(); }};
};

}  // namespace meta
