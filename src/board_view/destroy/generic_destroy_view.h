#pragma once

#include "board_view/clip_player/element_animator.h"
#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/effects/particle_list.h"
#include "board_view/pieces/sprite_list.h"

namespace board_view {

// Breaks up in the state "destroy" of its clip player, with what flies off in clouds of particles.
class M3GenericDestroyView : public M3DestroyView {
public:
    void SetSortOrder(int order) override;
    void SetTintColor(engine::M3Color color, stage::Color tint) override;
    void Play() override;
    void OnDespawned() override;

protected:
    void Made() override;
    void Update() override;

    SpriteList SpritesToOrder;
    ParticleList clouds;

private:
    views::Part<DestroyAnimator> animator{*this};
    std::vector<stage::Color> ownColors;  // of the layout
};

// A marble breaks up in its own colour. What the layout paints grey is a darker shade of it.
class M3NativeMarbleDestroyView : public M3GenericDestroyView {
public:
    std::string spriteColor = "#FFFFFF";  // from the template

    void SetSortOrder(int order) override;
};

class M3ChainDestroyView : public M3GenericDestroyView {
public:
    void Play() override;
};

}  // namespace board_view
