#include "game/profile/offer_progress.h"

#include <algorithm>

#include "game/profile/balance.h"
#include "game/profile/level_progress.h"
#include "game/settings/game_settings.h"

namespace game {

UserOfferModel* OfferProgress::GetOfferModelByType(OfferType type) {
    if (!LoadedProfile()) return nullptr;
    auto& offers = Profile().offers.offers;
    if (UserOfferModel* offer = offers.Find(type)) return offer;
    UserOfferModel& made = offers.Ensure(type);
    made.type = type;
    return &made;
}

void OfferProgress::SetCurrentOffer(OfferType type, std::int64_t timeToReload) {
    UserOfferModel* offer = GetOfferModelByType(type);
    if (!offer) return;
    offer->type = type;
    offer->startTime = GameSettings::Timestamp();
    offer->reloadTime = offer->startTime + timeToReload;
    offer->scores = 0;
    Profile().offers.lastOfferReloadTime = offer->reloadTime;
    CurrentOfferType = type;
}

void OfferProgress::SetRegularOfferItemIndex(int maxIndex) {
    UserOfferModel* offer = Profile().offers.offers.Find(OfferType::Regular);
    if (!offer) return;
    offer->itemIndex = offer->itemIndex >= maxIndex ? 0 : offer->itemIndex + 1;
    SaveProfile();
}

bool OfferProgress::IncreasePomexyOffer(int count, int maxCount) {
    int& scores = GetOfferModelByType(OfferType::PomexyChest)->scores;
    if (scores >= maxCount) return false;
    scores = std::min(AddToBalance(scores, count), maxCount);
    SaveProfile();
    return true;
}

void OfferProgress::ResetPomexyOffer() {
    GetOfferModelByType(OfferType::PomexyChest)->scores = 0;
    SaveProfile();
}

void OfferProgress::ResetOffers() {
    TurnsOfferEndTime = 0;
    LevelProgress::LooseCountWithoutBuyTurns = 0;
    LevelProgress::LooseCountInOneLevel = 0;
    Profile().offers.offers.clear();
    Profile().offers.isStarterOfferViewed = false;
    CurrentOfferType = OfferType::Unknown;
    ProfileStore::Current()->Host().UpdateRoomUI();
    SaveProfile();
}

}  // namespace game
