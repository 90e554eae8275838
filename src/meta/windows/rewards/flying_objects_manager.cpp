/*
 * Sends a stream of pooled objects along curves from one place to another. SpawnFlyingObjects
 * creates them all at once, hidden, and puts their appearance, scaling, flight and landing on one
 * shared sequence, each object a tenth of a second after the one before. On landing, an object
 * reports to the caller, leaves a sparkle and goes back to the pool.
 */
#include "meta/windows/rewards/flying_objects_manager.h"

#include "game/records/reward_traits.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/stage/particles.h"
#include "platform/stage/sprite_view.h"

namespace meta {
namespace {

using platform::Ease;
using platform::NameOf;
using platform::Random;

// Around(1, 0.3) lies between 0.7 and 1.3.
double Around(double middle, double reach) { return middle + Random::ForLooks().Real(-reach, reach); }

void Sparkle(Object& parent, Vector2 place) {
    Object& effect = Object::Make("Arrival", &parent);
    effect.SetPosition(place);
    effect.Add<stage::Particles>("arrival"_particles).Play();
    // Held by a Ref, as the effect may already be gone when the second is over.
    platform::After(1, [ref = platform::Ref(effect)] {
        if (ref) ref->Destroy();
    });
}

}  // namespace

double FlyingObjectsManager::SpawnFlyingObjects(const Flight& flight, Object& parent) {
    const char* picture = game::TraitsOf(flight.type).picture;
    if (!picture) {
        platform::LogError("Can't find flying item model with type: {}", NameOf(flight.type));
        return 0;
    }
    // The flight is given in screen pixels, but the objects are placed within the parent.
    const Vector2 from = parent.ToLocal(flight.from), to = parent.ToLocal(flight.to);
    const Vector2 corner = parent.ToLocal({});  // of the screen, from which the bends are measured
    platform::Sequence stream;
    double at = 0;
    for (int i = 0; i < flight.count; ++i, at += Interval) {
        Vector2 start = from;
        double first = flight.startScale, last = flight.endScale, bendX = 1.5, bendY = 2;
        if (flight.randomize) {
            first = Around(first, 0.3);
            last = Around(last, 0.3);
            start = {Around(from.x, 50), Around(from.y, 50)};
            bendX = Random::ForLooks().Real(1.85, 2);
            bendY = Random::ForLooks().Real(1.7, 2.2);
        }
        // Everything drawn or scaled is set on each spawn, since a pooled object may come back
        // from an earlier flight.
        const auto flyer = UIManager::UIPool().Spawn("Flying Object"_template, &parent);
        flyer->Find<stage::SpriteView>()->SetSprite(
            flight.customSprite.empty() ? picture : std::string_view(flight.customSprite));
        flyer->Child("One Move")->SetActive(flight.type == game::RewardType::Turns);
        flyer->SetScale(first);
        flyer->SetPosition(start);
        flyer->SetActive(false);
        stream.Insert(at, [flyer] { flyer->SetActive(true); });
        const double half = flight.timeForOneItem / 2;
        // With both scales at 1 there is no scale tween, and the object keeps the size it was
        // given above.
        if (flight.startScale != 1 || flight.endScale != 1) {
            if (flight.middleScale == 0) {
                stream.Insert(at, platform::ScaleTo(*flyer, last).Over(2 * half).With(flight.moveEase));
            } else {
                stream.Insert(at, platform::ScaleTo(*flyer, flight.middleScale).Over(half).With(Ease::Linear));
                // The second half starts where the first ends: with 0.8 seconds for an item, both
                // take 0.4.
                stream.Insert(at + half, platform::ScaleTo(*flyer, last).Over(half).With(Ease::Linear));
            }
        }
        // A divisor of 2 gives the midpoint, a smaller one moves the bend away from the corner.
        // With the corner at 0, a start at x 100 and a target at 500, 1.5 gives 400 instead of
        // 300.
        const Vector2 middle{corner.x + (to.x + start.x - 2 * corner.x) / bendX,
                             corner.y + (from.y + to.y - 2 * corner.y) / bendY};
        const double end = stream.Insert(at, platform::Follow(*flyer, {start, middle, to}).Over(2 * half));
        // The callback is copied, as the Flight may be gone by the time an object lands; the
        // parent is only referred to and must still exist then.
        stream.Insert(end, [flyer, &parent, arrived = flight.onItemFinished] {
            if (arrived) arrived();
            Sparkle(parent, flyer->Position());
            // Comes last, because the sparkle needs the position of the object.
            UIManager::UIPool().Despawn(*flyer);
        });
    }
    stream.SetTarget(parent);
    stream.OnComplete(flight.onAllFinished);
    stream.Play();
    // Three objects give 0.3, the time at which a fourth would start; the last ones are still
    // flying then.
    return at;
}

}  // namespace meta
