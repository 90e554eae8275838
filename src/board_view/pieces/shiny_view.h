#pragma once

#include "board_view/pieces/layered_view.h"

namespace board_view {

// A light that goes over a picture once.
platform::Tween Glint(SpriteView& sprite);

// A bonus glints now and then, and may glint when a hint points at it.
template <typename Contract>
class ShinyView : public LayeredView<Contract> {
public:
    bool HaveFallBounce() const override { return true; }
    bool HaveIdleAction() const override { return true; }
    std::pair<double, double> IdleDelays() const override { return {4, 20}; }
    void AnimateIdleAction() override {
        Contract::AnimateIdleAction();
        for (SpriteView* sprite : this->SpritesToOrder) this->AddTween(Glint(*sprite));
        this->AnimateIdle(false);
    }
};

}  // namespace board_view
