#pragma once

#include <cstdint>

#include "game/records/shop_item.h"
#include "meta/ports/offers_port.h"
#include "platform/event.h"

namespace meta {

// Which offer runs, and when the next one may. Rooms and levels name the moments at which that is looked at.
class OfferManager : public OffersPort {
public:
    OfferManager();

    void CheckOffers() override;
    bool IsOfferShown() const override;
    bool IsHeloweenPacksOfferAvailable() const override;
    bool IsCharacterOfferAvailable() const override;
    bool IsMatch3BoostersOfferValid() const override;
    void SetBoostersOfferViewed() override;

    // With checkStarterpack the starter offer isn't valid any more once it has begun.
    static bool OfferIsValid(const game::OfferItemModel& offer, bool checkStarterpack);
    static bool IsOfferByTypeValid(game::OfferType type);

    static void OnOfferBought(game::OfferType type);  // with money or a video
    static bool IsAllCharactersBuyed();               // each look that costs something
    static std::int64_t EndOf(game::OfferType type);  // counted from its last start, bought or not; 0 for Unknown
    static std::int64_t EndOfHeloweenPacks();

private:
    platform::Subscription onGranted;
};

}  // namespace meta
