#pragma once

#include "game/settings/vocabulary.h"
#include "meta/room/items/sprite_detector.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace meta {

using platform::Vector2;

// One object of the room: the look that its slot has now. A picture of none is an empty place.
class RoomItemParams : public views::View, public platform::PoolListener {
public:
    game::RoomObjectType type = game::RoomObjectType::None;

    views::Part<stage::SpriteView> itemSpriteRenderer{*this};
    views::Part<SpriteDetector> spriteDetector{*this};

    void Show(const stage::Sprite* look, Vector2 place);
    void HideSprite();  // it crumbles away

    void OnDespawned() override;
};

}  // namespace meta
