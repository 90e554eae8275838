/*
 * Sizes and empties the grids of a board and finds cells, walls and positions in them. The grids
 * hold bare pointers to things that the field owns, and the look-ups for cells answer only inside
 * the shown window.
 */
#include "engine/model/field.h"

#include <algorithm>

namespace engine {

void Field::ResizeGrids(int rows, int columns) {
    MaxRowCount = rows;
    MaxColCount = columns;
    // With no rows and columns the window ends at -1, so it contains no position.
    shown = {{0, 0}, {rows - 1, columns - 1}};
    const auto resize = [&](auto&... grids) { (grids.Resize(rows, columns), ...); };
    resize(cells, elements, elemWays, horWalls, vertWalls, conveyors, keysBunchSpawnIgnores);
}

void Field::Empty() {
    ResizeGrids(0, 0);
    made.clear();
    portals.clear();
}

Field::Window Field::UsedWindow() const {
    // Starts inside out, so that the first cell found sets both corners.
    Window used{{MaxRowCount, MaxColCount}, {-1, -1}};
    for (int row = 0; row < MaxRowCount; ++row) {
        for (int column = 0; column < MaxColCount; ++column) {
            if (!cells.At({row, column})) continue;
            used.first = {std::min(used.first.Row, row), std::min(used.first.Column, column)};
            used.last = {std::max(used.last.Row, row), std::max(used.last.Column, column)};
        }
    }
    return used;
}

M3Cell* Field::GetCellAt(Position at, bool getNoCell) const {
    M3Cell* cell = shown.Contains(at) ? cells.At(at) : nullptr;
    return cell && (getNoCell || !cell->isNoCell) ? cell : nullptr;
}

// The lower edge of a cell is the upper edge of the one below, and its right edge the left edge of
// the next.
M3Wall* Field::GetWallAt(Position at, bool horizontal, bool leftUp) const {
    if (!cells.Contains(at)) return nullptr;
    if (horizontal) return horWalls.At(leftUp ? at : at + Position::Down);
    return vertWalls.At(leftUp ? at : at + Position::Right);
}

M3Wall* Field::GetWall(Position at, Position step) const {
    return GetWallAt(at, step.Row != 0, step == Position::Up || step == Position::Left);
}

// With columns 0 to 7 shown, the centre is 3.5 and column 0 lies at -3.5 * 1.28 = -4.48.
platform::Vector2 Field::GenerateM3Position(Position at) const {
    return {(at.Column - (shown.first.Column + shown.last.Column) / 2.0) * CellPitch,
            ((shown.first.Row + shown.last.Row) / 2.0 - at.Row) * CellPitch};
}

}  // namespace engine
