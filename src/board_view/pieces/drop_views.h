#pragma once

#include "board_view/pieces/layered_view.h"
#include "platform/ordered_map.h"

namespace board_view {

// A thing to bring out of the board, a key above all.
class M3DropElementView : public LayeredView<M3BaseView> {
public:
    bool HaveShadow() const override { return true; }
    std::string ShadowSpriteName() const override { return "marble_shadow"; }
    Vector2 ShadowPosition() const override { return {0, -0.08}; }
    bool HaveFallBounce() const override { return true; }
    void PlaySFX(engine::ViewSound sound) override;
};

// A piece that shows its lives in its picture and does no more: trash, rolls of wallpaper, bunches of keys, cakes.
class M3LivesView : public LayeredView<M3BaseView> {
public:
    platform::OrderedMap<int, std::string> Sprites;  // of the template
    std::string touch;
    std::string damage;

    void UpdateLives(int lives) override;
    void PlaySFX(engine::ViewSound sound) override;

private:
    views::Part<SpriteView> body{*this, "Body"};
};

}  // namespace board_view
