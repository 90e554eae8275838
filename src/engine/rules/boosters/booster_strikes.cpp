/*
 * Turns a booster's use into damage with delays and lets the match loop carry it out. Each strike
 * first queues its damage and starts its pictures, then calls Resolve, so whatever is to belong to
 * the strike has to be queued before that call. The delays here are matched to the pictures, and
 * changing one without the other pulls hit and picture apart.
 */
#include "engine/rules/boosters/booster_strikes.h"

#include <algorithm>
#include <array>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/kind_conversions.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/ports/sound_manager_base.h"
#include "engine/rules/damage.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/rule_rooms.h"
#include "platform/asked_names.h"

namespace engine {
namespace {

// Passed as the number of hits for a piece whose traits do not say Once.
constexpr int ShovelHits = 10;
constexpr double VacuumDuration = 2;
constexpr double VacuumEnding = 0.33;  // its last part, when nearly all marbles are gone
constexpr double VacuumBeforeDelay = 0.1;
constexpr double VacuumStepDelay = 0.1;
constexpr double VacuumLeaves = 2.6;  // when its picture has left the board

// The effect comes first at 0.911, the rays follow 0.1 later, and the middle cell is hit last at
// 1.1.
constexpr double CrossEffectDelay = 0.911;
constexpr double CrossRayDelay = 1.011;
constexpr double CrossMiddleDelay = 1.1;

}  // namespace

// The rockets are activated after the loop has been called, so this order has to stay.
void BoosterStrikes::Resolve() {
    rooms.conductor.DefaultMatchLoop();
    rooms.rockets.ActivateRocketAtEndOfMainflow();
}

void BoosterStrikes::UseShovelBooster(M3Element& target) {
    // A marble held by a blocker counts as a hit target, not as one to throw. The type chosen here
    // also decides the delay of the damage.
    const bool isFreeMarble = target.kind == M3ElementKind::Marble && !target.blocker;
    const M3DamageType type = isFreeMarble ? M3DamageType::ShovelThrow : M3DamageType::ShovelHit;
    const bool isOnce = TraitsOf(target.kind).shovel == PieceTraits::Once;
    rooms.damage.AddDamageTo({.cell = target.GetPosition(),
                              .delay = rooms.visualizer.GetShovelDelay(type),
                              .type = type,
                              .createHoney = rooms.board.IsHoneyLevel() && !IsGrowKind(target.kind)},
                             isOnce ? 1 : ShovelHits);
    Resolve();
}

void BoosterStrikes::UseUFOBooster(M3Element& target) {
    // The tapped marble goes first and is skipped in the search below, so it is taken first and
    // not damaged twice.
    std::vector<M3Element*> marbles{&target};
    for (M3Element* element : rooms.board.GetAllElementsOfKind(M3ElementKind::Marble))
        if (element != &target && element->color == target.color) marbles.push_back(element);
    CreateVacuumMoveSequence(rooms.visualizer.CreateEffectNamed("Booster_vacuum"_template, {}), marbles);
    rooms.soundManager.PlaySound("Booster vacuum cleaner used"_sound);
    Resolve();
}

// A few marbles are taken at a steady pace at the end, many share the whole time. What is held or under mist stays.
void BoosterStrikes::CreateVacuumMoveSequence(M3EffectRef vacuum, const std::vector<M3Element*>& marbles) {
    // The time left is 1.67. Ten marbles would get 0.167 each, more than a step, so they go 0.1
    // apart from 0.67 on. Twenty would get 0.0835 each, so they start at 0.1 and keep that
    // spacing. The list holds at least the tapped marble, so count is not zero.
    const double time = VacuumDuration - VacuumEnding;
    const auto count = static_cast<double>(marbles.size());
    const bool isFew = time / count > VacuumStepDelay;
    const double spacing = isFew ? VacuumStepDelay : time / count;
    double delay = isFew ? time - count * VacuumStepDelay : VacuumBeforeDelay;
    for (M3Element* marble : marbles) {
        // A marble that stays gets no flight, but the damage below is still queued for it.
        if (!marble->blocker && rooms.damage.CanDamageElement(marble))
            rooms.visualizer.MoveIntoVacuum(*marble, delay, VacuumStepDelay);
        // The damage comes one step after the flight begins, which is when the flight's own
        // duration is over.
        rooms.damage.AddDamageTo(
            {.cell = marble->GetPosition(), .delay = delay + VacuumStepDelay, .type = M3DamageType::UFO});
        delay += spacing;
    }
    // Without a picture there is nothing to end; the damage is already queued. The lambda below
    // holds its own copy of the reference, as this call returns long before it runs.
    if (!vacuum) return;
    platform::Sequence ending = rooms.mainFlow.NewSequenceBeside();
    ending.Insert(VacuumLeaves, [vacuum] { vacuum->AnimationFinished(); });
    ending.Play();
}

void BoosterStrikes::UseCrossBooster(M3Cell& cell) {
    const Position at = cell.GetPosition();
    const bool isOnHoney = rooms.board.IsCellHasHoney(at);
    rooms.visualizer.ShowBoosterCrossEffect(cell, CrossEffectDelay, rooms.board.GetElementAt(at) != nullptr);
    rooms.damage.AddDamageTo({.cell = at, .delay = CrossMiddleDelay, .createHoney = isOnHoney});
    // Each ray starts at the neighbour, because the middle has its own damage above. It carries
    // honey if the middle or that first neighbour has some.
    for (const M3Direction direction : {M3Direction::Up, M3Direction::Down, M3Direction::Left, M3Direction::Right}) {
        const Position first = at + direction;
        rooms.damage.AddRayDamage(CrossRayDelay, direction, first, isOnHoney || rooms.board.IsCellHasHoney(first));
    }
    // Named so that it lives until the function returns and spans the match loop; an unnamed
    // temporary would be gone before Resolve.
    const Damage::FromCross cross(rooms.damage);
    Resolve();
}

}  // namespace engine
