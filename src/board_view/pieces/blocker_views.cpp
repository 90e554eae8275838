#include "board_view/pieces/blocker_views.h"

#include "board_view/view_sounds.h"
#include "platform/asked_names.h"

namespace board_view {

void M3NativeBoxView::UpdateLives(int lives) {
    M3LivesView::UpdateLives(lives);
    body->GetObject().SetActive(lives > 0);
}

void M3NativeBoxWithBolts::AnimatePseudoDamage() {
    LayeredView::AnimatePseudoDamage();
    animator->Play("BoxWithBolts_Damage"_movement);
}

void M3Chain::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3Chain::UpdateLives(int lives) {
    M3BaseView::UpdateLives(lives);
    body->GetObject().SetActive(lives > 0);
    if (const std::string* own = Sprites.Find(lives)) body->SetSprite(*own);
}

// What has come off breaks up, and the rest is seen when that is over.
void M3Chain::AnimateDamageTo(int lives) {
    constexpr double BreakingUp = 0.54;
    M3BaseView::AnimateDamageTo(lives);
    PlayViewSound(lives > 0 ? "Blocker chain damaged"_sound : "Blocker chain broken"_sound);
    if (lives <= 0) return;
    body->SetColor({1, 1, 1, 0});
    Later(BreakingUp, [this] { body->SetColor({}); });
}

void M3Chain::AnimateDarklight(Color color, double duration) { AddTintTween(*body, duration, color); }

void M3Vine::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3Vine::UpdateLives(int lives) {
    M3BaseView::UpdateLives(lives);
    body->GetObject().SetActive(lives > 0);
}

}  // namespace board_view
