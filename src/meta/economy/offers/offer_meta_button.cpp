/*
 * Counts down on the room's offer button to the end of the Heloween packs while they are
 * available, otherwise of the current offer, and hides the button when the time is over.
 */
#include "meta/economy/offers/offer_meta_button.h"

#include "game/profile/offer_progress.h"
#include "meta/economy/offers/offer_manager.h"

namespace meta {
namespace {

std::int64_t EndOfPresentOne() {
    const OffersPort& offers = OffersPort::Current();
    return offers.IsHeloweenPacksOfferAvailable() ? OfferManager::EndOfHeloweenPacks()
                                                  : OfferManager::EndOf(game::UserData::CurrentOfferType());
}

}  // namespace

void OfferMetaButton::Enabled() {
    countdown.Follow(*timerLbl, EndOfPresentOne, [this] { GetObject().SetActive(false); });
}

}  // namespace meta
