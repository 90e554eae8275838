#pragma once

#include "board_view/clip_player/element_animator.h"
#include "board_view/destroy/m3_destroy_view.h"
#include "board_view/pieces/sprite_list.h"

namespace board_view {

// Breaks up in the state "destroy" of its clip player.
class M3GenericDestroyView : public M3DestroyView {
public:
    void SetSortOrder(int order) override { SpritesToOrder.SetOrder(order); }
    void SetTintColor(engine::M3Color color, stage::Color tint) override;
    void Play() override;
    void OnDespawned() override;

protected:
    void Made() override { SpritesToOrder.Collect(GetObject()); }
    void Update() override;

private:
    SpriteList SpritesToOrder;
    views::Part<DestroyAnimator> animator{*this};
};

}  // namespace board_view
