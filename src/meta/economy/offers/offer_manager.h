#pragma once

#include "meta/ports/offers_port.h"

namespace meta {

// Looks at the moments which rooms and levels name whether there is something to offer.
class OfferManager : public OffersPort {
public:
    OfferManager() { Connect(); }

    void CheckOffers() override;
};

// The button of the present one.
void AddOffers();

}  // namespace meta
