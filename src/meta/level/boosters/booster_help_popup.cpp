/*
 * Fills in the booster's picture and help text, then opens; a booster without a record leaves both
 * as they were.
 */
#include "meta/level/boosters/booster_help_popup.h"

#include "game/records/reward_traits.h"

namespace meta {

void BoosterHelpPopup::Show(game::M3BoosterKind boosterKind) {
    if (const game::RewardTraits* reward = game::FindBooster(boosterKind)) {
        boosterImage->SetSprite(reward->picture);
        descriptionText->SetKey(reward->booster.help);
    }
    BaseShowAnim();
}

}  // namespace meta
