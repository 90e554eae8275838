/*
 * Carries the board's requests about boosters to the bar, the popups and the player's profile, and
 * ties those classes to their JSON fields and windows. Requests to the bar go to whichever one is
 * current and do nothing while there is none. AddBoosters connects the UIManager entries to the
 * popup classes and their Show methods, which the requests for popups here rely on.
 */
#include "meta/level/boosters/level_boosters.h"

#include "game/profile/pre_boosters.h"
#include "meta/level/boosters/booster_bar.h"
#include "meta/level/boosters/booster_help_popup.h"
#include "meta/level/boosters/buy_booster_popup.h"
#include "meta/ports/offers_port.h"
#include "meta/windows/ui_manager.h"
#include "platform/component_types.h"

using namespace meta;
using platform::JsonMember;

// Both sprites may stay empty in the content, since the button's Made fills them in from the
// booster.
template <>
constexpr auto platform::JsonMembers<Match3BoosterButton> =
    std::tuple{JsonMember{"kind", &Match3BoosterButton::kind},
               JsonMember{"availableSprite", &Match3BoosterButton::availableSprite},
               JsonMember{"unAvailableSprite", &Match3BoosterButton::unAvailableSprite}};

// These strings are the keys in the content, so a renamed key has to change there too.
template <>
constexpr auto platform::JsonMembers<BoosterPopupParams> = std::tuple{
    JsonMember{"kind", &BoosterPopupParams::kind},
    JsonMember{"boosterName", &BoosterPopupParams::boosterName},
    JsonMember{"boosterDesc", &BoosterPopupParams::boosterDesc},
    JsonMember{"boosterImg", &BoosterPopupParams::boosterImg},
    JsonMember{"onePrice", &BoosterPopupParams::onePrice},
    JsonMember{"threePrice", &BoosterPopupParams::threePrice},
};

template <>
constexpr auto platform::JsonMembers<BuyBoosterPopup> =
    std::tuple{JsonMember{"boostersParams", &BuyBoosterPopup::boostersParams}};

void LevelBoosters::UpdateBoosterButtons() {
    if (BoosterBar* bar = BoosterBar::Current()) bar->UpdateBoosterButtons();
}

void LevelBoosters::UpdateBoosterCount(M3BoosterKind kind) {
    if (BoosterBar* bar = BoosterBar::Current()) bar->UpdateBoosterButtonByKind(kind);
}

// Gives null both when no bar is active and when the bar has no button of this kind, so callers
// must check.
engine::MatchBoosterButton* LevelBoosters::GetBoosterByKind(M3BoosterKind kind) {
    const BoosterBar* bar = BoosterBar::Current();
    return bar ? bar->GetBoosterButtonByKind(kind) : nullptr;
}

// A valid boosters offer goes before the plain purchase, which is then handed to the offer's popup
// as a callback for the same kind.
void LevelBoosters::ShowBoosterShopPopupCards(M3BoosterKind kind) {
    if (!OffersPort::Current().IsMatch3BoostersOfferValid()) {
        UIManager::CreateBuyBoosterPopup(kind);
        return;
    }
    UIManager::CreateOfferPopup(game::OfferType::Match3Boosters, [kind] { UIManager::CreateBuyBoosterPopup(kind); },
                                {});
    // Marked as viewed right after the popup is requested, without waiting for the callback.
    OffersPort::Current().SetBoostersOfferViewed();
}

void LevelBoosters::ShowBoosterHelpPopup(M3BoosterKind boosterKind) { UIManager::CreateBoosterHelpPopup(boosterKind); }
void LevelBoosters::HideBoosterHelpPopup() { UIManager::CreateBoosterHelpPopup.Hide(); }

int LevelBoosters::HasPreBonusByType(engine::PreBoosterType type) { return game::UserData::IsHavePreBonusByType(type); }
void LevelBoosters::AddPreBonusByType(engine::PreBoosterType type, int count) {
    // A count of zero marks the pre-booster as taken along, and OnPreBonusPlaced later ends that
    // state. Any other count, such as 2, is only added.
    if (count == 0) game::UserData::TakePreBonusAlong(type);
    game::UserData::AddPreBonusByType(type, count);
}
void LevelBoosters::OnPreBonusPlaced(engine::PreBoosterType type) { game::UserData::EndTakingPreBonusAlong(type); }

void meta::AddBoosters() {
    platform::ComponentTypes::Add<Match3BoosterButton, BoosterBar, BuyBoosterPopup, BoosterHelpPopup>();
    UIManager::CreateBuyBoosterPopup.Is<BuyBoosterPopup>(&BuyBoosterPopup::Show);
    UIManager::CreateBoosterHelpPopup.Is<BoosterHelpPopup>(&BoosterHelpPopup::Show);
}
