#pragma once

#include <string_view>
#include <vector>

#include "game/records/shop_item.h"

// What is offered for a while. Which one runs stands in the profile (game/profile/offer_progress.h).
namespace game::OfferCatalogue {

const std::vector<OfferItemModel>& Offers();      // the first that may run is the next to run
std::vector<const ShopItemModel*> GetAllItems();  // what can be chosen within each offer, then the offer's own product

// The first offer that fits; what can be chosen within offers is not looked at. Every type but Unknown has an offer.
const OfferItemModel& GetOfferByType(OfferType type);
const OfferItemModel* GetOfferByInappId(std::string_view id);
const OfferItemModel* GetOfferWith(const ShopItemModel& product);  // also as one of its items

const OfferItemModel& GetInfinityLivesOffer();  // the one that goes with what the player has bought last
std::vector<const OfferItemModel*> GetAllInapps(const OfferItemModel& offer);  // its items that cost something

}  // namespace game::OfferCatalogue
