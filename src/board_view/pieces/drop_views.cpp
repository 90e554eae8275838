/*
 * Gives drop elements their sounds and, after the layered idle has started, plays the activation
 * sound if there is an idle.
 */
#include "board_view/pieces/drop_views.h"

#include "board_view/view_sounds.h"

namespace board_view {

M3BaseView::Sounds M3DropElementView::SoundsOfIt() const {
    return {.touch = "sfx_key_select"_sound, .activate = "sfx_key_activ"_sound};
}

void M3DropElementView::AnimateIdle(bool fromStart) {
    LayeredView::AnimateIdle(fromStart);
    if (HasIdle()) PlayViewSound("sfx_key_activ"_sound);
}

}  // namespace board_view
