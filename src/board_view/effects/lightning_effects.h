#pragma once

#include "board_view/effects/m3_effect_view.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace board_view {

// Strikes a place in the world.
class M3LightningStrike : public M3EffectView {
public:
    double Duration() const override { return duration; }
    void SetDuration(double seconds) override { duration = seconds; }
    platform::Vector2 Target() const { return target; }
    virtual void SetTarget(platform::Vector2 world) { target = world; }

private:
    double duration = 0;
    platform::Vector2 target;
};

// A ray that reaches from its own place to its target.
class M3LightningRayEffect : public M3LightningStrike {
public:
    bool ScaleWhole = false;       // from the template: thicker, too, when it is longer
    double ReferenceDistance = 1;  // how long the ray is in the layout

    void SetTarget(platform::Vector2 world) override;
    void OnSpawned() override;
    void OnDespawned() override;

protected:
    void Made() override;

private:
    platform::Vector2 defaultScale{1, 1};
};

// Shown when a lightning fuses with another bonus: a ball in the lightning's colour.
class M3LightningComboEffect : public M3EffectView {
public:
    platform::OrderedMap<engine::M3Color, platform::PictureName> ColoredSprites;  // from the template

    void SetTintColor(engine::M3Color color, stage::Color tint) override;

private:
    views::Part<stage::SpriteView> ball{*this, "Ball"};
};

}  // namespace board_view
