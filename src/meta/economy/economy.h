#pragma once

#include "meta/economy/mascot/pomexy_offer.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/economy/shop/bought_things.h"
#include "platform/component.h"

namespace meta {

// What comes and goes around rooms and levels, a line each: offers and events. Each connects itself to its port.
class Economy : public platform::Component {
    PomexyOffer mascot;
    OfferManager offers;
    BoughtThings bought;
    NotificationManager reminders;
};

// Makes their windows and views known, and the buttons that they have in the room.
void AddEconomy();

}  // namespace meta
