#pragma once

#include "meta/economy/shop/product_views.h"
#include "platform/tween.h"

namespace meta {

// One thing that an offer has: what it holds, what it costs, and what it would cost otherwise.
class OfferGoods : public views::View {
public:
    void Show(const game::OfferItemModel& item);
    void ShowInstead(const std::string& picture);  // instead of its own picture
    void SetAvailable(bool isAvailable);

private:
    void ShowPrice(const game::OfferItemModel& item);

    Part<> sale{*this, "Sale", views::Missing::IsAllowed};
    Part<stage::TextView> saleLbl{*this, "Sale Percent", views::Missing::IsAllowed};
    Part<stage::SpriteView> icon{*this, "Icon"};
    Part<> packContent{*this, "Content", views::Missing::IsAllowed};
    Part<StruckPrice> oldPrice{*this, "Before", views::Missing::IsAllowed};
    Part<stage::TextView> priceLbl{*this, "Price"};
    Part<stage::SpriteView> buttonBG{*this, "Buy"};
    platform::Tween pulse;
};

}  // namespace meta
