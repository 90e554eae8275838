#pragma once

#include <string>

#include "board_view/clip_player/element_animator.h"
#include "board_view/effects/m3_effect.h"

namespace board_view {

// An effect that one state of a clip player shows. Its sprites are drawn upwards from the order that it is given, in
// the order in which they stand in the layout.
class M3EffectView : public M3Effect {
public:
    double Duration() const override { return animator->GetLength(AnimationName); }
    void SetDuration(double) override;  // a mistake: the clip has its length
    void SetActive(bool active) override;
    void Show() override;
    void SetSortOrder(int order) override;
    void SetTintColor(engine::M3Color color, stage::Color tint) override;
    void ResetEffect() override;

    std::string AnimationName = "show";  // of the template

protected:
    void Made() override;
    void Update() override;

private:
    platform::Routine Play();
    platform::Routine End();

    views::Part<> body{*this, "Body", views::Missing::IsAllowed};
    views::Part<ElementAnimator> animator{*this, {}, views::Missing::IsAllowed};
    std::vector<stage::SpriteView*> RenderersToOrder;
};

}  // namespace board_view
