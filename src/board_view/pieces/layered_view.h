#pragma once

#include "board_view/clip_player/element_animator.h"
#include "board_view/pieces/sprite_list.h"
#include "board_view/pieces/tiled_views.h"
#include "platform/asked_names.h"

namespace board_view {

// What many views made of layered sprites share: orders, layers, darkening, and "idle" where there is such a state.
// Contract is the base that the board asks for.
template <typename Contract>
class LayeredView : public Contract {
public:
    void PreshowConfig() override {
        Contract::PreshowConfig();
        for (SpriteView* sprite : SpritesToOrder) sprite->SetColor({});
    }
    void SetSortOrder(int order) override {
        Contract::SetSortOrder(order);
        SpritesToOrder.SetOrder(order);
    }
    void ChangeLayerToBonusMergeTarget() override { TryChangeLayerTo(M3BaseView::BonusMergeTargetLayer); }
    void ChangeSortLayerToBoosterDamaged() override { TryChangeLayerTo(M3BaseView::BoosterDamagedSortingLayerName); }
    bool TryChangeLayerTo(std::string_view layer) override {
        for (SpriteView* sprite : SpritesToOrder) this->ChangeSpriteLayerTo(*sprite, layer);
        return true;
    }
    void AnimateDarklight(Color color, double duration) override {
        for (SpriteView* sprite : SpritesToOrder) this->AddTintTween(*sprite, duration, color);
    }
    void AnimateIdle(bool fromStart) override {
        Contract::AnimateIdle(fromStart);
        if (HasIdle()) animator->Play("idle"_movement);
    }
    // A new bonus fades in. Then onFinish takes away the icon that the lightning's ray has brought.
    void PlayShowBonusAnim(std::function<void()> onFinish) override {
        constexpr double FadeIn = 0.3;
        for (SpriteView* sprite : SpritesToOrder) {
            sprite->SetColor({1, 1, 1, 0});
            this->AddTween(platform::Fade(*sprite, 1).Over(FadeIn));
        }
        this->Later(FadeIn, std::move(onFinish));
    }

protected:
    void Made() override {
        Contract::Made();
        SpritesToOrder.Collect(this->GetObject());
    }
    bool HasIdle() const { return animator && animator->HasState("idle"_movement); }

    SpriteList SpritesToOrder;
    views::Part<ElementAnimator> animator{*this, {}, views::Missing::IsAllowed};
};

}  // namespace board_view
