#pragma once

#include "board_view/effects/flyers.h"
#include "board_view/pieces/sprite_list.h"
#include "platform/ordered_map.h"
#include "platform/stage/particles.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// The head of a ray that sweeps a row or a column, with a trail of particles.
class M3NativeLineEffect : public M3BaseRayEffect {
public:
    void SetDirection(engine::M3Direction direction) override;
    void SetSortOrder(int order) override;
    void SetActive(bool active) override { body->SetVisible(active); }
    void SetEmittersActive(bool active) override;

protected:
    void Made() override;

private:
    SpriteList sprites;
    views::Part<stage::SpriteView> body{*this, "Body"};
    views::Part<stage::Particles> trail{*this, "Trail", views::Missing::IsAllowed};
};

// A kite on its way. Its picture has the nose to the right.
class M3NativeKiteEffect : public M3Effect {
public:
    void SetActive(bool active) override;
    void SetSortOrder(int order) override { sprites.SetOrder(order); }

protected:
    void Made() override;

private:
    SpriteList sprites;
    views::Part<stage::Particles> trail{*this, "Trail", views::Missing::IsAllowed};
};

// Marks the square where something will land.
class M3KiteTargetEffect : public M3Effect {
public:
    void Show() override;
    void ResetEffect() override;
    void OnSpawned() override;  // it never tells its end: who made it takes it away

    // From the template.
    std::string startColor = "#FFFFFF";
    double showDuration = 0.5;
    double effectorLoopDuration = 0.25;
    double effectorMaxAlpha = 0.7;
    double effectorMinAlpha = 0.3;

private:
    views::Part<stage::SpriteView> cellGlow{*this, "Glow"};
    platform::Sequence effectorSequence;
};

// Flies from a large match, or after the win from the counter of moves, to the square where a bonus will grow. It
// hovers until it flies off, as a streak of light.
class M3Firefly : public M3BaseFirefly {
public:
    void Show(double duration) override;
    void StartRandomFloat() override { isFloating = true; }
    void StopRandomFloat() override { isFloating = false; }
    void ChangeToTrail(double angle, double startLength) override;
    void Hide() override;
    void ShowParticles() override;
    void OnSpawned() override { Reset(); }
    void OnDespawned() override { Reset(); }

protected:
    void Update() override;

private:
    struct Axis {
        double target = 0;
        double nextChange = 0;
        double speed = 0;
        double smoothing = 2;

        double Next(double from, double seconds);
    };
    void Reset();
    void FollowItsWay();

    views::Part<platform::Object> body{*this, "Body"};
    views::Part<platform::Object> trailHolder{*this, "Trail", views::Missing::IsAllowed};
    views::Part<stage::Particles> smoke{*this, "Smoke", views::Missing::IsAllowed};
    platform::Tween scaleTween;
    Axis x;
    Axis y;
    platform::Vector2 lastPlace;  // in the last step, while it flies as a streak
    bool isFloating = false;
};

}  // namespace board_view
