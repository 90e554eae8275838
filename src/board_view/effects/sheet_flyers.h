#pragma once

#include "board_view/effects/flyers.h"
#include "platform/stage/particles.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// The arrow head of a ray, with a clip for each direction and two trails.
class M3RayEffect : public M3BaseRayEffect {
public:
    void SetDirection(engine::M3Direction direction) override;
    void SetSortOrder(int order) override;
    void SetActive(bool active) override { body->SetVisible(active); }
    void SetEmittersActive(bool active) override;

private:
    views::Part<stage::SpriteView> body{*this, "Body"};
    views::Part<stage::SheetAnimator> bodyAnim{*this, "Body"};
    views::Part<platform::Object> particleContainer{*this, "Trails"};
    views::Part<stage::Particles> kitePS{*this, "Trail"};
    views::Part<stage::Particles> kitePSAdd{*this, "Light Trail"};
};

class M3KiteEffect : public M3Effect {
public:
    void SetActive(bool active) override;
    void SetSortOrder(int order) override;

private:
    views::Part<stage::SpriteView> kiteBody{*this, "Kite"};
    views::Part<stage::Particles> kitePS{*this, "Trail"};
    views::Part<stage::Particles> kitePSAdd{*this, "Light Trail"};
};

// Arrows that turn around a target until their time is over.
class M3KiteArrowsTargetEffect : public M3Effect {
public:
    double endDelay = -1;  // from the template; without one it ends in its first frame

    void Show() override;
    void ResetEffect() override;
    void OnSpawned() override;

protected:
    void Update() override;

private:
    void TurnOn();

    views::Part<platform::Object> container{*this, "Arrows"};
    platform::Tween arrowsSequence;
    double currentDelay = -1;
    bool needToCheckEndDelay = false;
};

}  // namespace board_view
