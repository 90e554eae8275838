#include "board_view/pieces/drop_views.h"

#include "board_view/view_sounds.h"

namespace board_view {

void M3DropElementView::PlaySFX(engine::ViewSound sound) {
    if (sound == engine::ViewSound::Touch) PlayViewSound("sfx_key_select");
    if (sound == engine::ViewSound::Activate) PlayViewSound("sfx_key_activ");
}

void M3LivesView::UpdateLives(int lives) {
    if (const std::string* sprite = Sprites.Find(lives)) body->SetSprite(*sprite);
}

void M3LivesView::PlaySFX(engine::ViewSound sound) {
    const std::string& clip = sound == engine::ViewSound::Touch ? touch : damage;
    if (sound != engine::ViewSound::Activate && !clip.empty()) PlayViewSound(clip);
}

}  // namespace board_view
