#include "board_view/pieces/lives_views.h"

#include "board_view/pieces/pulse.h"
#include "platform/stage/hex_color.h"

namespace board_view {

M3BaseView::Sounds M3LivesView::SoundsOfIt() const {
    return {.touch = "sfx_box_select"_sound, .damage = "sfx_box_activ"_sound};
}

void M3LivesView::UpdateLives(int lives) {
    if (lives > 0) body->SetSprite(PictureOf(lives, Sprites));
}

void M3TrashView::UpdateLives(int lives) {
    M3LivesView::UpdateLives(lives);
    body->GetObject().SetActive(lives > 0);
}

M3BaseView::Sounds M3KeysBunchView::SoundsOfIt() const {
    return {.touch = "sfx_key_select"_sound, .damage = "sfx_key_activ"_sound};
}

M3BaseView::Sounds M3RollWallpaperView::SoundsOfIt() const {
    return {.touch = "sfx_glue_select"_sound, .damage = "sfx_glue_activ"_sound};
}

M3BaseView::Sounds M3Shell1View::SoundsOfIt() const {
    return {.touch = "sfx_book_select"_sound, .damage = "sfx_book_activ"_sound};
}

M3BaseView::Sounds M3HoneyPotView::SoundsOfIt() const {
    return {.touch = "sfx_paint_select"_sound, .damage = "sfx_paint_activ"_sound};
}

M3BaseView::Sounds M3CakeView::SoundsOfIt() const { return {.touch = "sfx_cake"_sound, .damage = "sfx_cake"_sound}; }

void M3CakeView::PreshowConfig() {
    M3LivesView::PreshowConfig();
    livesShown = 0;
    body->GetObject().SetScale(1);
}

void M3CakeView::UpdateLives(int lives) {
    M3LivesView::UpdateLives(lives);
    if (lives >= std::exchange(livesShown, lives)) return;
    PlayPulse(body->GetObject(), *body);
    if (lives < 0 || static_cast<std::size_t>(lives) >= effectColors.size()) return;
    starsEffect->SetColor(stage::ColorFromHex(effectColors[static_cast<std::size_t>(lives)]).value_or(Color()));
    starsEffect->Play();
}

}  // namespace board_view
