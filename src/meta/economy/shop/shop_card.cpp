/*
 * Fills a parcel from one product, in whichever of the three layouts it was made. Setup keeps the
 * product and the buyer's function for the later click, then fills the parts that the product's
 * form needs. A pack goes on to ShowPack, which reads the product that Setup has stored.
 */
#include "meta/economy/shop/shop_card.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "platform/asked_names.h"

namespace meta {

using game::ShopItemContentItem;

namespace {

// The more there is, the higher it is heaped.
std::string HeapOf(int crystals) {
    // Each bound that is reached adds one to the picture's number: 5000 crystals reach three of
    // them and get picture 4, fewer than 1000 get picture 1. Five bounds therefore go with six
    // pictures.
    constexpr int More[]{1000, 2000, 5000, 10000, 20000};
    const auto isThere = [crystals](int count) { return crystals >= count; };
    return platform::Numbered("shop_gems_0{1..6}"_picture, 1 + static_cast<int>(std::ranges::count_if(More, isThere)));
}

}  // namespace

void ShopCard::Setup(const game::ShopItemModel& item, OnBuy onBuy) {
    curItem = &item;
    onBuyClicked = std::move(onBuy);
    // The way to all others has no price or count to fill, but its click must work, so this comes
    // after the function is stored.
    if (IsEmpty(item)) return;
    ShowPrice(*priceLbl, item);
    const auto crystals = std::ranges::find(item.content, "crystals", &ShopItemContentItem::type);
    coinsCount->SetText(fmt::format("<sprite=crystal> {}", crystals == item.content.end() ? 0 : crystals->count));
    if (IsBigCard(item))
        ShowPack();
    else
        icon->SetSprite(HeapOf(item.content.front().count));
}

void ShopCard::ShowPack() {
    icon->SetSprite(curItem->iconName);
    title->SetKey(curItem->title);
    playerChooseObj->SetActive(curItem->playerChoose);
    header->SetSprite(curItem->playerChoose ? "parcel_label_choice"_picture : "parcel_label"_picture);
    // The crystals have their own label, filled in Setup, and would otherwise appear twice.
    ShowPackContent(*curItem, *content, "crystals");
}

}  // namespace meta
