#pragma once

#include "meta/windows/rewards/countdown.h"
#include "platform/stage/sprite_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

// How many of the room's objects have been found. With all of them its present counts twice.
class M3RoomObjectsEventPopup : public ui::BasePopup {
public:
    void Show();
    void Hide();

private:
    void OnPlayClicked();
    void ClaimAnimation();
    void CloseAnd(Callback then);

    views::Part<stage::SpriteView> roomObjectImg{*this, "Object"};
    views::Part<stage::TextView> progressLbl{*this, "Progress"};
    views::Part<stage::SpriteView> progressImg{*this, "Fill"};
    views::Part<stage::TextView> descLbl{*this, "Words"};
    views::Part<stage::TextView> claimBtnLbl{*this, "Label"};
    views::Part<stage::SpriteView> characterImg{*this, "Who"};
    views::Part<> giftRect{*this, "Gift"};
    views::Part<> timerHolder{*this, "Clock"};
    views::Part<stage::TextView> timerLbl{*this, "Time"};
    views::Part<> cleverTimerHolder{*this, "Double Clock"};
    views::Part<stage::TextView> cleverTimerLbl{*this, "Double Time"};
    views::Part<> closeObject{*this, "Close"};
    views::Operation play{*this, "OnPlayClicked", [this] { OnPlayClicked(); }};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};

    Countdown countdown, cleverCountdown;
    bool _canClickHide = false;  // not while its present flies
};

// The button beside the room, with the face of the room's owner; bounces when an object arrives.
class MetaM3RoomObjectsButton : public views::View {
protected:
    void Enabled() override { isNew = true; }
    void Disabled() override { countdown.Stop(); }
    void Update() override;

private:
    void Bounce();

    views::Part<stage::SpriteView> icon{*this};
    views::Part<stage::SpriteView> roomObjectImg{*this, "Object"};
    views::Part<stage::TextView> timerLbl{*this, "Time"};
    views::Operation bounce{*this, "Bounce", [this] { Bounce(); }};
    Countdown countdown;
    bool isNew = true;  // until the first Update after it appears
};

}  // namespace meta
