/*
 * Moves a breaking view by its impulse and counts down its animations, raising the finish event at
 * zero; despawning kills the tween and clears the impulse.
 */
#include "board_view/destroy/m3_destroy_view.h"

namespace board_view {

void M3DestroyView::Play() {
    if (impulse == platform::Vector2()) return;
    impulseTween = platform::MoveBy(GetObject(), impulse).Over(impulseDuration).With(platform::Ease::OutExpo).Play();
}

void M3DestroyView::AnimCompleted() {
    --animationsCount;
    CheckAnimationsFinished();
}

void M3DestroyView::CheckAnimationsFinished() {
    if (animationsCount <= 0) DestroyFinished();
}

void M3DestroyView::OnDespawned() {
    impulseTween.Kill();
    impulse = {};
}

}  // namespace board_view
