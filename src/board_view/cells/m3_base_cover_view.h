#pragma once

#include "board_view/cells/base_cell_view.h"

namespace board_view {

// What lies on a square and may join its neighbours to one surface: snow, honey, slime, and mist. In levels with snow
// or slime a bare square has such a view, too, which draws the inner corners of the surface around it.
class M3BaseCoverView : public M3BaseView {
public:
    virtual void SetCellPosition(engine::Position at) { CellPosition = at; }
    virtual void UpdateVisualMain(int /*lives*/, const NeighbourFlags&) {}
    // Whether the square itself, and which neighbours, have exactly so many lives.
    virtual void UpdateVusualForOtherLives(int /*lives*/, bool /*self*/, const NeighbourFlags&) {}

protected:
    engine::Position CellPosition;
};

}  // namespace board_view
