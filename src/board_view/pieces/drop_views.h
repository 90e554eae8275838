#pragma once

#include "board_view/pieces/layered_view.h"

namespace board_view {

// A souvenir or a clue. One with a clip "idle" jingles whenever it comes to rest.
class M3DropElementView : public LayeredView<M3BaseView> {
public:
    Sounds SoundsOfIt() const override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveFallBounce() const override { return true; }
    void AnimateIdle(bool fromStart) override;
};

}  // namespace board_view
