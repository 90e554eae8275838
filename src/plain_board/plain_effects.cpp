/*
 * Answers the engine's requests for effects with very little drawing: pieces pulse, shrink, glide
 * together or vanish, and many effects are only a time passed to LastUntil. What has to happen
 * later goes through At or into a sequence, and views are taken away by
 * TryRemoveM3ElementViewForElem. The engine plans with the returned numbers, some of which are
 * moments on its timeline and others lengths of time, so the two must not be mixed up.
 */
#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/turn_facts.h"
#include "engine/board/view_reports.h"
#include "engine/board/view_rooms.h"
#include "plain_board/plain_visualizer.h"
#include "platform/asked_names.h"

namespace plain_board {

// Shows that a piece loses a life. With the last one its view goes, but cupcakes wait for their whole group.
void PlainVisualizer::AnimateDamageForElement(engine::M3Element& element, int livesBefore, engine::Position,
                                              platform::Vector2, platform::Vector2) {
    // livesBefore still includes the life being lost, so 1 means the last one, while with 2 the
    // piece only pulses. A cupcake pulses even at 1; AnimateDestroyAnimationForCupcakeGroup
    // removes it later.
    if (livesBefore <= 1 && element.kind != engine::M3ElementKind::Cupcake) {
        TryRemoveM3ElementViewForElem(element);
        return;
    }
    Pulse(element, -0.1, 0.25);
}

// Only the blocker is hit, so the piece keeps its view whatever the number of lives.
void PlainVisualizer::AnimateDamageForElementBlocker(engine::M3Element& element, engine::M3ElementBlockerKind, int,
                                                     engine::Position, platform::Vector2) {
    Pulse(element, -0.08, 0.25);
}

// Going through CreateElementMoveTween also raises the piece's move count, which makes a spiral
// still under way let go of it. Without a view the tween is empty.
platform::Tween PlainVisualizer::Glide(engine::M3Element& element, engine::Position target, double duration) {
    return CreateElementMoveTween(element, duration, rooms->board.GenerateM3Position(target), target.Row,
                                  platform::Ease::InQuad, true);
}

platform::Tween PlainVisualizer::CreateElementMerge(engine::M3Element& element, engine::Position target,
                                                    double duration) {
    if (!Find(element)) return {};
    platform::Sequence merge;
    // A piece that already stands on the target does not move, but its removal still waits for the
    // full duration, so it vanishes together with those that had to travel.
    if (target != element.GetPosition()) merge.Insert(0, Glide(element, target, duration));
    merge.Insert(duration, [this, &element] { TryRemoveM3ElementViewForElem(element); });
    return merge;
}

void PlainVisualizer::RemoveGroup(const std::vector<engine::M3Element*>& group, double delay) {
    // The list is copied into the callback because callers pass temporaries that are gone by then.
    // Only pointers are copied, so the pieces themselves must live until the delay has passed.
    At(delay, [this, group] {
        for (engine::M3Element* element : group) TryRemoveM3ElementViewForElem(*element);
    });
}

double PlainVisualizer::AnimateDestroyMatchAround(std::span<engine::M3Element* const> group, double delay) {
    RemoveGroup({group.begin(), group.end()}, delay);
    return delay;
}

double PlainVisualizer::AnimateDestroyAnimationForCupcakeGroup(engine::M3CupcakeGroup& group, double delay) {
    // The views go at delay, yet the whole time of the animation is reported: a delay of 1 gives
    // 1.434.
    constexpr double Duration = 0.434;  // dip, hop and drop
    RemoveGroup({group.elements.begin(), group.elements.end()}, delay);
    return delay + Duration;
}

void PlainVisualizer::CreateDestroyAnimationForMoldGroup(engine::M3MoldGroup& group, double delay) {
    RemoveGroup({group.elements.begin(), group.elements.end()}, delay);
}

void PlainVisualizer::CellGlowEffect(engine::M3ElementKind, platform::Vector2, double delay) { LastUntil(delay); }

void PlainVisualizer::ShowBonusIcon(engine::M3Element&, engine::M3ElementKind, double delay, bool) {
    // A delay up to CalculationsDelay prolongs nothing.
    if (delay > engine::TurnFacts::CalculationsDelay) LastUntil(delay);
}

void PlainVisualizer::AnimateBonusSpawn(engine::M3Element& bonus, double delay) {
    At(delay, [this, &bonus] { Pulse(bonus, 0.35, 0.35); });
}

void PlainVisualizer::AnimatePreboosterSpawn(engine::M3Element& bonus, double delay, bool playNow) {
    // Playing now ignores the delay and starts the pulse outside the timeline.
    if (playNow)
        Pulse(bonus, 0.35, 0.35);
    else
        AnimateBonusSpawn(bonus, delay);
}

platform::Tween PlainVisualizer::CreateBonusMergeSequence(engine::M3Element& positionTarget, engine::M3Element&,
                                                          const engine::ElementList& bonuses, double duration) {
    platform::Sequence merge;
    for (engine::M3Element* bonus : bonuses) merge.Insert(0, Glide(*bonus, positionTarget.GetPosition(), duration));
    // The list is captured by value, as the caller's may be gone when the glide ends. One sound
    // serves the whole group.
    merge.Insert(duration, [this, bonuses] {
        rooms->PlaySound("Bonus + bonus combined"_sound);
        for (engine::M3Element* bonus : bonuses) TryRemoveM3ElementViewForElem(*bonus);
    });
    return merge;
}

engine::M3EffectRef PlainVisualizer::CreateLineEffect(double delay, engine::M3Element&, engine::M3Direction) {
    LastUntil(delay);
    // There is no effect object to hand out, so the caller gets a null reference.
    return nullptr;
}

bool PlainVisualizer::TryAnimateSpringView(engine::M3SpringElement& spring, double turnDelay) {
    // Puts the change of direction just behind the turn: a turnDelay of 0.5 gives 0.5001.
    constexpr double AfterTheTurn = 0.0001;
    if (!Find(spring)) return false;
    SetSpringViewDirection(turnDelay + AfterTheTurn, spring);
    return true;
}

void PlainVisualizer::SetSpringViewDirection(double delay, engine::M3SpringElement&) { LastUntil(delay); }

void PlainVisualizer::ShowKiteEffect(double delay, engine::Position, platform::Vector2, double, engine::M3ElementKind) {
    // The flight time is taken off the delay, which gives the moment of departure. The flag tells
    // the honey pot's kite, which has its own duration, from the ordinary one.
    LastUntil(delay - GetKiteFlyDuration(false));
}

void PlainVisualizer::ShowHoneyPotKiteEffect(double delay, engine::Position, platform::Vector2) {
    LastUntil(delay - GetKiteFlyDuration(true));
}

double PlainVisualizer::ShowKeysBunchKeySpawnEffect(double delay, engine::Position, platform::Vector2,
                                                    engine::M3Element*) {
    constexpr double FlightDuration = 1;
    constexpr double AfterLanding = 0.5;
    // With a delay of 3 the flight begins at 2. The result is 0.5, a length of time and not a
    // moment.
    LastUntil(delay - FlightDuration);
    return AfterLanding;
}

double PlainVisualizer::ShowLightningEffect(engine::M3Element&, engine::M3Element&, double delay, bool,
                                            engine::M3ElementKind) {
    constexpr double ShownFor = 1;
    LastUntil(delay);
    // This too is a length of time; the delay is not part of it.
    return ShownFor;
}

double PlainVisualizer::CreateFirefly(const engine::Firefly& firefly, platform::Vector2) {
    constexpr double AppearDuration = 0.34;
    return firefly.delay + AppearDuration;
}

engine::FireflyFlight PlainVisualizer::MoveFirefly(const engine::Firefly& firefly, engine::Position target,
                                                   double minDelay) {
    constexpr double MoveDuration = 0.3;
    constexpr double FreeAfter = 0.1;
    // Starts at the later of the two times. With firefly.delay 0.5 and minDelay 0.8 the start is
    // 0.8, the arrival 0.9 and the spark 1.1, so the arrival is reported before the movement is
    // over.
    const double start = std::max(firefly.delay, minDelay);
    CellGlowEffect(engine::M3ElementKind::EvoBomb3, rooms->board.GenerateM3Position(target), start + MoveDuration);
    return {.arrival = start + FreeAfter, .spark = start + MoveDuration};
}

bool PlainVisualizer::HasHalfHeartView(const engine::M3Element& element) const { return Find(element) != nullptr; }

void PlainVisualizer::AnimateHeartSwap(const engine::HeartStep& step) {
    LastUntil(step.delay + timings.HeartSwapAnimDuration);
}

double PlainVisualizer::AnimateHeartSwapScale(engine::M3Element& element, double scaleDuration, double scaleDelay) {
    constexpr double Gone = 0.01;  // in between the piece changes its cell
    if (const PieceView* view = Find(element)) {
        rooms->Insert(scaleDelay, platform::ScaleTo(*view->body, 0).Over(scaleDuration));
        rooms->Insert(scaleDelay + scaleDuration + Gone, platform::ScaleTo(*view->body, 1).Over(scaleDuration));
    }
    // Counts shrinking, the short gap and growing again. With a delay of 1 and a duration of 0.2
    // the piece is gone at 1.2, grows from 1.21 and is done at 1.41. The time is the same when
    // there is no view.
    return scaleDelay + 2 * scaleDuration + Gone;
}

double PlainVisualizer::AnimateHeartConnect(const engine::HeartStep& step, engine::M3Element& other, bool) {
    // Waits until just after the half has stopped flowing, then removes both halves at once; the
    // same moment is returned.
    const double gone = step.half.flowDelay + 0.01;
    RemoveGroup({&step.half, &other}, gone);
    return gone;
}

void PlainVisualizer::ReplaceIceBombView(engine::M3Element& bomb, double delay, engine::M3Element& marble) {
    // Both steps share one callback, so the bomb's view goes and the marble's comes at the same
    // moment.
    At(delay, [this, &bomb, &marble] {
        TryRemoveM3ElementViewForElem(bomb);
        CreateAndShowElementView(marble);
    });
}

void PlainVisualizer::CreateIceBlockerView(double delay, engine::M3Element&) { LastUntil(delay); }

void PlainVisualizer::CreateVineBlockerView(double delay, engine::M3Element&) { LastUntil(delay); }

void PlainVisualizer::CreateBushView(engine::Position, engine::M3Element& bush, double delay) {
    At(delay, [this, &bush] {
        // The view has to be there first, as Pulse does nothing for a piece without one.
        CreateAndShowElementView(bush);
        Pulse(bush, 0.2, 0.4);
    });
}

void PlainVisualizer::HideEatenElement(double delay, engine::M3Element& element) { RemoveGroup({&element}, delay); }

void PlainVisualizer::SetTaskAmount(engine::M3Element&, int, std::optional<double> delay) {
    if (delay) LastUntil(*delay);
}

double PlainVisualizer::GetShovelDelay(engine::M3DamageType type) const {
    return type == engine::M3DamageType::ShovelThrow ? 1.33 : 0.67;
}

double PlainVisualizer::ShovelEffect(double delay, engine::M3Element&, engine::M3DamageType type) {
    // Returns when the shovel must start for its blow to fall at delay: for a delay of 2 that is
    // 0.67 when thrown and 1.33 otherwise.
    return delay - GetShovelDelay(type);
}

void PlainVisualizer::ShowBoosterCrossEffect(engine::M3Cell&, double delay, bool) {
    constexpr double RaysAfter = 0.1;
    LastUntil(delay + RaysAfter);
}

void PlainVisualizer::CreateAwesomeWordEffect(double delay, engine::Position, engine::AwesomeWordType) {
    constexpr double WordDuration = 1.12;
    // The flag goes up at once and not after the delay. With a delay of 0.5 it comes down at 1.62,
    // in a sequence beside the main one.
    rooms->reports.SetAwesomeWordActive(true);
    platform::Sequence word = rooms->NewSequenceBeside();
    word.Insert(delay + WordDuration, [this] { rooms->reports.SetAwesomeWordActive(false); });
    word.Play();
}

}  // namespace plain_board
