#pragma once

#include "meta/ports/video_offer.h"
#include "meta/windows/window.h"
#include "platform/event.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// Says when the next life comes back, and offers some at once: all of them for crystals, or one for watching a video.
class NotEnoughtLivesPopup : public ui::BasePopup {
public:
    void Show(Callback onSuccess, OnCancel onCancel, OnCancel onShopCancel);
    void Hide();

    static constexpr int RewardAmount = 1;  // for a video
    static constexpr int RewardCrystalPrice = 180;

private:
    void OnCancelClicked();
    void OnBuyClicked();
    void OnAdRewardClicked();
    void OnRewarded();
    void ShowOffers();
    void ShowVideoOffer();

    Part<stage::TextView> timerLbl{*this, "Time"};
    Part<stage::TextView> rewardAmountLbl{*this, "All"};
    Part<stage::TextView> rewardCrystalPriceLbl{*this, "Price"};
    Part<stage::SpriteView> btnImg{*this, "Refill"};
    Part<> adRewardButton{*this, "For A Video"};
    Part<stage::TextView> rewardAdAmountLbl{*this, "One"};
    Operation cancel{*this, "OnCancel", [this] { OnCancelClicked(); }};
    Operation buy{*this, "OnBuyClicked", [this] { OnBuyClicked(); }};
    Operation watch{*this, "OnAdRewardClicked", [this] { OnAdRewardClicked(); }};

    Callback mOnSuccess;
    OnCancel mOnCancel, mOnShopCancel;
    VideoChanges videos;
    platform::Subscription onTick;
};

// Makes it known to templates and to the table of windows.
void AddLivesPopup();

}  // namespace meta
