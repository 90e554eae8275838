/*
 * Lights a sprite in a normal or bonus colour, holds it, then fades it out and reports
 * AnimationFinished.
 */
#include "board_view/effects/cell_glow_effect.h"

#include "platform/stage/hex_color.h"

namespace board_view {

void M3CellGlowEffect::Show() {
    fadeOutTween.Kill();
    cellGlow->GetObject().SetActive(true);
    cellGlow->SetColor(stage::ColorFromHex(isBonuses ? startBonusColor : startColor).value_or(stage::Color()));
    fadeOutTween = platform::Fade(*cellGlow, 0)
                       .Over(fadeOutDuration)
                       .StartAfter(showDuration * showDurationMultiplier)
                       .OnComplete([this] { AnimationFinished(); })
                       .Play();
}

void M3CellGlowEffect::ResetEffect() {
    M3Effect::ResetEffect();
    fadeOutTween.Kill();
    // The bonus colour lasts for one use, so SetBonusEffect must come after a reset and before
    // Show.
    isBonuses = false;
    if (cellGlow) cellGlow->GetObject().SetActive(false);
}

}  // namespace board_view
