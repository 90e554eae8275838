/*
 * Builds a wall's picture name from direction and lost lives: horizontal, destroyable, with 3
 * lives gives wall_hor_destr_1.
 */
#include "board_view/cells/m3_wall_view.h"

#include <string>

namespace board_view {

void M3WallView::UpdateWallDynamic(bool isHorizontal, bool isDestroyable, int lives) {
    constexpr int MostLives = 4;
    std::string sprite = isHorizontal ? "wall_hor" : "wall_vert";
    if (isDestroyable) sprite += "_destr_" + std::to_string(MostLives - lives);
    wallSprite->SetSprite(sprite);
}

}  // namespace board_view
