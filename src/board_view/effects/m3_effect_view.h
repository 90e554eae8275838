#pragma once

#include <string>

#include "board_view/clip_player/element_animator.h"
#include "board_view/effects/m3_effect.h"
#include "board_view/effects/particle_list.h"
#include "board_view/match3_pool.h"
#include "board_view/pieces/sprite_list.h"

namespace board_view {

// An effect that one state of a clip player shows, with clouds of particles that begin when it does. Its sprites are
// drawn upwards from the order that it is given, in the order in which they stand in the layout.
class M3EffectView : public M3Effect {
public:
    // From the template.
    std::string AnimationName = "show";
    bool playsWhenSpawned = false;  // for effects whose Show() nobody calls

    double Duration() const override { return animator->GetLength(AnimationName); }
    void SetDuration(double) override;  // throws, as the clip has its own length
    void SetActive(bool active) override;
    void Show() override;
    void SetSortOrder(int order) override;
    void SetTintColor(engine::M3Color color, stage::Color tint) override;
    void ResetEffect() override;
    void OnSpawned() override;

protected:
    void Made() override;
    void Update() override;
    virtual void OnEffectPlayed() {}

    views::Part<> body{*this, "Body", views::Missing::IsAllowed};
    views::Part<ElementAnimator> animator{*this, {}, views::Missing::IsAllowed};

private:
    views::Operation hide{*this, "HideToPool", [this] { Match3Pool().Despawn(GetObject()); }};
    void Play();
    static platform::Routine RunWithDelay(std::function<void()> action, double delay);

    SpriteList RenderersToOrder;
    std::vector<stage::Color> ownColors;  // of the layout
    ParticleList clouds;
};

}  // namespace board_view
