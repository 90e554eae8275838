#pragma once

#include "meta/ports/open_port.h"

namespace meta {

// What others ask of the offers. As long as there are none, none is on.
class OffersPort : public OpenPort<OffersPort> {
public:
    virtual void CheckOffers() {}
    virtual bool IsOfferShown() const { return false; }  // their button is beside the room
    virtual bool IsHeloweenPacksOfferAvailable() const { return false; }
    virtual bool IsCharacterOfferAvailable() const { return false; }
    virtual bool IsMatch3BoostersOfferValid() const { return false; }
    virtual void SetBoostersOfferViewed() {}
};

}  // namespace meta
