#include "meta/economy/offers/offer_manager.h"

#include "meta/ports/mascot_port.h"
#include "meta/ports/room_buttons.h"
#include "meta/windows/window_queue_models.h"

namespace meta {
namespace {

void OpenPresentOne() {
    if (OffersPort::Current().IsHeloweenPacksOfferAvailable())
        WindowQueueManager::Open(HeloweenOfferPopupModel());
    else
        WindowQueueManager::Open(OfferPopupModel(game::OfferType::Unknown));
}

}  // namespace

void OfferManager::CheckOffers() { MascotPort::Current().CheckPomexyOffer(); }

void AddOffers() {
    RoomButtons::Add({.view = "Offer Button",
                      .operation = "OnOfferClicked",
                      .isOn = [] { return OffersPort::Current().IsOfferShown(); },
                      .open = OpenPresentOne});
}

}  // namespace meta
