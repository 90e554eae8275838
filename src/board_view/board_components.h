#pragma once

namespace board_view {

// Makes the views of the board known to templates, each under the name of its class.
void AddBoardComponents();

}  // namespace board_view
