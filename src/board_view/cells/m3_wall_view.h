#pragma once

#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "views/view.h"

namespace board_view {

// A wall on an edge between two squares. One that can be torn down shows its lives.
class M3WallView : public views::View, public platform::PoolListener {
public:
    void UpdateWallDynamic(bool isHorizontal, bool isDestroyable, int lives);

private:
    views::Part<stage::SpriteView> wallSprite{*this, "Wall"};
};

}  // namespace board_view
