#pragma once

#include "meta/ports/video_offer.h"
#include "platform/stage/text_view.h"
#include "ui/popups/base_popup.h"

namespace meta {

using views::Operation;
using views::Part;

// Crystals for a video, once a day. They are given when the popup has closed.
class DailyRewardPopup : public ui::BasePopup {
public:
    void Show();
    void Hide();

    static constexpr int kDailyRewardCrystals = 15;

private:
    void OnClaimClicked();
    void OnDailyrewardClicked();

    Part<stage::TextView> countLbl{*this, "Count"};
    Part<stage::SpriteView> adsBtnBG{*this, "Button"};
    Part<stage::TextView> claimLbl{*this, "Label"};
    Operation claim{*this, "OnClaimClicked", [this] { OnClaimClicked(); }};
    Operation watch{*this, "OnDailyrewardClicked", [this] { OnDailyrewardClicked(); }};

    static constexpr VideoOffer video{game::AdVideoCfg::PlacementType::Daily};
    VideoChanges videos;
};

}  // namespace meta
