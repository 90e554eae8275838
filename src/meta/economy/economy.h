#pragma once

#include "meta/economy/mascot/pomexy_offer.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/economy/shop/bought_things.h"
#include "platform/component.h"

namespace meta {

// The offers, purchases and reminders beside rooms and levels, a line each. Each connects itself to what it answers or
// waits for.
class Economy : public platform::Component {
    PomexyOffer mascot;
    OfferManager offers;
    BoughtThings bought;
    NotificationManager reminders;
};

// Makes all offers and events known, with their windows, their views and their buttons beside the room.
void AddEconomy();

}  // namespace meta
