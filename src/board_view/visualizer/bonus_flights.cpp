/*
 * Shows what flies over the board: kites with their shadows, honey pots, keys, rockets, fireflies
 * and pieces drawn to the middle. Most flights are planned ahead as sequences that the board's
 * rooms play, and for kites, honey pots and keys the given delay counts towards the landing or
 * just after it, so the start is reckoned backwards. Callbacks hold a view by its handle and test
 * it first, since the board may be cleared before they run. Fireflies take two calls:
 * CreateFirefly stores the view by number, and MoveFirefly takes it out and sends it off.
 */
#include "board_view/visualizer/bonus_flights.h"

#include <algorithm>

#include "board_view/angle_of.h"
#include "board_view/effects/thrown_things.h"
#include "board_view/pieces/tiled_views.h"
#include "engine/ports/board_camera.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/stage/mask.h"

namespace board_view {

using engine::M3Direction;
using platform::Sequence;

BonusFlights::BonusFlights() {
    onCleared = BoardCleared.Subscribe([this] {
        // The ground isn't from the pool and survives the clearing, which looks only at the direct
        // children of a container. Its shadows are therefore hung directly below the effects. The
        // loop needs a copy, because SetParent changes the list of children.
        if (ground)
            for (Object* shadow : std::vector(ground->Children())) shadow->SetParent(containers.effects);
        fireflyViews.clear();
    });
}

double BonusFlights::GetKiteFlyDuration(bool isHoney) const {
    return isHoney ? settings.HoneyPotKiteFlyDuration : settings.kiteFlyDuration;
}

// Up in a loop, to a side by chance, and on to its target; no two ways are the same.
std::vector<Vector2> BonusFlights::KitePath(Vector2 from, Vector2 target) const {
    platform::Random& random = platform::Random::ForLooks();
    const double side = random.Coin() ? -1 : 1;
    // Turns cells into a distance that is off by a random share, up or down. With a delta of 0.1,
    // a leg of 2 cells comes out between 1.8 and 2.2 cells long.
    const auto about = [&](double cells) {
        const double change =
            settings.KiteTrajectoryDeltaPercent > 0 ? random.Real(0, settings.KiteTrajectoryDeltaPercent) : 0;
        return cells * engine::CellPitch * (random.Coin() ? 1 - change : 1 + change);
    };
    std::vector<Vector2> path;
    Vector2 point = from;
    // Each leg starts where the last one ended. Only the sideways part is mirrored by the side
    // that was drawn.
    const auto leg = [&](double sideways, double up) {
        const double x = about(sideways) * side;
        point += Vector2{x, about(up)};
        path.push_back(point);
    };
    leg(0.7, 2);
    leg(1.5, 0.5);
    leg(1.2, -1.5);
    leg(-1.5, -1.7);
    // Compares the target with the end of the first loop, seen from the side the kite turned to.
    // With side 1 and no random change the loop ends 1.9 cells right of the start and 0.7 below
    // it. A target 5 right and 3 below is then both beyond and below, so three more legs follow
    // and the path has 8 points.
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
    // The target is added exactly, without a random change, so that the kite lands where the hit
    // is shown.
    path.push_back(target);
    return path;
}

Spawned<M3Effect> BonusFlights::CreateKiteEffect(M3ElementKind carried, Vector2 from) {
    Spawned<M3Effect> kite;
    if (carried == M3ElementKind::Spring) kite = CreateEffect("Kite with Line Bonus"_template, from);
    if (carried == M3ElementKind::EvoBomb3) kite = CreateEffect("Kite with Bomb Bonus"_template, from);
    // Without a special kite for the carried piece, or when its effect can't be made, the plain
    // one flies.
    if (kite) return kite;
    if (carried != M3ElementKind::None)
        platform::LogWarning("No Kite effect for combo: {}. Try fallback to default", NameOf(carried));
    return CreateEffect("Rocket"_template, from);
}

// Flies a kite or a shadow so that it reaches the end of its path at the time landing. The effect
// must already be placed, and the path is in the coordinates of its parent.
void BonusFlights::FlyKite(Spawned<M3Effect> kite, std::vector<Vector2> path, double landing) {
    constexpr double StaysFor = 2;  // seconds, in which its trail fades
    constexpr double Size = 1.4;
    Object& object = *kite.GetObject();
    kite->SetSortOrder(NextFlyerOrder());
    object.SetScale(Size);
    // Hidden until the flight starts, as the effect is made well before that.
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
    // The start is reckoned back from the landing: with a flight of 1.5 seconds and a landing at
    // 4, it starts at 2.5.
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
Object& BonusFlights::Ground() {
    if (!ground) {
        ground = Object::Make("Ground", containers.effects);
        ground->Add<stage::Mask>();
    }
    // The mask is set anew on each call, so it fits the present board although the ground is made
    // only once.
    const engine::Board& board = Board();
    const Vector2 first = GenerateM3Position({board.StartRow(), board.StartCol()});
    const Vector2 last = GenerateM3Position({board.EndRow(), board.EndCol()});
    constexpr double Half = engine::CellPitch / 2;
    // Places are the middles of squares, so half a cell is added on each side to take in the outer
    // squares whole. Rows count downwards: the first row gives the upper edge and the last one the
    // lower.
    ground->Find<stage::Mask>()->SetBox({first.x - Half, last.y - Half, last.x + Half, first.y + Half});
    return *ground;
}

void BonusFlights::ShowKiteEffect(double delay, Position target, Vector2 from, double yOffset, M3ElementKind carried) {
    // In the space of the effects container, like from and the whole path.
    const Vector2 landing = GenerateM3Position(target) + Vector2{0, yOffset};
    std::vector<Vector2> path = KitePath(from, landing);
    if (settings.KiteShadowIsOn)
        if (const Spawned<M3Effect> shadow = CreateEffect("RocketShadow"_template, from)) {
            // A copy, because the kite itself still needs the path without the offset.
            std::vector<Vector2> below = path;
            for (Vector2& point : below)
                if (&point != &below.back()) point += settings.KiteShadowOffset;  // kite and shadow meet at the end
            // CreateEffect has hung the shadow below the effects; it moves under the mask before
            // its flight is planned.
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
    // The hit is shown even if no kite could be made, so the damage on the board is never without
    // a sign.
    ShowKiteHit(delay, target, landing);
}

void BonusFlights::ShowKiteHit(double delay, Position target, Vector2 landing) {
    const Spawned<M3Effect> burst = CreateEffect("Kite Hit"_template, landing);
    if (burst) {
        burst->SetSortOrder(SortOrderAt(target));
        return ShowEffect(burst, delay);
    }
    // The fallback is spawned only when the kite lands, because Keep plays a destroy view at once.
    // It also wants a place in the world, hence the conversion.
    At(delay, [this, target, landing] {
        const Spawned<M3DestroyView> explosion = Match3Pool().Spawn<M3DestroyView>("Rocket Explosion"_template);
        if (!explosion) return;
        explosion->SetSortOrder(SortOrderAt(target));
        Keep(explosion, containers.effects->ToWorld(landing));
    });
}

void BonusFlights::AnimateKiteDamage(double delay, M3Element&, Position hit, double markerDelay) {
    const Spawned<M3Effect> mark = CreateEffect("Kite Target Effect"_template, GenerateM3Position(hit));
    if (!mark) return;
    // A negative delay would make ShowEffect show the mark directly. Raised to 0, it goes through
    // the board's callbacks like the removal below.
    ShowEffect(mark, std::max(markerDelay, 0.0));
    At(delay, [this, mark] {
        if (mark) RemoveEffect(*mark);
    });
}

// Up and down while it crosses over: three motions that add up.
Sequence BonusFlights::FlyInArc(Spawned<> flyer, double start, Vector2 from, Vector2 to, double height,
                                double duration) const {
    Sequence flight;
    flyer->SetPosition(from);
    flyer->SetScale(1);
    flyer->SetActive(false);
    flight.Insert(start, [flyer] {
        if (flyer) flyer->SetActive(true);
    });
    // All three are relative moves, so they can overlap. The rise and the fall cancel out and the
    // crossing adds to - from, so the flyer ends exactly at to; halfway it is the full height
    // above the straight line.
    flight.Insert(start, platform::MoveBy(*flyer, {0, height}).Over(duration / 2).With(Ease::OutCirc));
    flight.Insert(start + duration / 2, platform::MoveBy(*flyer, {0, -height}).Over(duration / 2).With(Ease::InCubic));
    flight.Insert(start, platform::MoveBy(*flyer, to - from).Over(duration));
    return flight;
}

void BonusFlights::ShowHoneyPotKiteEffect(double delay, Position target, Vector2 from) {
    constexpr double BlobDelay = 0.1;
    constexpr double FadeOutDuration = 0.015;
    constexpr double Height = 5;
    constexpr Vector2 Below{0, -0.32};
    const double duration = settings.HoneyPotKiteFlyDuration;
    for (const auto& [name, start] :
         {std::pair("Honey Pot Kite"_template, 0.0), {"Honey Pot Kite Blob"_template, BlobDelay}}) {
        const Spawned<> flyer = Match3Pool().Spawn(name, containers.effects);
        if (!flyer) continue;
        // The start lies inside the sequence, which begins at delay - duration. The pot therefore
        // lands at delay, and the blob, 0.1 seconds behind it, at delay + 0.1.
        Sequence flight = FlyInArc(flyer, start, from, GenerateM3Position(target) + Below, Height, duration);
        if (const auto* thrown = flyer->Find<M3HoneyPotKiteEffect>()) {
            thrown->Reset();
            thrown->SetSortOrder(NextFlyerOrder());
            // The fade is timed to end just as the flyer arrives and is given back.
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

double BonusFlights::ShowKeysBunchKeySpawnEffect(double delay, Position target, Vector2 from, M3Element* keysBunch) {
    constexpr double FlyDuration = 0.5;
    constexpr double GoneAfter = 0.7;
    constexpr double StartsBefore = 1;
    constexpr double Height = 2;
    // Without a bunch, or without a view for it, only the key is shown.
    if (const Spawned<M3ElementView> bunch = keysBunch ? m_elementViews.Held(*keysBunch) : Spawned<M3ElementView>();
        bunch && bunch->GetElemView()) {
        ShowEffect(CreateEffect("Prebooster Spawn Effect"_template, from), 0);
        Object& shaken = bunch->GetElemView()->ScaleContainer();
        rooms->Insert(delay - StartsBefore, platform::ScaleTo(shaken, 1.5).Over(0.2));
        rooms->Insert(delay - StartsBefore + 0.2, platform::ScaleTo(shaken, 1).Over(0.3));
    }
    if (const Spawned<> key = Match3Pool().Spawn("KeysBunchKiteEffect"_template, containers.effects)) {
        if (const auto* thrown = key->Find<M3KeysBunchKiteEffect>()) thrown->SetAlpha(1);
        Sequence flight = FlyInArc(key, 0, from, GenerateM3Position(target), Height, FlyDuration);
        flight.Insert(GoneAfter, [key] {
            if (key) Remove(*key);
        });
        // With a delay of 2 the key sets out at 1, lands at 1.5 and goes back to the pool at 1.7.
        rooms->Insert(delay - StartsBefore, flight);
    }
    // The length of the flight, and not the time at which the key lands.
    return FlyDuration;
}

// Sends a rocket over the edge of the screen while it shakes the bushes on its way. The listener
// onLeft hears once where it left. The rocket is held by reference until the flight is complete,
// so the element has to live that long.
void BonusFlights::ActivateRocket(M3Element& rocket, M3Direction direction, std::function<void(Vector2)> onLeft,
                                  const std::map<double, bool>& bushHits) {
    constexpr double Speed = 8;
    const Spawned<M3ElementView> view = m_elementViews.Held(rocket);
    auto* piece = view ? dynamic_cast<M3BaseRocketView*>(view->GetElemView()) : nullptr;
    if (!piece) {
        // Whoever waits for the rocket to leave is answered even when there is nothing to fly.
        if (onLeft) onLeft({});
        return;
    }
    piece->PlaySFX(engine::ViewSound::Activate);
    view->SetSortOrder(SortOrderAt({Board().MaxRows(), Board().MaxColumns()}));  // over all that it sweeps away
    Sequence bushes = rooms->NewSequenceBeside();
    double last = 0;
    // The map is sorted by time, so last ends up as the time of the latest hit.
    for (const auto& [time, isOn] : bushHits) {
        bushes.Insert(time, [view, piece, isOn = isOn] {
            if (view) piece->SetBushesFlying(isOn);
        });
        last = time;
    }
    // Switched off at the end whatever the last entry said; without any hits this comes at 0.1
    // seconds.
    bushes.Insert(last + 0.1, [view, piece] {
        if (view) piece->SetBushesFlying(false);
    });
    bushes.Play();

    const Vector2 screen = rooms->camera.ScreenSize();
    const Vector2 least = rooms->camera.ScreenToWorld({});
    const Vector2 most = rooms->camera.ScreenToWorld(screen);
    // Shared, because the step and the completion callbacks each hold a copy of tellOnce and must
    // see the same listener.
    const auto tell = std::make_shared<std::function<void(Vector2)>>(std::move(onLeft));
    const auto tellOnce = [tell](Vector2 place) {
        // The listener is taken out before it is called, so a later call, or one from within the
        // listener, finds none.
        if (const auto listener = std::exchange(*tell, nullptr)) listener(place);
    };
    Object& object = *view.GetObject();
    // The screen's width is divided by the container's scale to give its own units, plus 1 to pass
    // the edge. A width of 30 at scale 1 gives 31 units, or 3.875 seconds at speed 8; the least is
    // 20 units and 2.5 seconds.
    const double distance = std::max(20.0, (most - least).x / rooms->container.ToWorld().x.Length() + 1);
    Sequence flight = rooms->NewSequenceBeside();
    flight.Insert(0, platform::MoveBy(object, engine::ToVector3(direction) * distance)
                         .Over(distance / Speed)
                         .With(Ease::Linear)
                         .OnStep([view, tellOnce, least, most] {
                             const Vector2 at = view ? view.GetObject()->WorldPosition() : Vector2();
                             if (at.x > most.x || at.x < least.x || at.y > most.y || at.y < least.y) tellOnce(at);
                         }));
    flight.OnComplete([this, &rocket, view, tellOnce] {
        // For a rocket that never crossed the edge: it reports its last place. This comes before
        // the view is removed, while it still has one.
        tellOnce(view ? view.GetObject()->WorldPosition() : Vector2());
        TryRemoveM3ElementViewForElem(rocket);
    });
    flight.Play();
}

void BonusFlights::MoveIntoVacuum(M3Element& element, double delay, double duration) {
    constexpr int InFrontOfAll = 32765;
    const Spawned<M3ElementView> view = m_elementViews.Held(element);
    if (!view) return;
    Sequence drawn = rooms->NewSequenceBeside();
    // The order is raised only when the pull begins, so that until then the piece lies among its
    // neighbours as usual.
    drawn.Insert(delay, [view] {
        if (view) view->SetSortOrder(InFrontOfAll);
    });
    // The move ends at the world position of the rooms' container, while the piece shrinks to half
    // its size in the same time.
    drawn.Insert(
        delay,
        platform::MoveToInWorld(*view.GetObject(), rooms->container.WorldPosition()).Over(duration).With(Ease::InSine));
    drawn.Insert(delay, platform::ScaleTo(*view.GetObject(), 0.5).Over(duration).With(Ease::InSine));
    drawn.Play();
}

double BonusFlights::CreateFirefly(const engine::Firefly& firefly, Vector2 from) {
    constexpr double LightsUpBefore = 0.07;  // seconds; pieces that merge have almost come together then
    const Spawned<M3BaseFirefly> view = Match3Pool().Spawn<M3BaseFirefly>("Firefly"_template, containers.firefly);
    if (view) {
        view.GetObject()->SetWorldPosition(from);
        // Kept under the firefly's number, by which MoveFirefly finds it again.
        fireflyViews[firefly.number] = view;
        // Never before 0: a delay of 0.5 starts the gathering at 0.43, one of 0.05 at 0.
        At(std::max(0.0, firefly.delay - LightsUpBefore),
           [this, from] { ShowEffect(CreateEffect("Gathering"_template, InSpaceOfEffects(from))); });
        At(firefly.delay, [this, view] {
            if (!view) return;
            view->Show(settings.fireflyScaleDuration);
            view->StartRandomFloat();
        });
    }
    // The time at which the firefly has its full size, returned even if no view could be spawned.
    return firefly.delay + settings.fireflyScaleDuration;
}

engine::FireflyFlight BonusFlights::MoveFirefly(const engine::Firefly& firefly, Position target, double minDelay) {
    constexpr double GoneAfter = 1;
    const auto found = fireflyViews.find(firefly.number);
    if (found == fireflyViews.end() || !found->second) return {};
    const Spawned<M3BaseFirefly> view = found->second;
    // Taken out of the map, so a firefly flies once; a second call for it returns an empty flight.
    fireflyViews.erase(found);
    // It can't set out before it has appeared, even if the caller allows an earlier time.
    const double start = std::max(firefly.delay, minDelay);
    const double duration = settings.fireflyMoveDuration;
    const M3Element* standing = Board().GetElementAt(target);
    // Aims at the view of the piece, which may be away from its square. The place is read now, and
    // the flight doesn't follow the piece afterwards.
    const Vector2 landing = standing && GetElementView(*standing)
                                ? GetElementView(*standing)->GetObject().WorldPosition()
                                : Board().WorldPosition(target);
    At(start, [view, landing] {
        if (!view) return;
        // The trail points along the straight line to the landing, measured from where the firefly
        // has floated to by then.
        view->ChangeToTrail(AngleOf(landing - view.GetObject()->WorldPosition()), 1);
        view->ShowParticles();
    });
    const double landed = rooms->Insert(start, platform::JumpInWorld(*view.GetObject(), landing, 1).Over(duration));
    At(landed, [view] {
        if (!view) return;
        view->Hide();
        Match3Pool().Despawn(*view.GetObject(), GoneAfter);  // the board goes on meanwhile
    });
    // The arrival lies two thirds of the flight before the landing: for a flight of 0.6 seconds
    // that lands at 2, it is 1.6. The spark comes at the landing itself.
    return {.arrival = landed - duration / 1.5, .spark = landed};
}

}  // namespace board_view
