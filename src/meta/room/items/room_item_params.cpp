/*
 * Gives a room object its look and place, lets it dissolve, and clears it for the pool.
 */
#include "meta/room/items/room_item_params.h"

#include "platform/tween.h"

namespace meta {

void RoomItemParams::Show(const stage::Sprite* look, Vector2 place) {
    itemSpriteRenderer->SetSprite(look);
    GetObject().SetPosition(place);
}

void RoomItemParams::HideSprite() {
    platform::Change(0, 1, [this](double part) { itemSpriteRenderer->SetDissolved(part); })
        .Over(0.5)
        .SetTarget(*this)
        .OnComplete([this] { itemSpriteRenderer->SetDissolved(0); })
        .Play();
}

// The pool hands the same object out again, so anything left here would show on its next use.
void RoomItemParams::OnDespawned() {
    spriteDetector->StopHoldCor();
    itemSpriteRenderer->SetSprite(nullptr);
    itemSpriteRenderer->SetDissolved(0);
    itemSpriteRenderer->SetGrey(false);
    itemSpriteRenderer->SetLight(0);
}

}  // namespace meta
