/*
 * Decides which offer runs and when the next may start, from the catalogue, the player's level,
 * the last payment and the start and reload times in UserData. CheckOffers corrects those times,
 * ends a starter or regular offer whose time is up and starts the next one, whose window goes
 * through the window queue. Purchases arrive through VQPurchase::Granted and reach OnOfferBought,
 * which sets the next reload time. The questions about validity only read this state.
 */
#include "meta/economy/offers/offer_manager.h"

#include <algorithm>

#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "meta/ports/mascot_port.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_table.h"

namespace meta {

namespace OfferCatalogue = game::OfferCatalogue;
namespace UserData = game::UserData;
using game::OfferItemModel;
using game::OfferType;
using game::UserOfferModel;

namespace {

std::int64_t Now() { return game::GameSettings::Timestamp(); }

// In the season's room this manager shows no offers. Whoever is home again finds them there.
bool IsElsewhere() { return RoomHudPort::Current().IsRoomEvent(); }

// What helps in levels is offered only while one is left. The shop stays open.
bool IsOfUse() { return game::DataManager::Instance().IsLevelLeft(); }

// The others have rules of their own: one comes after lost levels, one when the mascot's suitcase is full ...
bool TakesTurns(OfferType type) { return type == OfferType::Starter || type == OfferType::Regular; }

// Near means that the current offer of this type still runs, or that its reload time is no further
// off than activeTime. With activeTime 3600 and reloadTime 10000 the second test holds from 6400
// on, so the offer can return before the reload time itself.
bool IsNear(const OfferItemModel& offer, const UserOfferModel& seen) {
    const bool isOn = offer.type == UserData::CurrentOfferType() && Now() < seen.startTime + offer.activeTime;
    return isOn || Now() + offer.activeTime >= seen.reloadTime;
}

bool HasNotPaidLately(const OfferItemModel& offer) {
    return offer.timeFromLastPayment <= 0 || UserData::LastPayDate() <= 0 ||
           Now() >= UserData::LastPayDate() + offer.timeFromLastPayment;
}

void LetReload(OfferType type) {
    // A timeToReload of zero or less leaves the old reload time in place.
    if (const std::int64_t time = OfferCatalogue::GetOfferByType(type).timeToReload; time > 0)
        UserData::ChangeOfferModelByType(type)->reloadTime = Now() + time;
}

// When the clock was put back, no offer lasts or stays away longer than one that begins now.
void FollowClock() {
    // Without this a start or reload time far in the future would keep an offer running or away
    // until the clock caught up. With now at 1000 and timeToReload 100, a reloadTime of 5000
    // becomes 1100. Models whose times are in range are left alone.
    const std::int64_t now = Now();
    if (UserData::LastPayDate() > now) UserData::CacheLastPayDateNow();
    for (const OfferItemModel& offer : OfferCatalogue::Offers()) {
        const UserOfferModel* seen = game::Profile().offers.offers.Find(offer.type);
        const std::int64_t latest = now + std::max<std::int64_t>(offer.timeToReload, 0);
        if (!seen || (seen->startTime <= now && seen->reloadTime <= latest)) continue;
        UserOfferModel& moved = *UserData::ChangeOfferModelByType(offer.type);
        moved.startTime = std::min(moved.startTime, now);
        moved.reloadTime = std::min(moved.reloadTime, latest);
    }
}

// Opens the offer that runs when its turn comes: the one that was queued may have ended by then.
struct PresentOfferModel : WindowQueueModel {
    PresentOfferModel() : WindowQueueModel(WindowKind::OfferPopup) {}
    void Open() override {
        // Unknown ends at 0, so nothing opens when no offer runs.
        const OfferType running = UserData::CurrentOfferType();
        if (Now() < OfferManager::EndOf(running)) WindowTable::CreateOfferPopup(running, {}, {});
    }
};

// The first fitting offer in the catalogue's order wins. CheckOffers calls this only while no
// offer runs, so a candidate gets through IsNear by its reload time. The starter offer is marked
// as viewed here, which keeps it from being picked a second time.
void StartNext() {
    const auto& offers = OfferCatalogue::Offers();
    const auto next = std::ranges::find_if(offers, [](const OfferItemModel& offer) {
        return TakesTurns(offer.type) && OfferManager::OfferIsValid(offer, true);
    });
    if (next == offers.end()) return;
    const game::SavePause together;
    UserData::SetCurrentOffer(next->type, next->timeToReload);
    if (next->type == OfferType::Starter) UserData::StarterOfferViewed = true;
    if (next->type == OfferType::Regular)
        UserData::SetRegularOfferItemIndex(static_cast<int>(next->itemsToBuy.size()) - 1);
    WindowQueueManager::Instance().EnqueueWindow(PresentOfferModel());
}

}  // namespace

// One that was paid for may arrive when its window has long closed.
OfferManager::OfferManager()
    : onGranted(game::VQPurchase::Granted.Subscribe([](const game::ShopItemModel& product) {
          if (const OfferItemModel* offer = OfferCatalogue::GetOfferWith(product)) OnOfferBought(offer->type);
      })) {
    Connect();
}

bool OfferManager::OfferIsValid(const OfferItemModel& offer, bool checkStarterpack) {
    const UserOfferModel* seen = UserData::GetOfferModelByType(offer.type);
    if (!seen || UserData::GetLevelIndex() < offer.activeFromLevelIndex) return false;
    const bool isOld = offer.type == OfferType::Starter && UserData::StarterOfferViewed();
    if (checkStarterpack && isOld) return false;
    // At least two losses without buying turns are needed; a count of 1 still answers false.
    if (offer.type == OfferType::Turns && UserData::LooseCountWithoutBuyTurns() <= 1) return false;
    return IsNear(offer, *seen) && HasNotPaidLately(offer);
}

bool OfferManager::IsOfferByTypeValid(OfferType type) {
    const auto& offers = OfferCatalogue::Offers();
    const auto offer = std::ranges::find(offers, type, &OfferItemModel::type);
    return offer != offers.end() && OfferIsValid(*offer, false);
}

// A start at 1000 with an activeTime of 3600 gives 4600. A type without a model gives 0, which
// reads as long over.
std::int64_t OfferManager::EndOf(OfferType type) {
    const UserOfferModel* seen = type == OfferType::Unknown ? nullptr : UserData::GetOfferModelByType(type);
    return seen ? seen->startTime + OfferCatalogue::GetOfferByType(type).activeTime : 0;
}

// For these packs activeTime is itself the moment of the end, not a length to add to a start.
std::int64_t OfferManager::EndOfHeloweenPacks() {
    return OfferCatalogue::GetOfferByType(OfferType::HeloweenPacks).activeTime;
}

void OfferManager::CheckOffers() {
    if (!game::LoadedProfile()) return;
    // The clock comes first because EndOf builds on the start time. An offer that is over ends
    // even in the season's room, though no new one starts there.
    FollowClock();
    const OfferType running = UserData::CurrentOfferType();
    if (TakesTurns(running) && Now() >= EndOf(running)) UserData::CurrentOfferType = OfferType::Unknown;
    if (IsElsewhere()) return;
    if (UserData::CurrentOfferType() == OfferType::Unknown && IsOfUse()) StartNext();
    MascotPort::Current().CheckPomexyOffer();
}

void OfferManager::OnOfferBought(OfferType type) {
    const game::SavePause together;
    if (type == OfferType::HappyPack) UserData::LooseCountInOneLevel = 0;
    LetReload(type);
    // Only the starter offer stops at once. A regular one stays current until CheckOffers finds
    // its time over.
    if (type == OfferType::Starter && UserData::CurrentOfferType() == OfferType::Starter)
        UserData::CurrentOfferType = OfferType::Unknown;
}

bool OfferManager::IsOfferShown() const {
    return !IsElsewhere() && IsOfUse() &&
           (IsOfferByTypeValid(UserData::CurrentOfferType()) || IsHeloweenPacksOfferAvailable());
}

// The offer itself has no id in the store. The empty id counts as bought once the player has all three packs.
bool OfferManager::IsHeloweenPacksOfferAvailable() const {
    const OfferItemModel& packs = OfferCatalogue::GetOfferByType(OfferType::HeloweenPacks);
    return Now() < packs.activeTime && UserData::GetLevelIndex() >= packs.activeFromLevelIndex &&
           !UserData::IsInappBuyed(packs.product.inappId) && !IsElsewhere() && IsOfUse();
}

bool OfferManager::IsCharacterOfferAvailable() const {
    const UserOfferModel* seen = UserData::GetOfferModelByType(OfferType::Hairs);
    // A start time of 0 or 1 counts as not begun.
    return !IsElsewhere() && seen && !seen->isBought && seen->startTime > 1 && Now() < EndOf(OfferType::Hairs) &&
           !IsAllCharactersBuyed();
}

bool OfferManager::IsAllCharactersBuyed() {
    // For an empty list all_of answers true, which hides the character offer as well.
    return std::ranges::all_of(
        OfferCatalogue::GetAllInapps(OfferCatalogue::GetOfferByType(OfferType::Hairs)),
        [](const OfferItemModel* look) { return UserData::IsInappBuyed(look->product.inappId); });
}

bool OfferManager::IsMatch3BoostersOfferValid() const { return IsOfferByTypeValid(OfferType::Match3Boosters); }
// Seeing this offer is enough to start its wait, without a purchase.
void OfferManager::SetBoostersOfferViewed() { LetReload(OfferType::Match3Boosters); }

}  // namespace meta
