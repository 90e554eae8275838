#pragma once

#include "meta/economy/shop/product_views.h"
#include "meta/economy/win_streak/streak_stars.h"
#include "meta/economy/zodiac/night_sky.h"
#include "meta/windows/rewards/countdown.h"
#include "meta/windows/window.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

// A clear night has come: the streak can begin.
class WinStreakSalePopup : public ui::BasePopup {
public:
    void Show();
    void Hide() { Close(); }

private:
    void OnClaimClicked();

    views::Part<WinStreak> winStreak{*this, "Stars Won"};
    views::Part<stage::TextView> claimLbl{*this, "Label"};
    views::Part<StruckPrice> oldPrice{*this, "Before"};
    views::Part<> closeBtnHolder{*this, "Close"};
    views::Operation claim{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};
};

// The streak that runs.
class WinStreakPopup : public ui::BasePopup {
public:
    void Show();
    void Hide();

private:
    views::Part<WinStreak> winStreak{*this, "Stars Won"};
    views::Part<stage::SpriteView> userSign{*this, "Sign"};
    views::Part<stage::TextView> timerText{*this, "Time"};
    views::Part<NightSky> sky{*this, "Night Sky"};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};
    Countdown countdown;
};

// Looks in from below for a moment, when a star was won or all are lost. When all are lost, it gives the level up at
// its end.
class WinStreakFlashPopup : public views::View {
public:
    void Show(bool decrease);
    void Hide();  // this doesn't give the level up

private:
    views::Part<> bodyRect{*this, "Body"};
    views::Part<WinStreak> body{*this, "Stars Won"};
    platform::Tween showing;
};

// The player is about to lose his stars, and is asked whether he wants that.
class WinStreakPrelosePopup : public ui::BasePopup {
public:
    void Show(Callback continueCallback, Callback closeCallback);
    void Hide() { Close(); }

private:
    views::Part<WinStreak> winStreak{*this, "Stars Won"};
    views::Operation goOn{*this, "OnContinueClicked", [this] { Close(onContinue); }};
    views::Operation leave{*this, "OnCloseClicked", [this] { Close(onClose); }};
    Callback onContinue, onClose;
};

}  // namespace meta
