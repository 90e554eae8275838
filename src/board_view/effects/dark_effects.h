#pragma once

#include "board_view/effects/m3_effect.h"
#include "platform/tween.h"

namespace board_view {

// Darkens the board behind a piece that is struck, for the duration that was set.
class M3ScreenDarkEffect : public M3Effect {
public:
    double targetAlpha = 0.5;  // from the template

    void Show() override;
    void ResetEffect() override;

private:
    views::Part<stage::SpriteView> black{*this, "Black"};
    platform::Sequence showSeq;
};

// A darkness that stays until the effect is taken back.
class M3BackDarkEffect : public M3Effect {
public:
    void Show(double alpha);
    void ResetEffect() override;

private:
    using M3Effect::Show;

    views::Part<stage::SpriteView> black{*this, "Black"};
    platform::Tween showSeq;
};

}  // namespace board_view
