/*
 * Shows the time left until the hair offer ends whenever the button is enabled, and switches the
 * button's object off at the end.
 */
#include "meta/economy/character_offer/character_offer_btn.h"

#include "meta/economy/offers/offer_manager.h"

void meta::CharacterOfferBtn::Enabled() {
    countdown.Follow(
        *timerLbl, [] { return OfferManager::EndOf(game::OfferType::Hairs); },
        [this] { GetObject().SetActive(false); });
}
