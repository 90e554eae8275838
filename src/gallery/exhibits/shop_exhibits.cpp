/*
 * Opens the shop, the shop with its full range, and one popup for each kind of offer. The full
 * range is reached as a player would reach it, by pressing a card in the open shop, and offers are
 * first given a start time in the profile.
 */
#include "gallery/exhibits/shop_exhibits.h"

#include <string>
#include <utility>

#include "game/profile/offer_progress.h"
#include "game/settings/game_settings.h"
#include "meta/windows/ui_manager.h"
#include "platform/object.h"
#include "views/operation.h"

namespace gallery {
namespace {

using game::OfferType;
using meta::UIManager;

void OpenShop() { UIManager::CreateShopWindow({}, {}, {}); }
void CloseShop() { UIManager::CreateShopWindow.Call("OnHideClicked"); }

// Presses the card that sells nothing itself, but leads to the whole shop.
void LookAround(const platform::Object& shelf) {
    // Walks over a copy of the children, as the press may change the shelf while the loop runs. A
    // card that is pressed isn't searched any further.
    for (const platform::Object* thing : std::vector(shelf.Children()))
        if (thing->Name() == "Look Around")
            views::Operation::Call(*thing, "OnBuyClick");
        else
            LookAround(*thing);
}

void OpenAllOfIt() {
    OpenShop();
    // Needs the shop to be open already, as the current window is used without a check.
    LookAround(*UIManager::CreateShopWindow.Current());
}

WindowExhibit Offer(std::string name, OfferType type) {
    const auto open = [type] {
        // Started 60 before now, so that the offer is already running when its popup opens.
        game::UserData::ChangeOfferModelByType(type)->startTime = game::GameSettings::Timestamp() - 60;
        UIManager::CreateOfferPopup(type, {}, {});
    };
    return {std::move(name), open, [] { UIManager::CreateOfferPopup.Hide(); }};
}

}  // namespace

std::vector<WindowExhibit> ShopExhibits() {
    return {{"Shop", OpenShop, CloseShop},
            {"Shop, all of it", OpenAllOfIt, CloseShop},
            Offer("Offer to start with", OfferType::Starter),
            Offer("Offer of crystals", OfferType::Regular),
            Offer("Offer of boosters", OfferType::Match3Boosters),
            Offer("Offer of the suitcase", OfferType::PomexyChest),
            Offer("Offer of moves", OfferType::Turns),
            Offer("Offer of lives", OfferType::InfinityLives),
            Offer("Offer of socks", OfferType::Clever),
            Offer("Offer of comfort", OfferType::HappyPack),
            {"Offer of looks", [] { UIManager::CreateHairOfferPopup(); },
             [] { UIManager::CreateHairOfferPopup.Call("Hide"); }}};
}

}  // namespace gallery
