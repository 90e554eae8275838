/*
 * Stretches and turns a ray so that it reaches from its own place to a target, and picks the combo
 * ball's sprite by colour.
 */
#include "board_view/effects/lightning_effects.h"

#include "board_view/angle_of.h"

namespace board_view {

void M3LightningRayEffect::Made() {
    M3LightningStrike::Made();
    // Kept once, so that each SetTarget stretches the layout's scale and not the last result.
    defaultScale = body->Scale();
}

void M3LightningRayEffect::SetTarget(platform::Vector2 world) {
    M3LightningStrike::SetTarget(world);
    const platform::Vector2 way = world - GetObject().WorldPosition();
    // A target 6 away with a ReferenceDistance of 3 doubles the length, and with ScaleWhole the
    // thickness too.
    const double stretch = way.Length() / ReferenceDistance;
    body->SetAngle(AngleOf(way));
    body->SetScale({defaultScale.x * stretch, defaultScale.y * (ScaleWhole ? stretch : 1)});
}

void M3LightningRayEffect::OnSpawned() {
    M3LightningStrike::OnSpawned();
    if (animator) animator->Sample(AnimationName, 0);
}

void M3LightningRayEffect::OnDespawned() {
    M3LightningStrike::OnDespawned();
    if (animator) animator->Stop();
}

void M3LightningComboEffect::SetTintColor(engine::M3Color color, stage::Color) {
    if (const std::string* coloured = ColoredSprites.Find(color)) ball->SetSprite(*coloured);
}

}  // namespace board_view
