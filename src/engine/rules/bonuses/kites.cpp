/*
 * Deals the damage of a kite in two stages: the cells around it first, then one or more flights
 * that land elsewhere. A flight is queued as a damage entry with a source, a type and a landing
 * time but no cell. The GetTarget methods choose that cell or piece from the board as it is when
 * they are asked, by offering candidates with a priority and drawing among the best. Flights from
 * key bunches and honey pots use the same scheme without the first stage.
 */
#include "engine/rules/bonuses/kites.h"

#include <array>
#include <vector>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/bonuses/bonus_activation.h"
#include "engine/rules/bonuses/fireflies.h"
#include "engine/rules/boosters/pre_boosters.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

constexpr double KiteStepDelay = 0.2;
// Sets the gap between flights from key bunches as well as from honey pots.
constexpr double HoneyPotKiteStepDelay = 0.1;

// Hit holds the four side neighbours. Pushed holds the cells whose row and column steps add up to
// 2, which is the ring just outside them, so no cell is both hit and pushed.
constexpr std::array Hit{Position{1, 0}, Position{-1, 0}, Position{0, -1}, Position{0, 1}};
constexpr std::array Pushed{Position{2, 0},  Position{1, 1},   Position{0, 2},  Position{-1, 1},
                            Position{-2, 0}, Position{-1, -1}, Position{0, -2}, Position{1, -1}};

// Keeps what has the highest priority so far, and draws one of it.
template <typename Target>
class BestTargets {
public:
    // Offers of 10, 30, 30 and 20 leave the two of 30: a higher one clears the list, an equal one
    // joins it, a lower one is dropped. Zero or less never gets in.
    void Offer(Target* target, int priority) {
        if (priority <= 0 || priority < best) return;
        if (priority > best) targets.clear();
        best = priority;
        targets.push_back(target);
    }
    Target* Draw(platform::Random& random) { return targets.empty() ? nullptr : random.Pick(targets); }

private:
    std::vector<Target*> targets;
    int best = 0;
};

}  // namespace

void Kites::ActivateKiteBonus(M3Element& kite, double delay, const ExtraDamageData& extra) {
    const Position center = kite.GetPosition();
    // Asked once before the damage is added, so the neighbours and the flights carry the same
    // answer.
    const bool createHoney = rooms.bonuses.CanBonusCreateHoney(center, delay);
    for (const Position step : Hit) {
        const Position at = center + step;
        if (!rooms.board.GetElementAt(at)) continue;
        rooms.damage.AddDamageTo({.cell = at,
                                  .delay = delay,
                                  .type = M3DamageType::EvoBomb,
                                  .createHoney = createHoney,
                                  .direction = Damage::GetDamageDirection(center, at),
                                  .impulse = 1});
        rooms.board.SetCellMinDelay(at, delay);
    }
    for (const Position step : Pushed)
        if (M3Element* element = rooms.board.GetElementAt(center + step))
            rooms.damage.PushElementByDamage(center, M3ElementKind::Kite, *element, delay, 1);
    // A second kite is spent on the number of flights, three in place of one, and isn't passed on.
    // Other extra damage rides on the single flight.
    if (extra.Kind == M3ElementKind::Kite)
        ActivateKiteBonusesFrom(center, 3, delay, createHoney);
    else
        ActivateKiteBonusesFrom(center, 1, delay, createHoney, extra);
}

void Kites::ActivateKiteBonusesFrom(Position source, int count, double delay, bool createHoney,
                                    const ExtraDamageData& extra) {
    // Doubling turns 1 flight into 2 and 3 into 6. Flights from key bunches and honey pots don't
    // pass through here and keep their count.
    if (rooms.preBoosters.AreKitesDoubled()) count *= 2;
    platform::Sequence sounds = rooms.mainFlow.NewSequenceBeside();
    sounds.Insert(delay, [this] { rooms.soundManager.PlaySound("Bonus rocket fly"_sound); });
    for (int i = 0; i < count; ++i) {
        // Kites land one after another: a flight of 1.0 and a delay of 0.5 give 1.5, 1.7 and 1.9.
        const double landing = rooms.visualizer.GetKiteFlyDuration(false) + delay + KiteStepDelay * i;
        rooms.damage.AddDamageTo({.delay = landing,
                                  .type = M3DamageType::Kite,
                                  .createHoney = createHoney,
                                  .fromCell = source,
                                  .extraDamage = extra});
        sounds.Insert(landing, [this] { rooms.soundManager.PlaySound("Bonus rocket boom"_sound); });
    }
    sounds.Play();
}

void Kites::ActivateKeyBunchKiteBonusesFrom(Position source, int count, double delay) {
    for (int i = 0; i < count; ++i)
        rooms.damage.AddDamageTo(
            {.delay = rooms.visualizer.GetKiteFlyDuration(true) + delay + HoneyPotKiteStepDelay * i,
             .type = M3DamageType::KeysBunchKite,
             .fromCell = source});
}

void Kites::ActivateHoneyPotKiteBonusesFrom(Position source, int count, double delay) {
    for (int i = 0; i < count; ++i)
        rooms.damage.AddDamageTo(
            {.delay = rooms.visualizer.GetKiteFlyDuration(true) + delay + HoneyPotKiteStepDelay * i,
             .type = M3DamageType::HoneyPotKite,
             .createHoney = true,
             .fromCell = source});
}

M3Element* Kites::GetTargetForKite(bool createHoney) {
    BestTargets<M3Element> targets;
    for (M3Element* element : rooms.board.EnumerateElements()) {
        // A kite that brings honey leaves out what lies on a conveyor.
        if (createHoney && rooms.board.GetConveyorAt(element->GetPosition())) continue;
        targets.Offer(element, rooms.Rule().CalcPriorityForKite(*element, createHoney));
    }
    return targets.Draw(rooms.random);
}

// A free marble (50) goes before a blocked one (30) and that before an empty cell (10). Other
// pieces are never offered, so the answer can be null.
M3Cell* Kites::GetTargetForKeysBunchKite() {
    BestTargets<M3Cell> targets;
    for (const Position at : rooms.board.EnumerateCoordinates()) {
        M3Cell* cell = rooms.board.GetCellAt(at);
        // A cell where a firefly is about to land is left out, as its piece will be replaced.
        if (!cell || rooms.board.IsSparedByKeys(at) || rooms.fireflies.IsDueAt(at)) continue;
        if (cell->blocker && cell->blocker->cellBlockerKind == M3CellBlockerKind::Slime) continue;
        const M3Element* element = rooms.board.GetElementAt(at);
        if (!element)
            targets.Offer(cell, 10);
        else if (element->kind == M3ElementKind::Marble)
            targets.Offer(cell, element->blocker ? 30 : 50);
    }
    return targets.Draw(rooms.random);
}

M3Cell* Kites::GetTargetForHoneyPotKite() {
    if (!rooms.board.IsHoneyLevel()) return nullptr;
    BestTargets<M3Cell> targets;
    for (const Position at : rooms.board.EnumerateCoordinates())
        if (M3Cell* cell = rooms.board.GetCellAt(at)) targets.Offer(cell, HoneyPriority(*cell));
    return targets.Draw(rooms.random);
}

// The first test that fits decides, so a multicell piece with a blocker of its own gets 20, not
// 30. No cell gets less than 5, which means that on a honey level null comes back only if there is
// no cell at all.
int Kites::HoneyPriority(const M3Cell& cell) const {
    const Position at = cell.GetPosition();
    if (cell.blocker || !rooms.board.CountsForHoney(at)) return 5;
    const M3Element* element = rooms.board.GetElementAt(at);
    if (!element) return 10;
    // MatchRound is left to the tests below, like a piece of one cell.
    if (IsMulticellKind(element->kind) && element->kind != M3ElementKind::MatchRound) return 20;
    if (M3DataHelper::KindIsSelfBlocker(element->kind) || element->blocker || element->kind == M3ElementKind::Souvenir)
        return 30;
    return M3DataHelper::KindIsEvoBomb(element->kind) ? 40 : 50;
}

}  // namespace engine
