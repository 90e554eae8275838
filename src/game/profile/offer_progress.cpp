/*
 * Keeps the state of each offer in the profile, one record for a type. OfferIn finds or makes the
 * record; the Get function reaches it without asking for a save, the Change function with one, and
 * both answer null until the profile is loaded. SetCurrentOffer starts an offer and ResetOffers
 * clears them all.
 */
#include "game/profile/offer_progress.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "game/profile/profile_store.h"
#include "game/records/balance.h"
#include "game/settings/game_settings.h"

namespace game {
namespace {

UserOfferModel& OfferIn(UserProgressModel& profile, OfferType type) {
    if (UserOfferModel* offer = profile.offers.offers.Find(type)) return *offer;
    UserOfferModel& made = profile.offers.offers.Ensure(type);
    // A new record doesn't know its key, so the type is written into it as well.
    made.type = type;
    return made;
}

}  // namespace

const UserOfferModel* UserData::GetOfferModelByType(OfferType type) {
    return LoadedProfile() ? &OfferIn(ChangeProfileWithoutSaving(), type) : nullptr;
}

UserOfferModel* UserData::ChangeOfferModelByType(OfferType type) {
    return LoadedProfile() ? &OfferIn(ChangeProfile(), type) : nullptr;
}

void UserData::SetCurrentOffer(OfferType type, std::int64_t timeToReload) {
    UserOfferModel* offer = ChangeOfferModelByType(type);
    if (!offer) return;
    offer->type = type;
    offer->startTime = GameSettings::Timestamp();
    offer->reloadTime = offer->startTime + timeToReload;
    offer->scores = 0;
    ChangeProfile().offers.lastOfferReloadTime = offer->reloadTime;
    CurrentOfferType = type;
}

void UserData::SetRegularOfferItemIndex(int maxIndex) {
    // Checked first because ChangeOfferModelByType would make a missing offer.
    if (!Profile().offers.offers.Has(OfferType::Regular)) return;
    int& index = ChangeOfferModelByType(OfferType::Regular)->itemIndex;
    // maxIndex itself is still used: with 2 the index runs 0, 1, 2 and then 0 again.
    index = index >= maxIndex ? 0 : index + 1;
}

bool UserData::IsHappyPackDue() {
    constexpr int FirstLevel = 18, LastLevel = 99, ManyLosses = 10;
    return GetLevelIndex() >= FirstLevel && GetLevelIndex() <= LastLevel && LooseCountInOneLevel() >= ManyLosses;
}

bool UserData::IncreasePomexyOffer(int count, int maxCount) {
    const int scores = GetOfferModelByType(OfferType::PomexyChest)->scores;
    if (scores >= maxCount) return false;
    // Stops at maxCount: 8 and 5 more with a maximum of 10 give 10 and true, and the next call
    // answers false.
    ChangeOfferModelByType(OfferType::PomexyChest)->scores = std::min(AddToBalance(scores, count), maxCount);
    return true;
}

void UserData::ResetPomexyOffer() { ChangeOfferModelByType(OfferType::PomexyChest)->scores = 0; }

void UserData::ResetOffers() {
    TurnsOfferEndTime = 0;
    LooseCountWithoutBuyTurns = 0;
    LooseCountInOneLevel = 0;
    ChangeProfile().offers.offers.clear();
    StarterOfferViewed = false;
    CurrentOfferType = OfferType::Unknown;
    // Told last, when the offers and their counters are already reset.
    ProfileStore::Current()->Host().UpdateRoomUI();
}

}  // namespace game
