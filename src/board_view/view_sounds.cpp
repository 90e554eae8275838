/*
 * Keeps the one sound function that views share, empty until it is set.
 */
#include "board_view/view_sounds.h"

namespace board_view {

std::function<void(std::string_view, double)>& ViewSounds() {
    static std::function<void(std::string_view, double)> play;
    return play;
}

}  // namespace board_view
