#include "meta/economy/offers/offer_manager.h"

#include "meta/ports/mascot_port.h"

namespace meta {

void OfferManager::CheckOffers() { MascotPort::Current().CheckPomexyOffer(); }

}  // namespace meta
