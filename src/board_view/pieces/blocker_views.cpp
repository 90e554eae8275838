/*
 * Shows the lives of boxes, chains and vines by switching their bodies on and off, and passes
 * order, hits and tint on to the sprite or its animator. Apart from the chain's tint, the
 * overrides call their base version first and then handle the body.
 */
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
    // Skipped at zero, when the body is already hidden and needs no picture.
    if (lives > 0) body->SetSprite(PictureOf(lives, Sprites));
}

void M3Chain::AnimateDamageTo(int lives) {
    M3BaseView::AnimateDamageTo(lives);
    // The count is what remains: a hit from 2 to 1 sounds damaged, one from 1 to 0 broken.
    PlayViewSound(lives > 0 ? "Blocker chain damaged"_sound : "Blocker chain broken"_sound);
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
