/*
 * Turns products of the catalogues into what the player sees: a price, a struck old price and the
 * pictured lines of a pack. Both prices come from PriceOf, so they have the same form.
 * ShowPackContent makes one ShopPackObject for each line and lets it fill itself. AskForProducts
 * makes no views; it notes the texts and pictures by name, using the same PictureOf as the views,
 * so the name checked is the name shown.
 */
#include "meta/economy/shop/product_views.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>

#include "game/boot/timers_manager.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/shop_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "platform/asked_names.h"
#include "platform/templates.h"
#include "ui/popups/second_tap.h"

namespace meta {
namespace {

using game::ShopItemContentItem;
using platform::AskedName;

constexpr std::size_t MostInARow = 3;

// Without a purchases object the dollars of the catalogue stand in, so 4.99 reads "$4.99".
std::string PriceOf(const std::string& inappId, float dollars) {
    const game::VQPurchase* purchases = game::VQPurchase::Instance();
    return purchases ? purchases->GetPrice(inappId, dollars) : fmt::format("${}", dollars);
}

// The count of these types is a time and is shown as a timer, not as "x 3".
bool Lasts(const ShopItemContentItem& line) { return line.type == "infinity_lives" || line.type == "clever"; }

// Moves and looks have layouts of their own.
bool HasPicture(const std::string& type) { return type != "turns" && !type.starts_with("character_pack"); }

void Ask(AskedName::Kind kind, std::string name) {
    // The set is static and its nodes never move, so a name noted once stays valid while others
    // are added. A name asked for twice is stored once.
    static std::set<std::string> names;  // AskedName only refers to them
    if (!name.empty()) AskedName::Note(kind, *names.insert(std::move(name)).first);
}

void AskFor(const game::ShopItemModel& item) {
    Ask(AskedName::Kind::Text, item.title);
    Ask(AskedName::Kind::Picture, item.iconName);
    for (const ShopItemContentItem& line : item.content)
        if (HasPicture(line.type)) Ask(AskedName::Kind::Picture, ShopPackObject::PictureOf(line.type));
}

}  // namespace

void ShowPrice(stage::TextView& label, const game::ShopItemModel& product) {
    const game::VQPurchase* purchases = game::VQPurchase::Instance();
    if (purchases && purchases->IsOnItsWay(product.inappId))
        label.SetKey("on_its_way_lbl"_text);
    else
        label.SetText(PriceOf(product.inappId, product.defaultPrice));
    // A label can be shown again with another product, so a shield that is already there is used
    // again instead of adding a second.
    platform::Object& place = label.GetObject();
    auto* shield = place.Find<ui::PriceShield>();
    (shield ? *shield : place.Add<ui::PriceShield>()).Begin();
}

void StruckPrice::Show(const std::string& inappId, float dollars) {
    constexpr double Beyond = 20, Thickness = 6;
    oldPriceLbl->SetText(PriceOf(inappId, dollars));
    strike->SetSize({oldPriceLbl->Size().x + Beyond, Thickness});
}

std::string ShopPackObject::PictureOf(const std::string& type) { return fmt::format("shop_{}_icon", type); }

void ShopPackObject::Setup(const ShopItemContentItem& line) {
    icon->SetSprite(PictureOf(line.type));
    count->SetText(Lasts(line) ? game::TimersManager::FormatTimerForLabel(line.count)
                               : fmt::format("x {}", line.count));
}

void ShowPackContent(const game::ShopItemModel& item, const platform::Object& rows, const std::string& without) {
    std::size_t shown = 0;
    for (const ShopItemContentItem& line : item.content) {
        if (line.type == without) continue;
        const std::size_t row = std::min(shown++ / MostInARow, rows.Children().size() - 1);
        platform::Templates::Make<ShopPackObject>("ShopPackObject"_template, rows.Children()[row]).Setup(line);
    }
}

void AskForProducts() {
    for (const game::ShopItemModel& item : game::ShopCatalogue::AllShopItems()) AskFor(item);
    for (const game::ShopItemModel* item : game::OfferCatalogue::GetAllItems()) AskFor(*item);
    for (const game::OfferItemModel& offer : game::OfferCatalogue::Offers()) {
        Ask(AskedName::Kind::Text, offer.description);
        Ask(AskedName::Kind::Text, offer.aditionalDesc);
    }
}

}  // namespace meta
