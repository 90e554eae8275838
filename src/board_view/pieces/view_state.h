#pragma once

namespace board_view {

// What a piece on the board is doing, as its view shows it.
enum class ViewState {
    None = 0,
    Show = 1,
    Idle = 2,
    IdleToSelect = 3,
    Selected = 4,
    SelectToIdle = 5,
    Fall = 6,
    FallEnd = 7,
    SlideRight = 8,
    SlideLeft = 9,
    Damage = 10,
    Destroy = 11,
};

}  // namespace board_view
