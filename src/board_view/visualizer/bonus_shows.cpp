#include "board_view/visualizer/bonus_shows.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "board_view/effects/cell_glow_effect.h"
#include "board_view/effects/thrown_things.h"
#include "board_view/pieces/tiled_views.h"
#include "engine/board/view_reports.h"
#include "engine/model/special_elements.h"
#include "engine/ports/board_camera.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/stage/mask.h"

namespace board_view {
namespace {

using engine::M3Direction;
using platform::Sequence;

constexpr Vector2 Down{0, -1};

// How two bonuses swing past each other while they fuse, in 1/128 of the way between them.
struct Swing {
    double first;
    double second;
    double time;
};
constexpr std::array Swings{Swing{56, -184, 0.67}, Swing{-110, 110, 0.5}, Swing{96, -96, 0.4},  Swing{-64, 64, 0.26},
                            Swing{64, -64, 0.26},  Swing{-64, 64, 0.2},   Swing{32, -32, 0.17}, Swing{-32, 32, 0.13},
                            Swing{32, -32, 0.13},  Swing{-32, 32, 0.13},  Swing{32, -32, 0.1},  Swing{-10, 10, 0.07}};

// In ice its picture turns, too.
void TurnSpring(const M3ElementView& view, bool isHorizontal, bool animated) {
    if (auto* spring = dynamic_cast<M3BaseSpringView*>(view.GetElemView())) spring->SetHor(isHorizontal, animated);
    if (auto* ice = dynamic_cast<M3BaseIceView*>(view.BlockerView())) ice->TurnTo(isHorizontal);
}

}  // namespace

BonusShows::BonusShows() {
    onCleared = BoardCleared.Subscribe([this] {
        for (const Spawned<M3BaseLightingLine>& line : std::exchange(lightingLineEffects, {})) {
            if (!line) continue;
            line->Hide();
            Remove(*line.GetObject());
        }
        if (ground)
            for (Object* shadow : std::vector(ground->Children())) shadow->SetParent(containers.effects);
        fireflyViews.clear();
        wordRoutine.Stop();
    });
}

void BonusShows::PlaySpawn(M3Element& element, double delay, const engine::TweenFactoriesConfig::Slot& factory) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return platform::LogWarning("No view for fall bounce");
    if (!factory) return;
    At(delay, [view, motion = engine::CreateTween(*factory, *view, Down)] {
        if (view) motion.Play();
    });
}

void BonusShows::AnimateBonusSpawn(M3Element& element, double delay) {
    PlaySpawn(element, delay, TweenFactories().BonusSpawn);
}

void BonusShows::AnimatePreboosterSpawn(M3Element& element, double delay) {
    PlaySpawn(element, delay, TweenFactories().PreboosterSpawn);
}

Spawned<M3Effect> BonusShows::CreateSpark(std::string_view name, const M3Element& element) {
    const Vector2 place = GenerateM3Position(element.GetPosition());
    const Spawned<M3Effect> effect = CreateEffect(name, place);
    return effect ? effect : CreateEffect("Bomb Match Spawn Effect", place);
}

void BonusShows::ShowBonusSpawnEffect(M3Element& element, double delay) {
    At(delay, [this, &element] {
        const Spawned<M3Effect> spark = CreateSpark("Bonus Create", element);
        const M3ElementView* view = GetElementView(element);
        if (!spark || !view) return;
        Object& object = *spark.GetObject();
        object.SetParent(&view->GetObject());
        object.SetPosition({});
        spark->SetSortOrder(SortOrderAt(element.GetPosition()) - 1);
        spark->Show();
    });
}

void BonusShows::ShowPreboosterSpawnEffect(M3Element& element) {
    const Spawned<M3Effect> spark = CreateSpark("Prebooster Spawn Effect", element);
    if (!spark) return;
    spark->SetActive(false);
    At(0, [spark] {
        if (!spark) return;
        spark->SetActive(true);
        spark->Show();
    });
}

void BonusShows::PlayShowBonusAnim(M3Element& element, std::function<void()> onFinish) {
    constexpr double Longest = 0.35;  // for views that have no such animation, or go off before its end
    const auto held = std::make_shared<std::function<void()>>(std::move(onFinish));
    const auto finish = [held] {
        if (const auto once = std::exchange(*held, nullptr)) once();
    };
    M3ElementView* view = GetElementView(element);
    if (view && view->GetElemView()) view->GetElemView()->PlayShowBonusAnim(finish);
    platform::After(Longest, finish);
}

void BonusShows::AnimateBombCollapse(double delay, M3Element& bomb) {
    At(delay, [view = m_elementViews.Held(bomb)] {
        if (auto* shown = view ? dynamic_cast<M3BaseEvoBombView*>(view->GetElemView()) : nullptr)
            shown->AnimateCollapse();
    });
}

platform::Tween BonusShows::CreateElementMerge(M3Element& element, Position target, double duration) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return {};
    Sequence merge;
    if (target != element.GetPosition()) {
        merge.Insert(
            0, platform::MoveTo(*view.GetObject(), GenerateM3Position(target)).Over(duration).With(settings.MergeEase));
        merge.Insert(0, [this, view, duration] {
            notes.Take(*rooms);
            if (!view || !view->GetElemView()) return;
            view->GetElemView()->AnimateFade(settings.MergeFadeAmount, duration, settings.MergeFadeEase);
            view->GetElemView()->TryChangeLayerTo(settings.MergeLayer);
        });
    }
    merge.Insert(duration, [this, &element] { TryRemoveM3ElementViewForElem(element); });
    return merge;
}

// Two bonuses swing past each other in ever smaller steps, until the second stands where the first one was.
platform::Tween BonusShows::CreateBonusMergeSequence(M3Element& positionTarget, M3Element& visualTarget,
                                                     const engine::ElementList& bonuses, double) {
    if (!GetElementView(visualTarget) || bonuses.size() < 2) return {};
    M3Element& first = *bonuses[0];
    M3Element& second = *bonuses[1];
    const Spawned<M3ElementView> views[] = {m_elementViews.Held(first), m_elementViews.Held(second)};
    if (!views[0] || !views[1]) return {};
    Spawned<> swirl = Match3Pool().Spawn("Tap2 Merge Create", containers.effects);
    if (swirl) swirl->SetWorldPosition(GetVisualPosition(positionTarget));

    Object* objects[] = {views[0].GetObject(), views[1].GetObject()};
    const Vector2 way = (objects[1]->Position() - objects[0]->Position()) / 128;
    Sequence fusion;
    fusion.Insert(0, [this] { rooms->PlaySound("Bonuses fuse"); });
    const double drawnTogether = Swings[0].time / 4;
    for (Object* object : objects) fusion.Insert(drawnTogether, platform::ScaleTo(*object, 0.7).Over(drawnTogether));
    double at = 0;
    for (std::size_t i = 0; i < Swings.size(); ++i) {
        const Swing& swing = Swings[i];
        const bool isOdd = i % 2 == 0;
        const double step = static_cast<double>(i + 1);
        const double offsets[] = {swing.first, swing.second};
        for (const std::size_t which : {0U, 1U}) {
            fusion.Insert(at, platform::MoveBy(*objects[which], way * offsets[which]).Over(swing.time / 2));
            const bool grows = isOdd == (which == 0);
            fusion.Insert(at,
                          platform::ScaleTo(*objects[which], 0.7 + step * (grows ? 0.06 : 0.02)).Over(swing.time / 4));
        }
        fusion.Insert(at, [first = views[0], second = views[1], isOdd] {
            if (first) first->SetSortOrder(isOdd ? 1050 : 1000);
            if (second) second->SetSortOrder(isOdd ? 1000 : 1050);
        });
        at += swing.time / 2;
    }
    const bool withLightning = first.kind == M3ElementKind::Lightning || second.kind == M3ElementKind::Lightning;
    fusion.Insert(at, [this, &first, &second, seen = views[1], swirl, withLightning] {
        rooms->PlaySound("Bonus + bonus combined");
        rooms->Vibrate();
        const Vector2 place = seen ? seen->PushTrans().WorldPosition() : Board().WorldPosition(first.GetPosition());
        CreateDestroyAnimationForElement(withLightning ? M3ElementKind::EvoBomb4 : M3ElementKind::Trash, M3Color::None,
                                         1, place, 999);
        for (M3Element* element : {&first, &second}) TryRemoveM3ElementViewForElem(*element);
        if (swirl) Remove(*swirl);
    });
    return fusion.With(Ease::InOutCubic);
}

// The word waits on a clock of its own, beside the timeline.
void BonusShows::CreateAwesomeWordEffect(double delay, Position at, engine::AwesomeWordType) {
    rooms->reports.SetAwesomeWordActive(true);
    wordRoutine = platform::StartTask(ShowAwesomeWord(delay, GenerateM3Position(at)));
}

platform::Routine BonusShows::ShowAwesomeWord(double delay, Vector2 place) {
    co_await platform::Seconds(delay);
    const Spawned<M3Effect> effect = CreateEffect("AwesomeWordEffect", place);
    if (auto* word = dynamic_cast<M3BaseAwesomeWord*>(effect.Get()))
        word->Config(rooms->reports);
    else
        rooms->reports.SetAwesomeWordActive(false);
}

bool BonusShows::TryAnimateSpringView(engine::M3SpringElement& spring, double turnDelay) {
    constexpr double JustAfter = 0.0001;
    const Spawned<M3ElementView> view = m_elementViews.Held(spring);
    if (!view) return false;
    At(turnDelay + JustAfter, [view, isHor = spring.isHor] {
        if (view) TurnSpring(*view, isHor, true);
    });
    return true;
}

void BonusShows::SetSpringViewDirection(double delay, engine::M3SpringElement& spring) {
    At(delay, [view = m_elementViews.Held(spring), isHor = spring.isHor] {
        if (view) TurnSpring(*view, isHor, false);
    });
}

Spawned<M3Effect> BonusShows::CreateRay(double delay, Position start, M3Direction direction, double offset) {
    const Vector2 raised{0, offset};
    const Position step = engine::ToPosition(direction);
    const Position end{start.Row + step.Row * settings.LineEffectCellsCount,
                       start.Column + step.Column * settings.LineEffectCellsCount};
    const Spawned<M3Effect> effect =
        CreateEffect("Ray Effect", GenerateM3Position(start) + raised + engine::ToVector3(direction));
    auto* ray = dynamic_cast<M3BaseRayEffect*>(effect.Get());
    if (!ray) return {};
    ray->SetDirection(direction);
    ray->SetSortOrder(NextFlyerOrder());

    Object& object = *effect.GetObject();
    Sequence flight;
    const double flown = flight.Insert(0, platform::MoveTo(object, GenerateM3Position(end) + raised)
                                              .Over(timings.rayCellFlyDuration * settings.LineEffectCellsCount)
                                              .OnStep([this, effect] {  // nobody sees it beyond the board
                                                  if (effect && !IsInCullingBounds(effect.GetObject()->WorldPosition()))
                                                      effect->AnimationFinished();
                                              }));
    flight.Insert(flown, [effect, ray] {
        if (effect) ray->SetEmittersActive(false);
    });
    flight.Insert(flown + settings.LineEffectStopDuration, [effect] {
        if (effect) effect->AnimationFinished();
    });
    ray->SetMove(flight);
    object.SetActive(false);
    ray->SetActive(false);
    At(delay, [effect, ray] {
        if (!effect) return;
        effect.GetObject()->SetActive(true);
        ray->SetActive(true);
        ray->SetEmittersActive(true);
        ray->PlayMove();
    });
    return effect;
}

engine::M3EffectRef BonusShows::CreateLineEffect(double delay, M3Element& spring, M3Direction direction) {
    return HandleOf(CreateRay(delay, spring.GetPosition(), direction, PresentLook().GetOffset(spring.kind)));
}

void BonusShows::ShowBoosterCrossEffect(M3Cell& cell, double delay, bool showCellEffect) {
    constexpr double RaysAfter = 0.1;
    constexpr double SecondBlast = 1.1;  // of the turn
    for (const M3Direction direction : {M3Direction::Up, M3Direction::Down, M3Direction::Left, M3Direction::Right})
        CreateRay(delay + RaysAfter, cell.GetPosition(), direction, 0);
    const Vector2 place = InSpaceOfEffects(GetVisualCellPosition(cell));
    CreateEffect("Booster_Cross", place);
    rooms->PlaySound("Booster cross charges");
    if (showCellEffect) {
        const Spawned<M3Effect> glow = CreateEffect("Cell Glow Effect", place);
        if (auto* shown = dynamic_cast<M3CellGlowEffect*>(glow.Get())) shown->SetShowDurationMult(delay + RaysAfter);
        ShowEffect(glow);
    }
    At(SecondBlast, [this, place] {
        CreateEffect("Cross_prebooster_effect", place);
        rooms->PlaySound("Bonus line boom");
    });
}

double BonusShows::ShowLightningEffect(M3Element& from, M3Element& to, double delay, bool isHorizontal,
                                       M3ElementKind extra) {
    const Spawned<M3BaseLightingLine> line = Match3Pool().Spawn<M3BaseLightingLine>("LightingLine", containers.effects);
    if (!line) return 0;
    std::erase_if(lightingLineEffects, [](const auto& held) { return !held; });
    lightingLineEffects.push_back(line);
    const M3Cell* cell = Board().GetCellAt(to.GetPosition());
    const Vector2 target = GetElementView(to) || !cell ? GetVisualPosition(to) : GetVisualCellPosition(*cell);
    const bool isCovered = to.blocker || Board().GetCellBlockerAt(to.GetPosition());
    constexpr double TremblesAfter = 0.8;
    constexpr double LongestTrembling =
        1.8;  // the blow comes when the ray is gone, two to two and a half seconds after it
    if (M3ElementView* view = GetElementView(to)) view->Tremble(delay + TremblesAfter, LongestTrembling);
    return line->Show(
        {.target = to,
         .from = GetVisualPosition(from),
         .to = target,
         .delay = delay,
         .isHorizontal = isHorizontal,
         .extra = isCovered ? M3ElementKind::None : extra,
         .leave = [this, &to](engine::LightingLineRef icon) { rooms->reports.AddLightingBonus(to, std::move(icon)); }});
}

double BonusShows::GetKiteFlyDuration(bool isHoney) const {
    return isHoney ? settings.HoneyPotKiteFlyDuration : settings.kiteFlyDuration;
}

// Up in a loop, to a side by chance, and down on its target; no two ways are the same.
std::vector<Vector2> BonusShows::KitePath(Vector2 from, Vector2 target) const {
    platform::Random& random = platform::Random::ForLooks();
    const double side = random.Coin() ? -1 : 1;
    const auto about = [&](double cells) {
        const double change =
            settings.KiteTrajectoryDeltaPercent > 0 ? random.Real(0, settings.KiteTrajectoryDeltaPercent) : 0;
        return cells * engine::CellPitch * (random.Coin() ? 1 - change : 1 + change);
    };
    std::vector<Vector2> path;
    Vector2 point = from;
    const auto leg = [&](double sideways, double up) {
        const double x = about(sideways) * side;
        point += Vector2{x, about(up)};
        path.push_back(point);
    };
    leg(0.7, 2);
    leg(1.5, 0.5);
    leg(1.2, -1.5);
    leg(-1.5, -1.7);
    const bool isBeyond = side > 0 ? target.x >= point.x : target.x < point.x;
    const bool isBelow = point.y > target.y;
    if (isBeyond) {
        leg(-2.5, 1.3);
        leg(0.7, 2.5);
        if (isBelow) leg(2, -0.7);
    } else if (isBelow) {
        leg(-2.5, 1.3);
        leg(1.2, 2);
        leg(2.5, -1.5);
        leg(-1, -2.5);
    }
    path.push_back(target);
    return path;
}

Spawned<M3Effect> BonusShows::CreateKiteEffect(M3ElementKind carried, Vector2 from) {
    Spawned<M3Effect> kite;
    if (carried == M3ElementKind::Spring) kite = CreateEffect("Kite with Line Bonus", from);
    if (carried == M3ElementKind::EvoBomb3) kite = CreateEffect("Kite with Bomb Bonus", from);
    if (kite) return kite;
    if (carried != M3ElementKind::None)
        platform::LogWarning("No Kite effect for combo: {}. Try fallback to default", NameOf(carried));
    return CreateEffect("Rocket", from);
}

void BonusShows::FlyKite(Spawned<M3Effect> kite, std::vector<Vector2> path, double landing) {
    constexpr double StaysFor = 2;  // its tail settles
    constexpr double Size = 1.4;
    Object& object = *kite.GetObject();
    kite->SetSortOrder(NextFlyerOrder());
    object.SetScale(Size);
    object.SetActive(false);
    kite->SetActive(false);
    Sequence flight;
    flight.Insert(0, [kite] {
        if (!kite) return;
        kite.GetObject()->SetActive(true);
        kite->SetActive(true);
    });
    flight.Insert(0, platform::Follow(object, std::move(path), platform::PathSpace::Local, true)
                         .Over(settings.kiteFlyDuration)
                         .With(settings.kiteFlyEase));
    rooms->Insert(landing - settings.kiteFlyDuration, flight);
    At(landing, [this, kite] {
        if (!kite) return;
        kite->SetActive(false);
        platform::After(StaysFor, [this, kite] {
            if (kite) RemoveEffect(*kite);
        });
    });
}

// Shadows fall on the board, and not on the sky around it.
Object& BonusShows::Ground() {
    if (!ground) {
        ground = Object::Make("Ground", containers.effects);
        ground->Add<stage::Mask>();
    }
    const engine::Board& board = Board();
    const Vector2 first = GenerateM3Position({board.StartRow(), board.StartCol()});
    const Vector2 last = GenerateM3Position({board.EndRow(), board.EndCol()});
    constexpr double Half = engine::CellPitch / 2;
    ground->Find<stage::Mask>()->SetBox({first.x - Half, last.y - Half, last.x + Half, first.y + Half});
    return *ground;
}

void BonusShows::ShowKiteEffect(double delay, Position target, Vector2 from, double yOffset, M3ElementKind carried) {
    const Vector2 landing = GenerateM3Position(target) + Vector2{0, yOffset};
    std::vector<Vector2> path = KitePath(from, landing);
    if (settings.KiteShadowIsOn)
        if (const Spawned<M3Effect> shadow = CreateEffect("RocketShadow", from)) {
            std::vector<Vector2> below = path;
            for (Vector2& point : below)
                if (&point != &below.back()) point += settings.KiteShadowOffset;  // they meet where it lands
            shadow.GetObject()->SetParent(&Ground());
            FlyKite(shadow, std::move(below), delay);
        }
    if (const Spawned<M3Effect> kite = CreateKiteEffect(carried, from)) {
        FlyKite(kite, std::move(path), delay);
        const auto sound = [this](double at, const char* clip) {
            At(at, [this, clip] { rooms->PlaySound(clip, {.randomPitch = true, .isHeard = false}); });
        };
        sound(delay - settings.kiteFlyDuration, "kite_appear");
        sound(delay - settings.kiteFlyDuration, "kite_fly");
        sound(delay, "kite_destroy");
    } else {
        platform::LogWarning("No Kite effect");
    }
    ShowKiteHit(delay, target, landing);
}

void BonusShows::ShowKiteHit(double delay, Position target, Vector2 landing) {
    const Spawned<M3Effect> burst = CreateEffect("Kite Hit", landing);
    if (burst) {
        burst->SetActive(false);
        burst->SetSortOrder(SortOrderAt(target));
        At(delay, [burst] {
            if (!burst) return;
            burst->SetActive(true);
            burst->Show();
        });
        return;
    }
    At(delay, [this, target, landing] {
        const Spawned<M3DestroyView> explosion = Match3Pool().Spawn<M3DestroyView>("Rocket Explosion");
        if (!explosion) return;
        explosion->SetSortOrder(SortOrderAt(target));
        Keep(explosion, containers.effects->ToWorld(landing));
    });
}

void BonusShows::AnimateKiteDamage(double delay, M3Element&, Position hit, double markerDelay) {
    const Spawned<M3Effect> mark = CreateEffect("Kite Target Effect", GenerateM3Position(hit));
    if (!mark) return;
    ShowEffect(mark, std::max(markerDelay, 0.0));
    At(delay, [this, mark] {
        if (mark) RemoveEffect(*mark);
    });
}

// Up and down while it crosses over: three motions that add up.
Sequence BonusShows::FlyInArc(Spawned<> flyer, double start, Vector2 from, Vector2 to, double height,
                              double duration) const {
    Sequence flight;
    flyer->SetPosition(from);
    flyer->SetScale(1);
    flyer->SetActive(false);
    flight.Insert(start, [flyer] {
        if (flyer) flyer->SetActive(true);
    });
    flight.Insert(start, platform::MoveBy(*flyer, {0, height}).Over(duration / 2).With(Ease::OutCirc));
    flight.Insert(start + duration / 2, platform::MoveBy(*flyer, {0, -height}).Over(duration / 2).With(Ease::InCubic));
    flight.Insert(start, platform::MoveBy(*flyer, to - from).Over(duration));
    return flight;
}

void BonusShows::ShowHoneyPotKiteEffect(double delay, Position target, Vector2 from) {
    constexpr double BlobDelay = 0.1;
    constexpr double FadeOutDuration = 0.015;
    constexpr double Height = 5;
    constexpr Vector2 Below{0, -0.32};
    const double duration = settings.HoneyPotKiteFlyDuration;
    for (const auto& [name, start] : {std::pair("Honey Pot Kite", 0.0), {"Honey Pot Kite Blob", BlobDelay}}) {
        const Spawned<> flyer = Match3Pool().Spawn(name, containers.effects);
        if (!flyer) continue;
        Sequence flight = FlyInArc(flyer, start, from, GenerateM3Position(target) + Below, Height, duration);
        if (const auto* thrown = flyer->Find<M3HoneyPotKiteEffect>()) {
            thrown->Reset();
            thrown->SetSortOrder(NextFlyerOrder());
            flight.Insert(start + duration - FadeOutDuration, [flyer, thrown] {
                if (flyer) thrown->FadeOut(FadeOutDuration);
            });
        }
        flight.Insert(start + duration, [flyer] {
            if (flyer) Remove(*flyer);
        });
        rooms->Insert(delay - duration, flight);
    }
}

double BonusShows::ShowKeysBunchKeySpawnEffect(double delay, Position target, Vector2 from, M3Element* keysBunch) {
    constexpr double FlyDuration = 0.5;
    constexpr double GoneAfter = 0.7;
    constexpr double StartsBefore = 1;
    constexpr double Height = 2;
    if (const Spawned<M3ElementView> bunch = keysBunch ? m_elementViews.Held(*keysBunch) : Spawned<M3ElementView>();
        bunch && bunch->GetElemView()) {
        const Spawned<M3Effect> spark = CreateEffect("Prebooster Spawn Effect", from);
        if (spark) {
            spark->SetActive(false);
            At(0, [spark] {
                if (!spark) return;
                spark->SetActive(true);
                spark->Show();
            });
        }
        Object& shaken = bunch->GetElemView()->ScaleContainer();
        rooms->Insert(delay - StartsBefore, platform::ScaleTo(shaken, 1.5).Over(0.2));
        rooms->Insert(delay - StartsBefore + 0.2, platform::ScaleTo(shaken, 1).Over(0.3));
    }
    if (const Spawned<> key = Match3Pool().Spawn("KeysBunchKiteEffect", containers.effects)) {
        if (const auto* thrown = key->Find<M3KeysBunchKiteEffect>()) thrown->SetAlpha(1);
        Sequence flight = FlyInArc(key, 0, from, GenerateM3Position(target), Height, FlyDuration);
        flight.Insert(GoneAfter, [key] {
            if (key) Remove(*key);
        });
        rooms->Insert(delay - StartsBefore, flight);
    }
    return FlyDuration;
}

void BonusShows::ActivateRocket(M3Element& rocket, M3Direction direction, std::function<void(Vector2)> onLeft,
                                const std::map<double, bool>& bushHits) {
    constexpr double Distance = 20;
    constexpr double Speed = 8;
    const Spawned<M3ElementView> view = m_elementViews.Held(rocket);
    auto* piece = view ? dynamic_cast<M3BaseRocketView*>(view->GetElemView()) : nullptr;
    if (!piece) {
        if (onLeft) onLeft({});
        return;
    }
    piece->PlaySFX(engine::ViewSound::Activate);
    view->SetSortOrder(SortOrderAt({Board().MaxRows(), Board().MaxColumns()}));  // over all that it sweeps away
    Sequence bushes = rooms->NewSequenceBeside();
    double last = 0;
    for (const auto& [time, isOn] : bushHits) {
        bushes.Insert(time, [view, piece, isOn = isOn] {
            if (view) piece->SetBushesFlying(isOn);
        });
        last = time;
    }
    bushes.Insert(last + 0.1, [view, piece] {
        if (view) piece->SetBushesFlying(false);
    });
    bushes.Play();

    const Vector2 screen = rooms->camera.ScreenSize();
    const Vector2 least = rooms->camera.ScreenToWorld({});
    const Vector2 most = rooms->camera.ScreenToWorld(screen);
    const auto tell = std::make_shared<std::function<void(Vector2)>>(std::move(onLeft));
    const auto tellOnce = [tell](Vector2 place) {
        if (const auto listener = std::exchange(*tell, nullptr)) listener(place);
    };
    Object& object = *view.GetObject();
    Sequence flight = rooms->NewSequenceBeside();
    flight.Insert(0, platform::MoveBy(object, engine::ToVector3(direction) * Distance)
                         .Over(Distance / Speed)
                         .With(Ease::Linear)
                         .OnStep([view, tellOnce, least, most] {
                             const Vector2 at = view ? view.GetObject()->WorldPosition() : Vector2();
                             if (at.x > most.x || at.x < least.x || at.y > most.y || at.y < least.y) tellOnce(at);
                         }));
    flight.OnComplete([this, &rocket, view, tellOnce] {
        tellOnce(view ? view.GetObject()->WorldPosition() : Vector2());
        TryRemoveM3ElementViewForElem(rocket);
    });
    flight.Play();
}

void BonusShows::MoveIntoVacuum(M3Element& element, double delay, double duration) {
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return;
    Sequence drawn = rooms->NewSequenceBeside();
    drawn.Insert(
        delay,
        platform::MoveToInWorld(*view.GetObject(), rooms->container.WorldPosition()).Over(duration).With(Ease::InQuad));
    drawn.Insert(delay, platform::ScaleTo(*view.GetObject(), 0.2).Over(duration).With(Ease::InQuad));
    drawn.Play();
}

double BonusShows::CreateFirefly(const engine::Firefly& firefly, Vector2 from) {
    const Spawned<M3BaseFirefly> view = Match3Pool().Spawn<M3BaseFirefly>("Firefly", containers.firefly);
    if (view) {
        view.GetObject()->SetWorldPosition(from);
        fireflyViews[firefly.number] = view;
        At(firefly.delay, [this, view] {
            if (!view) return;
            view->Show(settings.fireflyScaleDuration);
            view->StartRandomFloat();
        });
    }
    return firefly.delay + settings.fireflyScaleDuration;
}

engine::FireflyFlight BonusShows::MoveFirefly(const engine::Firefly& firefly, Position target, double minDelay) {
    constexpr double GoneAfter = 1;
    const auto found = fireflyViews.find(firefly.number);
    if (found == fireflyViews.end() || !found->second) return {};
    const Spawned<M3BaseFirefly> view = found->second;
    fireflyViews.erase(found);
    const double start = std::max(firefly.delay, minDelay);
    const double duration = settings.fireflyMoveDuration;
    At(start, [view] {
        if (view) view->ShowParticles();
    });
    const M3Element* standing = Board().GetElementAt(target);
    const Vector2 landing = standing && GetElementView(*standing)
                                ? GetElementView(*standing)->GetObject().WorldPosition()
                                : Board().WorldPosition(target);
    const double landed = rooms->Insert(start, platform::JumpInWorld(*view.GetObject(), landing, 1).Over(duration));
    At(landed, [view] {
        if (view) view->Hide();
    });
    At(landed + GoneAfter, [view] {
        if (view) Remove(*view.GetObject());
    });
    return {.arrival = landed - duration / 1.5, .spark = landed};
}

}  // namespace board_view
