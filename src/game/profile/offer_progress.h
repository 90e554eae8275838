#pragma once

#include <cstdint>

#include "game/profile/saved_value.h"

// Which offer runs, and what each of them remembers.
namespace game::UserData {

inline constexpr SavedValue<&UserOffers::curOfferType> CurrentOfferType{};
inline constexpr SavedValue<&UserOffers::isStarterOfferViewed> StarterOfferViewed{};
inline constexpr SavedValue<&UserOffers::isPomexyAvailableLastState> IsPomexyAvailableLastState{};
inline constexpr SavedValue<&UserGeneralModel::turnsOfferEndTime> TurnsOfferEndTime{};
inline constexpr int TurnsOfferLength = 1800;
inline constexpr SavedValue<&UserGeneralModel::turnsOfferBuyOrCancelTime> TurnsOfferBuyOrCancelTime{};

// Who asks for a missing record gets a new one. None before the load.
const UserOfferModel* GetOfferModelByType(OfferType type);  // a new record is stored with the next change
UserOfferModel* ChangeOfferModelByType(OfferType type);
void SetCurrentOffer(OfferType type, std::int64_t timeToReload);
void SetRegularOfferItemIndex(int maxIndex);  // on to the next item, after the last to the first

bool IsHappyPackDue();  // the pack helps who loses a level again and again

bool IncreasePomexyOffer(int count, int maxCount);  // false when maxCount was reached already
void ResetPomexyOffer();
void ResetOffers();

}  // namespace game::UserData
