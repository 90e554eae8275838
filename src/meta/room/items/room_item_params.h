#pragma once

#include "game/settings/vocabulary.h"
#include "meta/room/items/sprite_detector.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

using platform::Vector2;

// One object of the room: the look that its slot has now. Without a picture its place is empty.
class RoomItemParams : public views::View, public platform::PoolListener {
public:
    game::RoomObjectType type = game::RoomObjectType::None;

    views::Part<stage::SpriteView> itemSpriteRenderer{*this};
    views::Part<SpriteDetector> spriteDetector{*this};

    void Show(const stage::Sprite* look, Vector2 place);
    void HideSprite();  // it crumbles, and is whole again at the end

    void OnDespawned() override;
};

}  // namespace meta
