#pragma once

#include "board_view/cells/base_cell_view.h"

namespace board_view {

// A part of a belt.
class M3BaseConveyorView : public M3BaseView {
public:
    virtual void SetDirection(engine::M3Direction) {}
    virtual void UpdateVisual(const NeighbourFlags&) {}
};

}  // namespace board_view
