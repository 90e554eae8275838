/*
 * Drives the light, pictures and visibility of bonus pieces. The lightning remembers its colour
 * and applies it both when tinted and when enabled, so the two may come in either order.
 */
#include "board_view/pieces/bonus_views.h"

#include "board_view/config/m3_elements_config.h"

namespace board_view {

// Returned without being played. The setter holds a reference, so the sprite must outlive the
// tween.
platform::Tween Glint(SpriteView& sprite) {
    constexpr double Duration = 0.6;
    return platform::Change(0, 1, [&sprite](double place) { sprite.SetLight(place); })
        .Over(Duration)
        .With(platform::Ease::InOutSine)
        .SetTarget(sprite);
}

void M3NativeLightningView::SetTintColor(M3Color newColor, Color) {
    color = newColor;
    PlayIdle();
}

void M3NativeLightningView::Enabled() {
    ShinyView::Enabled();
    PlayIdle();
}

void M3NativeLightningView::PlayIdle() {
    // A colour without an entry leaves both pictures, the animal's included, as they were.
    if (const std::string* sprite = ColoredSprites.Find(color)) {
        coloredBG->SetSprite(*sprite);
        if (animal) animal->SetSprite(PresentLook().SpriteMap.MarbleMap.Get(color));
    }
    if (HasIdle()) animator->Replay("idle");
}

void M3KiteBonusView::SetSortOrder(int order) {
    M3BaseView::SetSortOrder(order);
    body->SetOrder(order);
}

void M3KiteBonusView::AnimateDestroy(double duration) {
    M3BaseView::AnimateDestroy(duration);
    body->GetObject().SetActive(false);
    WaitForStateDelay(ViewState::Destroy, duration);
}

void M3KiteBonusView::OnSpawned() {
    M3BaseView::OnSpawned();
    // Undoes AnimateDestroy(), which leaves the body off when the view goes back to the pool.
    body->GetObject().SetActive(true);
}

}  // namespace board_view
