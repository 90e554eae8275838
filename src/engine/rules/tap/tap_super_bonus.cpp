/*
 * Fires a tapped bonus, alone or merged with a touching one. DamageBonus decides which: an
 * activation with at least two selected goes to FireTogether, the rest goes to the bonus room with
 * the delay of its own kind. FireTogether picks an ordered pair by rank, finds the effect by the
 * names of the two kinds, starts the joint action, damages both pieces and shows the merge. The
 * action falls due after the merge and the effect's flow, counted from the delay passed in.
 */
#include <algorithm>
#include <array>
#include <string>

#include <fmt/core.h>

#include "engine/ports/board_config.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/bonus_combinations.h"
#include "engine/rules/bonuses/kites.h"
#include "engine/rules/bonuses/lightnings.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/tap/tap2_strategy.h"

// Bonuses that touch: the tapped one fires together with the strongest of its neighbours.
namespace engine {
namespace {

// The rank is the place in the list: Kite 0, Spring 1, EvoBomb3 2, Lightning 3. A kind that isn't
// listed gets 4, the list's size, and so sorts above Lightning.
int RankOf(const M3Element* bonus) {
    constexpr std::array Ranks{M3ElementKind::Kite, M3ElementKind::Spring, M3ElementKind::EvoBomb3,
                               M3ElementKind::Lightning};
    return static_cast<int>(std::ranges::find(Ranks, bonus->kind) - Ranks.begin());
}

// The distance is counted in steps along rows and columns, so a diagonal neighbour (2) and the
// piece itself (0) don't count.
bool IsElementsNeighbouring(const M3Element& a, const M3Element& b) {
    return std::abs(a.row - b.row) + std::abs(a.col - b.col) == 1;
}

EffectInfo FindComboEffect(const M3BoardConfig& config, M3ElementKind first, M3ElementKind second,
                           std::size_t elements) {
    std::string name;
    // Lightning is tested before Kite, so a lightning with a kite asks for the lightning's effect
    // and not for "Kite+Any". Looking at the first alone is enough among the ranked kinds, as
    // FindPair puts a lightning there. With three or more selected the partner's name gives way to
    // "Any".
    if (first == M3ElementKind::Lightning)
        name = fmt::format("Lightning+{}", elements >= 3 ? "Any" : NameOf(second));
    else if (first == M3ElementKind::Kite || second == M3ElementKind::Kite)
        name = "Kite+Any";
    else if (first == M3ElementKind::Spring)
        name = "Spring+Any";
    else
        name = fmt::format("{}+{}", NameOf(first), NameOf(second));
    return config.GetEffect("SuperBonus " + name);
}

struct Pair {
    M3Element* first;
    M3Element* second;
};

// Needs the tapped bonus among the selected and at least one more candidate, or there is no
// partner to return. A tapped Spring beside a Kite and a Lightning sorts to Kite, Spring,
// Lightning and gives {Lightning, Spring}.
Pair FindPair(M3Element& bonus, const std::vector<M3Element*>& selected) {
    std::vector<M3Element*> candidates;
    // When two are selected the other one is the partner without a look at its distance; in a
    // larger group it must touch the tapped bonus.
    for (M3Element* element : selected)
        if (element == &bonus || selected.size() == 2 || IsElementsNeighbouring(*element, bonus))
            candidates.push_back(element);
    std::ranges::stable_sort(candidates, {}, RankOf);
    // A tapped lightning leaves the list, so that the last candidate is its partner, even when
    // that is a lightning too.
    if (bonus.kind == M3ElementKind::Lightning) std::erase(candidates, &bonus);
    M3Element* strongest = candidates.back();
    if (bonus.kind == M3ElementKind::Lightning) return {&bonus, strongest};
    if (strongest != &bonus) return {strongest, &bonus};
    // The tapped bonus is itself the last, so the partner is the one sorted just before it.
    return {&bonus, candidates[candidates.size() - 2]};
}

}  // namespace

BonusActivationResult Tap2Strategy::DamageBonus(M3Element& bonus, const std::vector<M3Element*>& selected, double delay,
                                                M3DamageType damageType) {
    if (damageType == M3DamageType::Activation && selected.size() >= 2) return FireTogether(bonus, selected, delay);
    const double activationDelay = rooms.Timings().GetBonusActivationDelay(bonus.kind);
    rooms.bonuses.ActivateBonus(bonus, delay + activationDelay, {.Color = bonus.color});
    return {.activationDelay = activationDelay};
}

BonusActivationResult Tap2Strategy::FireTogether(M3Element& bonus, const std::vector<M3Element*>& selected,
                                                 double delay) {
    const M3BoardTimingsConfig& timings = rooms.Timings();
    rooms.goals.IncreaseQuestCountByKind(QuestKind::SuperBonus, M3Color::None, 1);
    const auto [first, second] = FindPair(bonus, selected);
    const bool createHoney = rooms.bonuses.CanBonusCreateHoney(bonus.GetPosition(), delay);
    const EffectInfo effect = FindComboEffect(rooms.BoardConfig(), first->kind, second->kind, selected.size());
    // With a merge of 0.3, a target display of 0.2 and a flow of 0.5 this gives 0.3 + 0.5 = 0.8; a
    // delay of 1 then puts the combo at 1.8.
    const double activationDelay =
        std::max(timings.BonusMergeDuration, timings.MergeTargetDisplayDuration) + effect.FlowDuration;
    const double comboTime = delay + activationDelay;
    M3Element* visualTarget = bonus.kind == first->kind ? &bonus : first;

    // Both pieces are damaged at the start of the merge, and the additional duration stretches
    // this towards the combo's time. It is held at zero for when the cell delay is longer than the
    // activation delay.
    const auto consumePair = [&, first = first, second = second] {
        for (const M3Element* element : {first, second})
            rooms.damage.AddDamageTo(
                {.cell = element->GetPosition(),
                 .delay = delay,
                 .type = M3DamageType::BonusCombo,
                 .createHoney = createHoney,
                 .extraDamage = {.AdditionalDuration = std::max(0.0, activationDelay - timings.MatchCellDelay)}});
    };
    if (first->kind == M3ElementKind::Lightning) {
        consumePair();
        rooms.lightnings.ActivateLightning(bonus, comboTime, createHoney, {.Kind = second->kind, .Color = first->color},
                                           second->kind != M3ElementKind::Lightning, false);
    } else {
        // The combination starts before the pair is damaged, the reverse of the lightning's order.
        // If it has a kite, the merge goes to the tapped bonus when that is a kite, otherwise to
        // the pair's kite.
        if (M3Element* kite = FireCombination(bonus, *first, *second, comboTime))
            visualTarget = bonus.kind == M3ElementKind::Kite ? &bonus : kite;
        consumePair();
        rooms.destruction.ShowAwesomeWord(comboTime, bonus.GetPosition());
    }
    rooms.combinations.MergeBonuses(bonus, *visualTarget, {first, second}, delay, timings.BonusMergeDuration);
    rooms.combinations.ShowEffect(effect.EffectView, bonus, delay + timings.MergeTargetDisplayDuration,
                                  first->kind == M3ElementKind::Lightning ? first->color : M3Color::None);
    rooms.destruction.AnimateShake(comboTime, ShakeReason::Combo);
    return {.activationDelay = activationDelay, .isSuperBonus = true};
}

// Answers the pair's kite, when it has one.
M3Element* Tap2Strategy::FireCombination(M3Element& bonus, M3Element& first, M3Element& second, double time) {
    // Kites come first because they carry their partner, whatever its kind. Of two kites the first
    // flies and the second is carried; a carried spring also hands over its direction.
    if (first.kind == M3ElementKind::Kite || second.kind == M3ElementKind::Kite) {
        M3Element& kite = first.kind == M3ElementKind::Kite ? first : second;
        const M3Element& carried = &kite == &first ? second : first;
        ExtraDamageData extra{.Kind = carried.kind};
        if (const auto* spring = dynamic_cast<const M3SpringElement*>(&carried)) extra.IsHorizontal = spring->isHor;
        rooms.kites.ActivateKiteBonus(bonus, time, extra);
        return &kite;
    }
    if (first.kind == M3ElementKind::Spring && second.kind == M3ElementKind::Spring)
        rooms.combinations.ActivateLineXLine(bonus, time);
    else if (first.kind == M3ElementKind::EvoBomb3 && second.kind == M3ElementKind::EvoBomb3)
        rooms.bonuses.ActivateEvoBombBonus(bonus, time, true, false);
    else
        rooms.combinations.ActivateBombXLine(bonus, time);
    return nullptr;
}

}  // namespace engine
