#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/turn_facts.h"
#include "engine/board/view_reports.h"
#include "engine/board/view_rooms.h"
#include "plain_board/plain_visualizer.h"
#include "platform/asked_names.h"

namespace plain_board {

// Takes one of the lives that it had. With the last one the view goes, but cupcakes wait for their whole group.
void PlainVisualizer::AnimateDamageForElement(engine::M3Element& element, int livesBefore, engine::Position,
                                              platform::Vector2, platform::Vector2) {
    Burst(element, livesBefore);
    if (livesBefore <= 1 && element.kind != engine::M3ElementKind::Cupcake) {
        TryRemoveM3ElementViewForElem(element);
        return;
    }
    UpdateElemLives(element, livesBefore - 1);
    Pulse(element, -0.1, 0.25);
}

void PlainVisualizer::AnimateDamageForElementBlocker(engine::M3Element& element, engine::M3ElementBlockerKind, int,
                                                     engine::Position, platform::Vector2) {
    Redress(element);
    Pulse(element, -0.08, 0.25);
}

void PlainVisualizer::CreateDestroyAnimationForElement(engine::M3ElementKind kind, engine::M3Color color, int,
                                                       platform::Vector2 place, int) {
    skin.ShowBurst(Layer(EffectsLayer), place, kind, color, 1);
}

void PlainVisualizer::Burst(const engine::M3Element& element, int livesBefore) {
    const PieceView* view = Find(element);
    if (view) skin.ShowBurst(Layer(EffectsLayer), view->place->Position(), element.kind, element.color, livesBefore);
}

platform::Tween PlainVisualizer::Glide(engine::M3Element& element, engine::Position target, double duration) {
    return CreateElementMoveTween(element, duration, rooms->board.GenerateM3Position(target), target.Row,
                                  platform::Ease::InQuad, true);
}

platform::Tween PlainVisualizer::CreateElementMerge(engine::M3Element& element, engine::Position target,
                                                    double duration) {
    if (!Find(element)) return {};
    platform::Sequence merge;
    if (target != element.GetPosition()) merge.Insert(0, Glide(element, target, duration));
    merge.Insert(duration, [this, &element] { TryRemoveM3ElementViewForElem(element); });
    return merge;
}

void PlainVisualizer::RemoveGroup(const std::vector<engine::M3Element*>& group, double delay) {
    At(delay, [this, group] {
        for (engine::M3Element* element : group) {
            Burst(*element);
            TryRemoveM3ElementViewForElem(*element);
        }
    });
}

double PlainVisualizer::AnimateDestroyMatchAround(std::span<engine::M3Element* const> group, double delay) {
    RemoveGroup({group.begin(), group.end()}, delay);
    return delay;
}

double PlainVisualizer::AnimateDestroyAnimationForCupcakeGroup(engine::M3CupcakeGroup& group, double delay) {
    constexpr double Duration = 0.434;  // dip, hop and drop
    RemoveGroup({group.elements.begin(), group.elements.end()}, delay);
    return delay + Duration;
}

void PlainVisualizer::CreateDestroyAnimationForMoldGroup(engine::M3MoldGroup& group, double delay) {
    RemoveGroup({group.elements.begin(), group.elements.end()}, delay);
}

void PlainVisualizer::CellGlowEffect(engine::M3ElementKind, platform::Vector2 place, double delay) {
    At(delay, [this, place] { skin.ShowGlow(Layer(EffectsLayer), place); });
}

void PlainVisualizer::ShowBonusIcon(engine::M3Element& element, engine::M3ElementKind bonus, double delay,
                                    bool isHorizontal) {
    const auto show = [this, &element, isHorizontal](engine::M3ElementKind shown) {
        if (const PieceView* view = Find(element)) skin.DressPreview(*view->body, shown, isHorizontal);
    };
    if (delay <= engine::TurnFacts::CalculationsDelay) return show(bonus);
    show(engine::M3ElementKind::None);  // while it moves
    At(delay, [show, bonus] { show(bonus); });
}

void PlainVisualizer::AnimateBonusSpawn(engine::M3Element& bonus, double delay) {
    At(delay, [this, &bonus] { Pulse(bonus, 0.35, 0.35); });
}

void PlainVisualizer::AnimatePreboosterSpawn(engine::M3Element& bonus, double delay) {
    AnimateBonusSpawn(bonus, delay);
}

platform::Tween PlainVisualizer::CreateBonusMergeSequence(engine::M3Element& positionTarget, engine::M3Element&,
                                                          const engine::ElementList& bonuses, double duration) {
    platform::Sequence merge;
    for (engine::M3Element* bonus : bonuses) merge.Insert(0, Glide(*bonus, positionTarget.GetPosition(), duration));
    merge.Insert(duration, [this, bonuses] {
        rooms->PlaySound("Bonus + bonus combined"_sound);
        for (engine::M3Element* bonus : bonuses) {
            Burst(*bonus);
            TryRemoveM3ElementViewForElem(*bonus);
        }
    });
    return merge;
}

void PlainVisualizer::ShowLine(double delay, engine::Position start, engine::M3Direction direction) {
    constexpr int Cells = 20;
    const platform::Vector2 from = rooms->board.GenerateM3Position(start);
    const platform::Vector2 way = engine::Rotate(direction, platform::Vector2{0, -Cells * engine::CellPitch});
    At(delay,
       [this, from, way] { skin.ShowRay(Layer(EffectsLayer), from, from + way, Cells * timings.rayCellFlyDuration); });
}

engine::M3EffectRef PlainVisualizer::CreateLineEffect(double delay, engine::M3Element& spring,
                                                      engine::M3Direction direction) {
    ShowLine(delay, spring.GetPosition(), direction);
    return nullptr;
}

bool PlainVisualizer::TryAnimateSpringView(engine::M3SpringElement& spring, double turnDelay) {
    constexpr double AfterTheTurn = 0.0001;
    if (!Find(spring)) return false;
    SetSpringViewDirection(turnDelay + AfterTheTurn, spring);
    return true;
}

void PlainVisualizer::SetSpringViewDirection(double delay, engine::M3SpringElement& spring) {
    At(delay, [this, &spring] { Redress(spring); });
}

void PlainVisualizer::Fly(double landing, double duration, engine::Position target, platform::Vector2 from,
                          engine::M3ElementKind carried) {
    At(std::max(0.0, landing - duration), [=, this, to = rooms->board.GenerateM3Position(target)] {
        skin.ShowFlight(Layer(EffectsLayer), from, to, carried, duration);
    });
}

void PlainVisualizer::ShowKiteEffect(double delay, engine::Position target, platform::Vector2 from, double,
                                     engine::M3ElementKind carried) {
    Fly(delay, GetKiteFlyDuration(false), target, from, carried);
}

void PlainVisualizer::ShowHoneyPotKiteEffect(double delay, engine::Position target, platform::Vector2 from) {
    Fly(delay, GetKiteFlyDuration(true), target, from, engine::M3ElementKind::HoneyPot);
}

double PlainVisualizer::ShowKeysBunchKeySpawnEffect(double delay, engine::Position target, platform::Vector2 from,
                                                    engine::M3Element*) {
    constexpr double FlightDuration = 1;
    constexpr double AfterLanding = 0.5;
    Fly(delay, FlightDuration, target, from, engine::M3ElementKind::KeysBunch);
    return AfterLanding;
}

double PlainVisualizer::ShowLightningEffect(engine::M3Element& from, engine::M3Element& to, double delay, bool,
                                            engine::M3ElementKind) {
    constexpr double ShownFor = 1;
    const platform::Vector2 start = rooms->board.GenerateM3Position(from.GetPosition());
    const platform::Vector2 end = rooms->board.GenerateM3Position(to.GetPosition());
    At(delay, [this, start, end] { skin.ShowRay(Layer(EffectsLayer), start, end, ShownFor); });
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
    const double start = std::max(firefly.delay, minDelay);
    CellGlowEffect(engine::M3ElementKind::EvoBomb3, rooms->board.GenerateM3Position(target), start + MoveDuration);
    return {.arrival = start + FreeAfter, .spark = start + MoveDuration};
}

bool PlainVisualizer::HasHalfHeartView(const engine::M3Element& element) const { return Find(element) != nullptr; }

// The way ends where the heart has been.
void PlainVisualizer::AnimateHeartSwap(const engine::HeartStep& step) {
    At(step.delay + timings.HeartSwapAnimDuration, [this, left = step.from] { Remove(heartWays, left); });
}

double PlainVisualizer::AnimateHeartSwapScale(engine::M3Element& element, double scaleDuration, double scaleDelay) {
    constexpr double Gone = 0.01;  // in between the piece changes its cell
    if (const PieceView* view = Find(element)) {
        rooms->Insert(scaleDelay, platform::ScaleTo(*view->body, 0).Over(scaleDuration));
        rooms->Insert(scaleDelay + scaleDuration + Gone, platform::ScaleTo(*view->body, 1).Over(scaleDuration));
    }
    return scaleDelay + 2 * scaleDuration + Gone;
}

double PlainVisualizer::AnimateHeartConnect(const engine::HeartStep& step, engine::M3Element& other, bool) {
    const double gone = step.half.flowDelay + 0.01;
    RemoveGroup({&step.half, &other}, gone);
    At(gone, [this, from = step.from, to = step.to] {
        Remove(heartWays, from);
        Remove(heartWays, to);
    });
    return gone;
}

void PlainVisualizer::ReplaceIceBombView(engine::M3Element& bomb, double delay, engine::M3Element& marble) {
    At(delay, [this, &bomb, &marble] {
        Burst(bomb);
        TryRemoveM3ElementViewForElem(bomb);
        CreateAndShowElementView(marble);
    });
}

void PlainVisualizer::CreateIceBlockerView(double delay, engine::M3Element& element) {
    At(delay, [this, &element] { Redress(element); });
}

void PlainVisualizer::CreateVineBlockerView(double delay, engine::M3Element& element) {
    CreateIceBlockerView(delay, element);
}

void PlainVisualizer::CreateBushView(engine::Position, engine::M3Element& bush, double delay) {
    At(delay, [this, &bush] {
        CreateAndShowElementView(bush);
        Pulse(bush, 0.2, 0.4);
    });
}

void PlainVisualizer::HideEatenElement(double delay, engine::M3Element& element) { RemoveGroup({&element}, delay); }

void PlainVisualizer::UpdateMoldCounter(engine::M3MoldElem& mold, int) { Redress(mold); }

void PlainVisualizer::SetTaskAmount(engine::M3Element& rocket, int, std::optional<double> delay) {
    if (delay)
        At(*delay, [this, &rocket] { Redress(rocket); });
    else
        Redress(rocket);
}

double PlainVisualizer::GetShovelDelay(engine::M3DamageType type) const {
    return type == engine::M3DamageType::ShovelThrow ? 1.33 : 0.67;
}

double PlainVisualizer::ShovelEffect(double delay, engine::M3Element&, engine::M3DamageType type) {
    return delay - GetShovelDelay(type);
}

void PlainVisualizer::ShowBoosterCrossEffect(engine::M3Cell& cell, double delay, bool) {
    constexpr double RaysAfter = 0.1;
    for (const engine::M3Direction direction :
         {engine::M3Direction::Up, engine::M3Direction::Down, engine::M3Direction::Left, engine::M3Direction::Right})
        ShowLine(delay + RaysAfter, cell.GetPosition(), direction);
}

engine::M3EffectRef PlainVisualizer::CreateEffectNamed(std::string_view name, platform::Vector2 place) {
    skin.ShowNamed(Layer(EffectsLayer), name, place);
    return nullptr;
}

void PlainVisualizer::CreateAwesomeWordEffect(double delay, engine::Position at, engine::AwesomeWordType) {
    constexpr double WordDuration = 1.12;
    rooms->reports.SetAwesomeWordActive(true);
    platform::Sequence word = rooms->NewSequenceBeside();
    word.Insert(delay, [this, at] { skin.ShowPraise(Layer(EffectsLayer), rooms->board.GenerateM3Position(at)); });
    word.Insert(delay + WordDuration, [this] { rooms->reports.SetAwesomeWordActive(false); });
    word.Play();
}

}  // namespace plain_board
