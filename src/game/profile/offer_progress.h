#pragma once

#include <cstdint>

#include "game/profile/saved_value.h"

namespace game {

// Which offer runs, and what each of them remembers.
class OfferProgress {
    template <auto member>
    using Offers = SavedValue<&UserProgressModel::offers, member>;
    template <auto member>
    using General = SavedValue<&UserProgressModel::general, member>;

public:
    static constexpr Offers<&UserOffers::curOfferType> CurrentOfferType{};
    static constexpr Offers<&UserOffers::isStarterOfferViewed> StarterOfferViewed{};
    static constexpr Offers<&UserOffers::isPomexyAvailableLastState> IsPomexyAvailableLastState{};
    static constexpr General<&UserGeneralModel::turnsOfferEndTime> TurnsOfferEndTime{};
    static constexpr General<&UserGeneralModel::turnsOfferBuyOrCancelTime> TurnsOfferBuyOrCancelTime{};

    // A missing record is made but not saved. Who changes it saves the profile.
    static UserOfferModel* GetOfferModelByType(OfferType type);
    static void SetCurrentOffer(OfferType type, std::int64_t timeToReload);
    static void SetRegularOfferItemIndex(int maxIndex);  // on to the next item, after the last to the first

    static bool IncreasePomexyOffer(int count, int maxCount);  // false when the chest is full already
    static void ResetPomexyOffer();
    static void ResetOffers();
};

}  // namespace game
