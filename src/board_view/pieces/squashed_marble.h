#pragma once

#include "board_view/pieces/m3_base_view.h"

namespace board_view {

// What marbles of both looks share: a shadow, the sleepy sign, and how they are squashed when they are picked up and
// put down.
class SquashedMarble : public M3BaseView {
public:
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveEmotions() const override { return true; }
    std::string RandomEmotionName() const override { return "emotion_z"; }
    bool HaveSelectionScale() const override { return true; }
    bool HaveFallBounce() const override { return true; }
    bool HaveSlideRotation() const override { return true; }

    void AnimateSelectionScale() override;
    void AnimateNormalScale() override;

protected:
    void ComeToRest();  // back to its own size and place, whatever squashes it
};

}  // namespace board_view
