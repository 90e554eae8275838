/*
 * Counts marbles down on rockets of the same colour and launches the charged ones along their
 * direction, damaging the cells on the way. A rocket waits in allRockets until its count is used
 * up, then moves to rocketsToActivate, and ProcessRocketsTurn empties that list and asks for a
 * match loop. Board changes and damage are entered at launch, with delays that match the flight,
 * while the visualizer reports back later. The number of open flights and the board number link
 * these late reports to the right board.
 */
#include "engine/rules/pieces/rockets.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/directions.h"
#include "engine/model/piece_traits.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/bonuses/lightnings.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/rule_rooms.h"

namespace engine {
namespace {

constexpr double FirstHitDelay = 0.1;
constexpr double HitStep = 0.16;
constexpr int HitsOnTheLine = 10;
constexpr double BushEffectLead = 0.2;
constexpr int BushEffectSortOrder = 572;

// For these damage types the new count is shown without a delay; for others it waits for the delay
// of the hit.
bool IsCountedAtOnce(M3DamageType type) {
    return type == M3DamageType::Activation || type == M3DamageType::EvoBomb || type == M3DamageType::Lightning;
}

}  // namespace

void Rockets::Reset(bool) {
    allRockets.clear();
    rocketsToActivate.clear();
    flights = 0;
    // Reports from flights of the previous board now fail the comparison in Launch, so they can't
    // lower the fresh flight count.
    ++boardNumber;
}

void Rockets::TakeTier() {
    for (M3Element* rocket : rooms.board.Elements()) {
        if (!rocket || rocket->kind != M3ElementKind::Rocket) continue;
        ToVector3(rocket->direction);  // refuses a level in which a rocket has no direction
        allRockets[rocket->color].push_back(rocket);
    }
    for (auto& rockets : allRockets | std::views::values) {
        std::ranges::reverse(rockets);  // with the same rocketId the last on the board comes first
        std::ranges::stable_sort(rockets, {}, &M3Element::rocketId);
    }
}

bool Rockets::HasRocketOf(M3Color color) const { return allRockets.contains(color); }

// Only the front rocket of the colour counts. Once it is charged it leaves the list, and the next
// marble goes to the rocket behind it.
void Rockets::FillRocketsToActivate(const M3Element& marble, double delay, M3DamageType type) {
    const auto waiting = allRockets.find(marble.color);
    if (waiting == allRockets.end()) return;
    M3Element& rocket = *waiting->second.front();
    if (rocket.rocketTaskAmount > 0) --rocket.rocketTaskAmount;
    rooms.visualizer.SetTaskAmount(rocket, rocket.rocketTaskAmount,
                                   IsCountedAtOnce(type) ? std::nullopt : std::optional(delay));
    if (rocket.rocketTaskAmount > 0) return;
    // Must come before the push, because Remove also erases the rocket from the charged list.
    Remove(rocket);
    rocketsToActivate.push_back(&rocket);
}

void Rockets::Remove(const M3Element& rocket) {
    std::erase(rocketsToActivate, &rocket);
    std::vector<M3Element*>& waiting = allRockets[rocket.color];
    std::erase(waiting, &rocket);
    // No empty list may stay in the map: FillRocketsToActivate takes the front of what it finds,
    // and HasRocketOf only asks whether the colour is there. This also drops the entry that the
    // lookup above creates for an absent colour.
    if (waiting.empty()) allRockets.erase(rocket.color);
}

void Rockets::ProcessRocketsTurn() {
    // The match loop is asked for first: it deals the damage of the flights, which begin now, and must not wait for
    // what they add to the timeline.
    rooms.mainFlow.AfterPresentFlow([this] { rooms.conductor.DefaultMatchLoop(true); });
    // The charged list is emptied before the first launch, so a rocket charged meanwhile would
    // wait for the next call instead of changing the list being walked.
    for (M3Element* rocket : std::exchange(rocketsToActivate, {})) Launch(*rocket);
}

void Rockets::Launch(M3Element& rocket) {
    const BushHits bushes = DamageLine(rocket);
    rooms.destruction.TakeBlockerAlong(rocket, 0);
    rooms.board.SetElementAt(rocket.GetPosition(), nullptr);
    rooms.visualizer.SetTaskAmount(rocket, 0, std::nullopt);

    // Counted before the visualizer gets the callback, so that a report can never come ahead of
    // its own flight.
    ++flights;
    const auto onLeft = [this, launchedOn = boardNumber](platform::Vector2 place) {
        if (launchedOn != boardNumber) return;
        rooms.goals.RunFlyingTaskObject(M3TaskKind::Rocket, place, 0, 0, false);
        // With two rockets in the air the first report leaves one flight, and the second tells the
        // conductor that they have landed.
        if (--flights == 0) rooms.conductor.OnRocketsLanded();
    };
    rooms.visualizer.ActivateRocket(rocket, rocket.direction, onLeft, bushes.times);

    platform::Sequence effects = rooms.mainFlow.NewSequenceBeside();
    for (const auto& [time, place] : bushes.places)
        effects.Insert(std::max(0.0, time - BushEffectLead), [this, at = place] {
            rooms.visualizer.CreateDestroyAnimationForBush(at, BushEffectSortOrder, true);
        });
    effects.Play();
}

// Walks from the cell next to the rocket to the edge of the board and enters damage for each cell,
// at 0.1, 0.26, 0.42 and so on. The times go back to the caller for the view, with the places of
// the bushes.
Rockets::BushHits Rockets::DamageLine(const M3Element& rocket) {
    BushHits bushes;
    Board& board = rooms.board;
    // Honey is carried along: once the rocket's own cell or a cell on the way has it, the rest of
    // the line is damaged with createHoney set.
    bool createHoney = board.IsCellHasHoney(rocket.GetPosition());
    int hits = HitsOnTheLine;
    double time = FirstHitDelay;
    const auto isOnLine = [&](Position at) {  // up and to the left a line goes on over unused rows and columns
        return at.Row >= 0 && at.Column >= 0 && at.Row <= board.EndRow() && at.Column <= board.EndCol();
    };
    if (!IsSide(rocket.direction)) return bushes;
    for (Position at = rocket.GetPosition() + rocket.direction; isOnLine(at); at = at + rocket.direction) {
        M3Element* element = board.GetElementAt(at);
        const bool isBush = element && IsGrowKind(element->kind);
        if (isBush) {
            // A bush that is hit also makes the bushes skip their turn.
            rooms.bushes.SkipTurn();
            bushes.places[time] = board.GenerateM3Position(at);
        }
        bushes.times[time] = isBush;
        createHoney = createHoney || board.IsCellHasHoney(at);
        // The value outlives the cell. A piece marked Once, two free cells and then an ordinary
        // piece get 1, 1, 1 and 10 hits.
        if (element)
            hits = TraitsOf(element->kind).rocket == PieceTraits::Once
                       ? 1
                       : HitsOnTheLine;  // a free cell is hit like the piece before it
        // Comes before the damage is entered, so the lightning has already left its cell by then.
        if (element && element->kind == M3ElementKind::Lightning) FireLightning(*element, time, createHoney);
        rooms.damage.AddDamageTo({.cell = at,
                                  .delay = time,
                                  .type = M3DamageType::RocketDamage,
                                  .createHoney = createHoney,
                                  .damageFromRocket = true},
                                 hits);
        time += HitStep;
    }
    return bushes;
}

// A lightning on the line goes off and is gone, although a rocket can't damage it.
void Rockets::FireLightning(M3Element& lightning, double time, bool createHoney) {
    const Position at = lightning.GetPosition();
    rooms.lightnings.ActivateLightning(lightning, time, createHoney, {}, false, true);
    rooms.destruction.TakeBlockerAlong(lightning, time);
    rooms.board.SetElementAt(at, nullptr);
    rooms.board.SetCellMinDelay(at, time);
    const auto place = rooms.visualizer.TryGetVisualPosition(lightning);
    // A lightning without a visual position is already off the board here; just its animation is
    // left out.
    if (!place) return;
    platform::Sequence end = rooms.mainFlow.NewSequenceBeside();
    end.Insert(time, [this, gone = &lightning, at, seen = *place] {
        rooms.visualizer.AnimateDamageForElement(*gone, gone->lives, at, seen, {});
    });
    end.Play();
}

// A booster is no turn, so the steps between two turns would leave out the rockets that it has charged.
void Rockets::ActivateRocketAtEndOfMainflow() {
    if (HaveCharged()) rooms.conductor.RepeatRocketsStep();
}

}  // namespace engine
