/*
 * Declares the view that shows an offer's goods, with parts that a layout may leave out, and turns
 * presses into purchases. Config has to run before a press, as both operations dereference the
 * items it chooses.
 */
#pragma once

#include <functional>

#include "meta/economy/offers/offer_goods.h"
#include "meta/ports/video_offer.h"
#include "meta/windows/rewards/countdown.h"

namespace meta {

// The body of an offer's window: one thing, or two to choose from.
class OfferUIContent : public views::View {
public:
    void Config(const game::OfferItemModel& offer, std::function<void()> onBought, std::function<void()> onOver);

private:
    void Choose(const game::OfferItemModel& offer);
    void OnBuyClicked(const game::OfferItemModel& item);
    void WatchVideo(const game::OfferItemModel& item);
    void OnGranted(const game::ShopItemModel& product);

    Part<OfferGoods> left{*this, "Left"};
    Part<OfferGoods> right{*this, "Right", views::Missing::IsAllowed};
    Part<stage::TextView> timerLbl{*this, "Time", views::Missing::IsAllowed};
    Part<stage::TextView> offerDescription{*this, "Description", views::Missing::IsAllowed};
    Part<stage::TextView> offerTimeLbl{*this, "Length", views::Missing::IsAllowed};
    Operation buyLeft{*this, "OnLeftItemClicked", [this] { OnBuyClicked(*leftItem); }};
    Operation buyRight{*this, "OnRightItemClicked", [this] { OnBuyClicked(*rightItem); }};

    // Neither item is owned. Both point to the offer given to Config or into its itemsToBuy, so
    // that offer must stay in place while the view is used.
    const game::OfferItemModel* leftItem = nullptr;
    const game::OfferItemModel* rightItem = nullptr;
    std::function<void()> onPurchaseSuccess;  // once
    Countdown countdown;
    VideoChanges videos;
    platform::Subscription onGranted;
};

}  // namespace meta
