/*
 * Moves and shows the head of a ray, a kite, a mark on a target square and a firefly. The first
 * three switch sprites, particles and tweens on and off. The firefly moves in two ways, both
 * driven by Update(): while isFloating is set, its body drifts around the root object; after
 * ChangeToTrail() a streak takes the body's place and turns along the root's path. Reset() runs
 * when it leaves the pool and when it returns, so no motion carries over.
 */
#include "board_view/effects/native_flyers.h"

#include <cmath>

#include "board_view/angle_of.h"
#include "board_view/view_sounds.h"
#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/random.h"
#include "platform/stage/hex_color.h"

namespace board_view {

void M3NativeLineEffect::Made() {
    M3BaseRayEffect::Made();
    sprites.Collect(GetObject());
}

// It is drawn flying to the right.
void M3NativeLineEffect::SetDirection(engine::M3Direction direction) {
    const platform::Vector2 way = engine::ToVector3(direction);
    if (way.x != 0 && way.y != 0) return;
    // A way along +x gives 0, +y gives 90, -x gives 180, and what is left gives -90.
    GetObject().SetAngle(way.x > 0 ? 0 : way.y > 0 ? 90 : way.x < 0 ? 180 : -90);
}

void M3NativeLineEffect::SetSortOrder(int order) {
    sprites.SetOrder(order);
    if (trail) trail->SetOrder(order + 2);  // its sparks fly over tail and head
}

void M3NativeLineEffect::SetEmittersActive(bool active) {
    if (!trail) return;
    if (active)
        trail->Play();
    else
        trail->Stop();
}

void M3NativeKiteEffect::Made() {
    M3Effect::Made();
    sprites.Collect(GetObject());
}

void M3NativeKiteEffect::SetActive(bool active) {
    for (stage::SpriteView* sprite : sprites) sprite->SetVisible(active);
    if (trail && active) trail->Play();
    if (trail && !active) trail->Stop();
    GetObject().SetScale(1);
}

// M3Effect::OnSpawned() isn't called, so the effect still counts as reset and AnimationFinished()
// would raise nothing.
void M3KiteTargetEffect::OnSpawned() { cellGlow->GetObject().SetActive(false); }

void M3KiteTargetEffect::Show() {
    cellGlow->GetObject().SetActive(true);
    stage::Color color = stage::ColorFromHex(startColor).value_or(stage::Color());
    // With the default values it fades in from nothing to 0.7 in 0.5 seconds, then swings between
    // 0.7 and 0.3.
    color.a = 0;
    cellGlow->SetColor(color);
    effectorSequence = {};
    effectorSequence.Append(platform::Fade(*cellGlow, effectorMaxAlpha).Over(showDuration));
    effectorSequence.Append(platform::Fade(*cellGlow, effectorMinAlpha)
                                .Over(effectorLoopDuration)
                                .Loop(platform::Endless, platform::LoopKind::ThereAndBack));
    effectorSequence.Play();
}

void M3KiteTargetEffect::ResetEffect() {
    effectorSequence.Kill();
    M3Effect::ResetEffect();
}

void M3Firefly::Reset() {
    isFloating = false;
    body->SetActive(false);  // until it shows itself
    if (trailHolder) trailHolder->SetActive(false);
    scaleTween.Kill();
    // nextChange goes back to 0, so the first floating step picks a target at once.
    x = {};
    y = {};
    if (smoke) smoke->Clear();
}

void M3Firefly::Show(double duration) {
    body->SetActive(true);
    body->SetPosition({});
    GetObject().SetScale(0);
    scaleTween = platform::ScaleTo(GetObject(), 1).Over(duration).Play();
    PlayViewSound("firefly"_sound);
}

void M3Firefly::Hide() {
    body->SetActive(false);
    if (trailHolder) trailHolder->SetActive(false);
    if (smoke) smoke->Stop();
}

void M3Firefly::ShowParticles() {
    if (smoke) smoke->Play();
}

void M3Firefly::ChangeToTrail(double angle, double startLength) {
    if (!trailHolder) return;
    StopRandomFloat();
    body->SetActive(false);
    trailHolder->SetActive(true);
    trailHolder->SetAngle(angle);
    trailHolder->SetScale({startLength, 1});
    // Without this the first step would measure from where an earlier flight ended and stretch the
    // streak.
    lastPlace = GetObject().WorldPosition();
}

// Its nose points to where it goes, and the faster it is the longer it gets.
void M3Firefly::FollowItsWay() {
    constexpr double LengthAtOneUnitAStep = 6, Shortest = 0.7, Longest = 1.6;
    const platform::Vector2 way = GetObject().WorldPosition() - lastPlace;
    lastPlace = GetObject().WorldPosition();
    if (way.Length() < 1e-3) return;
    trailHolder->SetAngle(AngleOf(way));
    // A step of 0.2 gives a length of 1.2; 0.05 would give 0.3 and is held at 0.7, and 0.5 is held
    // at 1.6.
    trailHolder->SetScale({std::clamp(way.Length() * LengthAtOneUnitAStep, Shortest, Longest), 1});
}

// Critically damped: it nears its target without swinging to and fro.
double M3Firefly::Axis::Next(double from, double seconds) {
    platform::Random& random = platform::Random::ForLooks();
    if (platform::Clock::Now() >= nextChange) {
        const double before = target;
        // Drawn again until it is at least 0.2 from the last target. The speed is kept, so the
        // path bends without a jolt.
        do target = random.Real(0.5, 1) * (random.Coin() ? 1 : -1);
        while (std::abs(target - before) < 0.2);
        smoothing = random.Real(2, 2.8);
        nextChange = platform::Clock::Now() + smoothing;
    }
    const double omega = 2 / smoothing;
    const double decay = std::exp(-omega * seconds);
    // This is the exact solution for the step, so a long step can't make the motion blow up. From
    // rest at 0 with target 1, smoothing 2 and a step of 1 second, omega is 1, decay 0.368 and
    // change -1, which gives 1 - 2 * 0.368 = 0.264.
    const double away = from - target;
    const double change = (speed + omega * away) * seconds;
    speed = (speed - omega * change) * decay;
    return target + (away + change) * decay;
}

void M3Firefly::Update() {
    if (trailHolder && trailHolder->IsActive()) FollowItsWay();
    if (!isFloating) return;
    const double seconds = platform::Clock::Delta();
    const platform::Vector2 place = body->Position();
    constexpr double Reach = 0.25;  // of a board unit
    // Axis counts in parts of Reach: a body at 0.125 goes in as 0.5, and the result is scaled
    // back.
    body->SetPosition({x.Next(place.x / Reach, seconds) * Reach, y.Next(place.y / Reach, seconds) * Reach});
}

}  // namespace board_view
