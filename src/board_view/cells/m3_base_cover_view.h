#pragma once

#include "board_view/cells/base_cell_view.h"

namespace board_view {

// What lies on a square and joins its neighbours to one surface: snow, honey, slime, and mist. A bare square has one,
// too, which draws the inner corners of the surface around it.
class M3BaseCoverView : public M3BaseView {
public:
    virtual void SetCellPosition(engine::Position at) { CellPosition = at; }
    virtual void UpdateVisualMain(int /*lives*/, const NeighbourFlags&) {}
    // Of one higher level of lives: who has exactly so many.
    virtual void UpdateVusualForOtherLives(int /*lives*/, bool /*self*/, const NeighbourFlags&) {}

protected:
    engine::Position CellPosition;  // its square
};

}  // namespace board_view
