/*
 * Fills the view of one offered product: its picture, content, discount, price and former price.
 * Layouts differ, so the parts that may be missing are tested before use. Show sets everything and
 * starts the pulse, and ShowInstead and SetAvailable adjust the result.
 */
#include "meta/economy/offers/offer_goods.h"

#include <fmt/core.h>

#include "game/shop/shop_catalogue.h"
#include "platform/asked_names.h"
#include "platform/stage/texts.h"

namespace meta {

using game::ShopItemModel;

void OfferGoods::Show(const game::OfferItemModel& item) {
    const ShopItemModel& product = item.product;
    if (sale) sale->SetActive(item.saleCount > 0);
    if (saleLbl) saleLbl->SetText(fmt::format("-{}%", item.saleCount));
    if (!product.iconName.empty()) icon->SetSprite(product.iconName);
    if (packContent) ShowPackContent(product, *packContent);
    ShowPrice(item);
    // The pulse is relative to the icon's own scale: 2 grows to 2.1 in a second and shrinks back
    // in the next.
    pulse = platform::ScaleTo(icon->GetObject(), icon->GetObject().Scale() * 1.05)
                .Over(1)
                .With(platform::Ease::InOutCubic)
                .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
                .Play();
}

// Must come after Show, which would put the product's own picture back.
void OfferGoods::ShowInstead(const std::string& picture) {
    if (!picture.empty()) icon->SetSprite(picture);
}

void OfferGoods::ShowPrice(const game::OfferItemModel& item) {
    const ShopItemModel& product = item.product;
    const bool isForVideo = product.priceType == ShopItemModel::PriceType::Ad;
    if (isForVideo)
        priceLbl->SetText(fmt::format("<sprite=video> {}", stage::Texts::Of("claim"_text)));
    else
        meta::ShowPrice(*priceLbl, product);
    if (!oldPrice) return;
    const ShopItemModel* usual = game::ShopCatalogue::GetProductByInappId(item.oldInappId);
    // The product's own old price comes first. If it is 0, the usual product's price stands in,
    // say 9.99, and without such a product the 0 is passed on.
    oldPrice->Show(item.oldInappId,
                   product.oldDefaultPrice > 0 || !usual ? product.oldDefaultPrice : usual->defaultPrice);
}

void OfferGoods::SetAvailable(bool isAvailable) {
    constexpr platform::Color Asleep{0.62F, 0.62F, 0.68F, 1};
    // Only the colour changes, and presses are not blocked here.
    buttonBG->SetColor(isAvailable ? platform::Color() : Asleep);
}

}  // namespace meta
