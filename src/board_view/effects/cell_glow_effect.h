/*
 * Holds the settings and the running tween of a cell's glow, whose colour and hold time are chosen
 * before Show is called.
 */
#pragma once

#include "board_view/effects/m3_effect.h"
#include "platform/tween.h"

namespace board_view {

// A square that lights up and fades.
class M3CellGlowEffect : public M3Effect {
public:
    void Show() override;
    // Below 0 it falls back to 1, while 0 is kept and lets the fade start without a hold.
    void SetShowDurationMult(double multiplier) { showDurationMultiplier = multiplier < 0 ? 1 : multiplier; }
    void SetBonusEffect() { isBonuses = true; }
    void ResetEffect() override;

    // From the template.
    std::string startColor = "#FFFFFF";
    std::string startBonusColor = "#FFE36B";
    double fadeOutDuration = 0.5;
    double showDuration = 0.5;

private:
    views::Part<stage::SpriteView> cellGlow{*this, "Glow"};
    platform::Tween fadeOutTween;
    double showDurationMultiplier = 1;
    bool isBonuses = false;
};

}  // namespace board_view
