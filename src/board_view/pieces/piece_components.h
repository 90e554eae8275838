#pragma once

namespace board_view {

// Makes the views of pieces and what covers them known to templates, each under the name of its class.
void AddPieceComponents();

}  // namespace board_view
