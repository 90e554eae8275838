/*
 * Decides how a hit bonus goes off, depending on whether it was just swapped and with what.
 * DamageBonus finds the partner in the selection and chooses between a lone activation, a
 * lightning aimed at the partner's kind and colour, and a joint one. For a joint one FireTogether
 * merges the pair, damages both cells and schedules FireCombination for the end of the merge.
 */
#include <algorithm>

#include "engine/board/board.h"
#include "engine/model/contains.h"
#include "engine/ports/board_config.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/bonuses/lightnings.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/selection.h"
#include "engine/rules/swap/swap_enum_extensions.h"
#include "engine/rules/swap/swap_strategy.h"

// Two bonuses that were swapped fire together. A lightning that was swapped with another piece strikes all pieces
// like that one. All others fire alone.
namespace engine {

BonusActivationResult SwapStrategy::DamageBonus(M3Element& bonus, const std::vector<M3Element*>& selected, double delay,
                                                M3DamageType) {
    const M3BoardTimingsConfig& timings = rooms.Timings();
    // The configured delay less the match's own cell delay, never below zero: 0.5 and 0.2 give
    // 0.3, while 0.1 and 0.2 give 0.
    BonusActivationResult result{
        .activationDelay = std::max(0.0, timings.GetBonusActivationDelay(bonus.kind) - timings.MatchCellDelay)};
    // Only a selection of exactly two that includes this bonus counts as a swap. Otherwise it
    // fires alone and the selection is left as it is.
    const bool isSwapped = selected.size() == 2 && Contains(selected, &bonus);
    if (!isSwapped) {
        rooms.bonuses.ActivateBonus(bonus, delay);
        return result;
    }
    M3Element& first = *selected[0];
    M3Element& second = *selected[1];
    M3Element& partner = &first == &bonus ? second : first;
    if (SwapEnumExtensions::IsBonus(partner.kind)) {
        result.isSuperBonus = true;
        FireTogether(bonus, partner, delay);
    } else if (bonus.kind == M3ElementKind::Lightning) {
        rooms.lightnings.ActivateLightning(bonus, delay, rooms.board.IsCellHasHoney(bonus.GetPosition()),
                                           {.Kind = partner.kind, .Color = partner.color}, false, false);
    } else {
        rooms.bonuses.ActivateBonus(bonus, delay);
    }
    // What this sets off must not find the pair again.
    rooms.selection.SetSelectedElements({}, nullptr);
    return result;
}

void SwapStrategy::FireTogether(M3Element& bonus, M3Element& partner, double delay) {
    const M3BoardTimingsConfig& timings = rooms.Timings();
    // Read once from the bonus's cell, then used for the damage to both cells and passed on to the
    // combination.
    const bool createHoney = rooms.board.IsCellHasHoney(bonus.GetPosition());
    const double merge = timings.BonusMergeDuration;
    // The pair counts as one super bonus, not two.
    rooms.goals.IncreaseQuestCountByKind(QuestKind::SuperBonus, M3Color::None, 1);
    rooms.combinations.MergeBonuses(bonus, bonus, {&bonus, &partner}, delay, merge);
    // Both cells are hit at the start of the merge, with the extra duration covering the merge and
    // the display after it. With merge 0.5, display 0.2 and cell delay 0.1 that is 0.6.
    for (const M3Element* element : {&bonus, &partner})
        rooms.damage.AddDamageTo(
            {.cell = element->GetPosition(),
             .delay = delay,
             .type = M3DamageType::BonusCombo,
             .createHoney = createHoney,
             .extraDamage = {.AdditionalDuration =
                                 std::max(0.0, merge + timings.MergeTargetDisplayDuration - timings.MatchCellDelay)}});
    // With delay 0.2 and merge 0.5, both the combination and the shake come at 0.7.
    FireCombination(bonus, partner, delay + merge, createHoney);
    rooms.destruction.AnimateShake(delay + merge, ShakeReason::Combo);
}

// The order of the tests sets the precedence: lightning over kite, kite over spring. A lightning
// with a kite is therefore handled as a lightning that carries the kite's kind.
void SwapStrategy::FireCombination(M3Element& bonus, M3Element& partner, double time, bool createHoney) {
    const auto isAny = [&](M3ElementKind kind) { return bonus.kind == kind || partner.kind == kind; };
    if (isAny(M3ElementKind::Lightning)) {
        // With two lightnings the partner is the carried one. The effect starts from the bonus
        // even when the partner is the lightning.
        const M3Element& carried = bonus.kind == M3ElementKind::Lightning ? partner : bonus;
        return rooms.lightnings.ActivateLightning(bonus, time, createHoney, {.Kind = carried.kind}, false, false);
    }
    if (isAny(M3ElementKind::Kite)) {
        const M3Element& carried = bonus.kind == M3ElementKind::Kite ? partner : bonus;
        ExtraDamageData extra{.Kind = carried.kind};
        // A carried spring also passes on which way it lies.
        if (const auto* spring = dynamic_cast<const M3SpringElement*>(&carried)) extra.IsHorizontal = spring->isHor;
        return rooms.kites.ActivateKiteBonus(bonus, time, extra);
    }
    // Must come before the test for a single spring, which a pair of springs would pass as well.
    if (bonus.kind == M3ElementKind::Spring && partner.kind == M3ElementKind::Spring)
        rooms.combinations.ActivateLineXLine(bonus, time);
    else if (isAny(M3ElementKind::Spring))
        rooms.combinations.ActivateBombXLine(bonus, time);
    else
        rooms.bonuses.ActivateEvoBombBonus(bonus, time, true, false);
}

}  // namespace engine
