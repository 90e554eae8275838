#pragma once

#include "meta/economy/shop/product_views.h"
#include "meta/windows/rewards/countdown.h"
#include "platform/tween.h"
#include "ui/popups/base_popup.h"

namespace meta {

// Three packs of the season. Who has all of them gets a day of endless lives as well.
class HeloweenOfferPopup : public ui::BasePopup {
public:
    void Show();
    void Hide() { OnCloseClicked(); }

    static void GivePresentForAll();  // once, wherever the third pack has come from

private:
    void ShowItems();
    void ShowProgress(bool isAnimated);
    void OnItemClicked(int index);
    void OnCloseClicked();

    Part<> timerPlate{*this, "Time Plate"};
    Part<stage::TextView> timerLbl{*this, "Time"};
    Part<> linesContainer{*this, "Rays"};
    Part<stage::SpriteView> progressFill{*this, "Fill"};
    Part<> items{*this, "Packs"};  // as many as the offer has
    Operation buy{*this, "OnItemClicked", [this](int index) { OnItemClicked(index); }};
    Operation close{*this, "OnCloseClicked", [this] { OnCloseClicked(); }};

    Countdown countdown;
    platform::Tween filling;
    platform::Subscription onGranted;
};

void AddHeloweenOfferPopup();

}  // namespace meta
