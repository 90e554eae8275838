/*
 * Brings up the hair offer from time to time and gives it a button beside the room. When rewards
 * have been given, the guest checks whether a new round is due, stamps its start into the profile
 * and puts the popup in the window queue. The button opens the same popup again while the offer is
 * available.
 */
#include "meta/economy/character_offer/character_offer.h"

#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/settings/game_settings.h"
#include "game/shop/offer_catalogue.h"
#include "meta/economy/character_offer/character_offer_btn.h"
#include "meta/economy/character_offer/hair_offer_popup.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/ports/room_buttons.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/window_queue_models.h"
#include "platform/component_types.h"

namespace meta {
namespace {

namespace UserData = game::UserData;
using game::OfferType;

// It comes again a week after its end, until the player has all looks that cost something.
class CharacterOffer final : public RoomGuest {
    void OnRewardsGiven(bool /*isAfterLevel*/) override {
        const game::OfferItemModel& offer = game::OfferCatalogue::GetOfferByType(OfferType::Hairs);
        const std::int64_t now = game::GameSettings::Timestamp();
        const std::int64_t start = UserData::GetOfferModelByType(OfferType::Hairs)->startTime;
        // A start of 0 or less means that it has never begun. Otherwise both spans must have
        // passed: with start 1000, activeTime 200 and timeToReload 700, the offer is due from 1901
        // on.
        const bool isTime = start <= 0 || start + offer.activeTime + offer.timeToReload < now;
        if (UserData::GetLevelIndex() < offer.activeFromLevelIndex || !isTime || OfferManager::IsAllCharactersBuyed() ||
            RoomHudPort::Current().IsRoomEvent())
            return;
        // The start is stored before the window is queued, so the next rewards don't begin another
        // round. isBought is reset because it may still be set from the round before.
        game::UserOfferModel& begun = *UserData::ChangeOfferModelByType(OfferType::Hairs);
        begun.startTime = now;
        begun.isBought = false;
        WindowQueueManager::Instance().EnqueueWindow(HairOfferPopupModel());
    }
};

}  // namespace

void AddCharacterOffer() {
    // Static, as RoomGuest::Add is handed the object itself and the guest must outlive this call.
    static CharacterOffer offer;
    RoomGuest::Add(offer);
    platform::ComponentTypes::Add<CharacterOfferBtn>();
    AddHairOffer();
    RoomButtons::Add({.view = "Character Offer Button",
                      .operation = "OnCharacterOfferClicked",
                      .isOn = [] { return OffersPort::Current().IsCharacterOfferAvailable(); },
                      .open = [] { WindowQueueManager::Open(HairOfferPopupModel()); },
                      .looked = {RoomMoment::Refresh, RoomMoment::RewardsGiven}});
}

}  // namespace meta
