/*
 * Shows the looks of the hair offer and lets the player put one on or buy it. Show hands each look
 * of the catalogue to a child view, whose press comes back to OnBuyClicked. A free look is put on
 * at once, while a paid one starts a purchase, and the popup then closes when a product of this
 * offer is granted.
 */
#include "meta/economy/character_offer/hair_offer_popup.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "game/profile/identity.h"
#include "game/profile/offer_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/shop/buying.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/component_types.h"

using namespace meta;
using platform::JsonMember;

// Lets the layout's JSON set these two fields by name.
template <>
constexpr auto platform::JsonMembers<HairOfferItem> =
    std::tuple{JsonMember{"emotion", &HairOfferItem::emotion}, JsonMember{"variant", &HairOfferItem::variant}};

namespace meta {

namespace UserData = game::UserData;
using game::OfferItemModel;
using game::OfferType;

// ---- One look

bool HairOfferItem::IsFree() const {
    // A look that has been bought counts as free from then on, so choosing it again costs nothing.
    return curItem->product.defaultPrice <= 0 || UserData::IsInappBuyed(curItem->product.inappId);
}

void HairOfferItem::Config(const game::DialogAuthorScriptableObject& author, const OfferItemModel& item,
                           OnBuy onBuyClicked) {
    // Only the address is kept, so the item must outlive the view. Show passes items of the
    // catalogue's offer.
    curItem = &item;
    _onBuyClicked = std::move(onBuyClicked);
    const auto& content = item.product.content;
    const auto present = std::ranges::find(content, "crystals", &game::ShopItemContentItem::type);
    character->SetSprite(author.GetEmotionSpriteByVariant(emotion, variant));
    descLbl->SetKey(item.product.title);
    crystalsHolder->SetActive(!IsFree());
    // A product without crystals among its contents shows +0, and one with 50 shows +50.
    crystalsCountLbl->SetText(fmt::format("+{}<sprite=crystal>", present == content.end() ? 0 : present->count));
    if (IsFree())
        priceLbl->SetKey("free_lbl"_text);
    else
        ShowPrice(*priceLbl, item.product);
}

// ---- All looks

void HairOfferPopup::Show() {
    const auto* author = game::DataManager::Instance().GetMainCharacter();
    const OfferItemModel& offer = game::OfferCatalogue::GetOfferByType(OfferType::Hairs);
    const auto& looks = offer.itemsToBuy;
    // Looks and children are matched by place, so the layout needs at least as many children as
    // there are looks. Without a main character nothing is filled in, but the popup still opens.
    for (std::size_t i = 0; author && i < looks.size(); ++i)
        items->Children().at(i)->Find<HairOfferItem>()->Config(
            *author, looks[i], [this](const HairOfferItem& look) { OnBuyClicked(look); });
    onGranted = game::VQPurchase::Granted.Subscribe([this, &offer](const game::ShopItemModel& product) {
        // Grants of products from other offers leave the popup open.
        if (game::OfferCatalogue::GetOfferWith(product) == &offer) Hide();
    });
    BaseShowAnim();
}

void HairOfferPopup::OnBuyClicked(const HairOfferItem& look) {
    if (look.IsFree()) {
        // Lives until the end of this branch and so spans both changes to the profile as well as
        // Hide.
        const game::SavePause together;
        UserData::CharacterVariant = look.variant;
        UserData::ChangeOfferModelByType(OfferType::Hairs)->isBought = true;
        Hide();
        return;
    }
    // Nothing is put on here: the purchase may still fail, and the subscription made in Show
    // closes the popup once it is granted.
    BuyProduct(look.Item().product.inappId);
}

void HairOfferPopup::Hide() {
    // Ended first, so that a grant arriving while the popup closes doesn't call Hide a second
    // time.
    onGranted.End();
    RoomHudPort::Current().UpdateRoomUI();
    Close();
}

void AddHairOffer() {
    platform::ComponentTypes::Add<HairOfferPopup, HairOfferItem>();
    UIManager::CreateHairOfferPopup.Is<HairOfferPopup>(&HairOfferPopup::Show);
}

}  // namespace meta
