#pragma once

namespace engine {
class Board;
}
namespace board_view {
class TolvarMatchVisualizer;
}

namespace meta {

// The animals on the board hop for joy, one column after the other.
void Cheer(const engine::Board& board, const board_view::TolvarMatchVisualizer& views);

}  // namespace meta
