#pragma once

#include "board_view/pieces/layered_view.h"
#include "platform/stage/clip_player.h"

namespace board_view {

// Pieces whose lives are states of a clip player.

// Shut at two lives, open at one.
class M3JewelryBoxView : public LayeredView<M3BaseView> {
public:
    Sounds SoundsOfIt() const override;
    void UpdateLives(int lives) override;

private:
    void PlayAnimation(bool isShutting);

    views::Part<stage::ClipPlayer> animator{*this};
    platform::Tween waiting;
};

// Hangs there in as many parts as it has lives, and swings the more the fewer are left.
class M3PinataView : public LayeredView<M3BaseView> {
public:
    Sounds SoundsOfIt() const override;
    void UpdateLives(int lives) override;
    void AnimatePseudoDamage() override;

protected:
    void Enabled() override;

private:
    views::Part<stage::ClipPlayer> animator{*this};
    views::Part<Object> renderers{*this, "Lives"};
    int mLives = 0;
};

}  // namespace board_view
