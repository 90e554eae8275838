#include "board_view/destroy/generic_destroy_view.h"

namespace board_view {

void M3GenericDestroyView::SetTintColor(engine::M3Color, stage::Color tint) {
    for (stage::SpriteView* sprite : SpritesToOrder) sprite->SetColor(tint);
}

void M3GenericDestroyView::Play() {
    animationsCount = 1;
    for (stage::SpriteView* sprite : SpritesToOrder) sprite->GetObject().SetActive(true);
    animator->PlayDestroy();
}

void M3GenericDestroyView::Update() {
    if (!animator->IsDestroyPlaying() || !animator->IsDestroyFinished()) return;
    animator->StopPlayingDestroy();
    AnimCompleted();
}

void M3GenericDestroyView::OnDespawned() {
    M3DestroyView::OnDespawned();
    SetTintColor(engine::M3Color::None, {});
}

}  // namespace board_view
