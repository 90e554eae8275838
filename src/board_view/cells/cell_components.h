#pragma once

namespace board_view {

// Makes the views of squares, and of what lies on and between them, known to templates.
void AddCellComponents();

}  // namespace board_view
