#include "board_view/pieces/bonus_views.h"

namespace board_view {

void M3NativeSpringView::SetHor(bool isHor, bool animate) {
    constexpr double TurnDuration = 0.3;
    const double angle = isHor ? 0 : 90;
    if (!animate) return RotateContainer->SetAngle(angle);
    AddTween(platform::TurnTo(*RotateContainer, angle).Over(TurnDuration).With(platform::Ease::OutBack));
}

void M3NativeLightningView::SetTintColor(M3Color color, Color) {
    if (const std::string* sprite = ColoredSprites.Find(color)) coloredBG->SetSprite(*sprite);
    if (animator && animator->HasState("idle")) animator->Replay("idle");
}

void M3NativeEvoBombView::SetLvl(int lvl) {
    const std::string* sprites[] = {&SpriteLevel1, &SpriteLevel2, &SpriteLevel3};
    if (lvl >= 2 && lvl <= 4) body->SetSprite(*sprites[lvl - 2]);
}

}  // namespace board_view
