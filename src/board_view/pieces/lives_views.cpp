/*
 * Matches the pictures to the lives that remain, hides trash that has none left, and answers a
 * cake's loss with a pulse and stars.
 */
#include "board_view/pieces/lives_views.h"

#include "board_view/pieces/pulse.h"
#include "platform/stage/hex_color.h"

namespace board_view {

void M3LivesView::UpdateLives(int lives) {
    if (lives > 0) body->SetSprite(PictureOf(lives, Sprites));
}

void M3TrashView::UpdateLives(int lives) {
    M3LivesView::UpdateLives(lives);
    body->GetObject().SetActive(lives > 0);
}

void M3CakeView::PreshowConfig() {
    M3LivesView::PreshowConfig();
    livesShown = 0;
    body->GetObject().SetScale(1);
}

void M3CakeView::UpdateLives(int lives) {
    M3LivesView::UpdateLives(lives);
    // The new count is stored even on return: a fresh cake goes 0 to 3 quietly, then 3 to 2 plays.
    if (lives >= std::exchange(livesShown, lives)) return;
    PlayPulse(body->GetObject(), *body);
    if (lives < 0 || static_cast<std::size_t>(lives) >= effectColors.size()) return;
    starsEffect->SetColor(stage::ColorFromHex(effectColors[static_cast<std::size_t>(lives)]).value_or(Color()));
    starsEffect->Play();
}

}  // namespace board_view
