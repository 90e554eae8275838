/*
 * Shows rays and kites with two trails each, and a mark of turning arrows for a target. The rays
 * and kites pass direction, order and activity on to their parts. The arrows run by themselves:
 * Show() starts a first turn, TurnOn() follows with endless turning, and Update() counts the time
 * until it stops them and tells the end.
 */
#include "board_view/effects/sheet_flyers.h"

#include "platform/clock.h"

namespace board_view {

using platform::Vector2;

// A diagonal way changes nothing.
void M3RayEffect::SetDirection(engine::M3Direction direction) {
    struct Look {
        engine::M3Direction direction;
        const char* clip;
        Vector2 trails;
        double angle;
        Vector2 scale;
    };
    // Up and down share turn and scale, as do right and left; the clip and the place of the trails
    // tell them apart.
    static constexpr Look Looks[]{
        {engine::M3Direction::Up, "spring_kite_top", {0, 0.3}, -90, {1.47, 0.51}},
        {engine::M3Direction::Right, "spring_kite_right", {0.3, 0}, 0, {1.83, 0.76}},
        {engine::M3Direction::Down, "spring_kite_bot", {0, -0.3}, -90, {1.47, 0.51}},
        {engine::M3Direction::Left, "spring_kite_left", {-0.3, 0}, 0, {1.83, 0.76}},
    };
    for (const Look& look : Looks) {
        if (look.direction != direction) continue;
        particleContainer->SetPosition(look.trails);
        body->GetObject().SetAngle(look.angle);
        body->GetObject().SetScale(look.scale);
        bodyAnim->Play(look.clip);
    }
}

void M3RayEffect::SetSortOrder(int order) {
    body->SetOrder(order);
    kitePS->SetOrder(order + 1);
    kitePSAdd->SetOrder(order);
}

void M3RayEffect::SetEmittersActive(bool active) {
    for (const auto* trail : {&kitePS, &kitePSAdd}) active ? (*trail)->Play() : (*trail)->Stop();
}

void M3KiteEffect::SetActive(bool active) {
    kiteBody->SetVisible(active);
    for (const auto* trail : {&kitePS, &kitePSAdd}) active ? (*trail)->Play() : (*trail)->Stop();
}

void M3KiteEffect::SetSortOrder(int order) {
    kiteBody->SetOrder(order);
    kitePS->SetOrder(order + 1);
    kitePSAdd->SetOrder(order);
}

void M3KiteArrowsTargetEffect::OnSpawned() {
    // A reset after the base call would mute AnimationFinished().
    ResetEffect();
    M3Effect::OnSpawned();
}

void M3KiteArrowsTargetEffect::Show() {
    // The count begins at StartDelay, so a value of 0.5 with an endDelay of 2 leaves 1.5 seconds
    // until the end.
    currentDelay = StartDelay;
    container->SetActive(true);
    container->SetAngle(0);
    platform::Sequence closing;
    closing.Insert(0, [this] { needToCheckEndDelay = true; });
    closing.Insert(0.2, platform::TurnBy(*container, 270).Over(0.45).With(platform::Ease::InOutQuad));
    // Comes at 0.65 seconds, after the wait of 0.2 and the turn of 0.45.
    closing.OnComplete([this] { TurnOn(); });
    arrowsSequence = closing.Play();
}

void M3KiteArrowsTargetEffect::TurnOn() {
    // A whole turn, so each round begins at the angle where the last one ended.
    arrowsSequence =
        platform::TurnBy(*container, -360).Over(2.5).With(platform::Ease::InOutQuad).Loop(platform::Endless).Play();
}

void M3KiteArrowsTargetEffect::Update() {
    if (!needToCheckEndDelay) return;
    currentDelay += platform::Clock::Delta();
    if (currentDelay < endDelay) return;
    // Cleared before the end is told, so later steps don't tell it again.
    needToCheckEndDelay = false;
    arrowsSequence.Kill();
    AnimationFinished();
}

void M3KiteArrowsTargetEffect::ResetEffect() {
    M3Effect::ResetEffect();
    needToCheckEndDelay = false;
    arrowsSequence.Kill();
    container->SetActive(false);
}

}  // namespace board_view
