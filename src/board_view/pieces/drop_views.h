#pragma once

#include "board_view/pieces/layered_view.h"

namespace board_view {

// A thing to bring out of the board, a key above all. It jingles whenever it comes to rest.
class M3DropElementView : public LayeredView<M3BaseView> {
public:
    Sounds SoundsOfIt() const override;
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"_picture; }
    bool HaveFallBounce() const override { return true; }
    void AnimateIdle(bool fromStart) override;
};

}  // namespace board_view
