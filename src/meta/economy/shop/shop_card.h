/*
 * Declares the parcel, whose form follows from how many lines its product holds: none is the way
 * to all others, one is a small card, more make a big one. The window chooses the layout by the
 * same two tests that Setup uses to fill it, so both have to agree.
 */
#pragma once

#include <functional>

#include "meta/economy/shop/product_views.h"

namespace meta {

// A parcel on the shop's shelves: one product, or the way to all the others. There are three forms of it.
class ShopCard : public views::View {
public:
    using OnBuy = std::function<void(const game::ShopItemModel& item)>;

    void Setup(const game::ShopItemModel& item, OnBuy onBuy);

    static bool IsEmpty(const game::ShopItemModel& item) { return item.content.empty(); }
    static bool IsBigCard(const game::ShopItemModel& item) { return item.content.size() > 1; }

private:
    void ShowPack();

    // The parts may be missing because the three layouts differ; Setup must touch just those that
    // the form at hand has.
    Part<stage::SpriteView> icon{*this, "Icon", views::Missing::IsAllowed};
    Part<stage::SpriteView> header{*this, "Header", views::Missing::IsAllowed};
    Part<stage::TextView> title{*this, "Title", views::Missing::IsAllowed};
    Part<stage::TextView> priceLbl{*this, "Price", views::Missing::IsAllowed};
    Part<stage::TextView> coinsCount{*this, "Crystals", views::Missing::IsAllowed};
    Part<> playerChooseObj{*this, "Players Choice", views::Missing::IsAllowed};
    Part<> content{*this, "Content", views::Missing::IsAllowed};
    Operation click{*this, "OnBuyClick", [this] { onBuyClicked(*curItem); }};

    // Not owned: the product has to outlive the card, as the click hands it on.
    const game::ShopItemModel* curItem = nullptr;
    OnBuy onBuyClicked;
};

}  // namespace meta
