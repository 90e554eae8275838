/*
 * Tints, orders and plays a breaking piece through its sprites, its particle clouds and its
 * animator. Made gathers the parts and must come before the rest, and Update reports the end when
 * the animator is over, without waiting for the clouds.
 */
#include "board_view/destroy/generic_destroy_view.h"

#include "board_view/view_sounds.h"
#include "platform/asked_names.h"
#include "platform/stage/hex_color.h"

namespace board_view {

void M3GenericDestroyView::Made() {
    SpritesToOrder.Collect(GetObject());
    for (const stage::SpriteView* sprite : SpritesToOrder) ownColors.push_back(sprite->GetColor());
    clouds.Collect(GetObject());
}

void M3GenericDestroyView::SetSortOrder(int order) {
    SpritesToOrder.SetOrder(order);
    clouds.SetOrder(order + 1);
}

void M3GenericDestroyView::SetTintColor(engine::M3Color, stage::Color tint) {
    // Runs in step with SpritesToOrder, so that list must stay as Made found it. Starting from the
    // layout's shade keeps repeated tints from adding up: shade 0.5 under tint 0.8 gives 0.4.
    auto own = ownColors.begin();
    for (stage::SpriteView* sprite : SpritesToOrder) {
        const stage::Color& shade = *own++;
        sprite->SetColor({tint.r * shade.r, tint.g * shade.g, tint.b * shade.b, tint.a * shade.a});
    }
    clouds.SetColor(tint);
}

void M3GenericDestroyView::Play() {
    // The clip is the only animation counted, so one AnimCompleted ends the view.
    animationsCount = 1;
    for (stage::SpriteView* sprite : SpritesToOrder) sprite->GetObject().SetActive(true);
    clouds.Play();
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

void M3NativeMarbleDestroyView::SetSortOrder(int order) {
    M3GenericDestroyView::SetSortOrder(order);
    SetTintColor(engine::M3Color::None, stage::ColorFromHex(spriteColor).value_or(stage::Color()));
}

void M3ChainDestroyView::Play() {
    M3GenericDestroyView::Play();
    PlayViewSound("Blocker chain broken"_sound);
}

}  // namespace board_view
