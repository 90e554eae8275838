#include "meta/economy/character_offer/character_offer.h"

#include "meta/ports/offers_port.h"
#include "meta/ports/room_buttons.h"
#include "meta/windows/window_queue_models.h"

namespace meta {

void AddCharacterOffer() {
    RoomButtons::Add({.view = "Character Offer Button",
                      .operation = "OnCharacterOfferClicked",
                      .isOn = [] { return OffersPort::Current().IsCharacterOfferAvailable(); },
                      .open = [] { WindowQueueManager::Open(HairOfferPopupModel()); }});
}

}  // namespace meta
