/*
 * Scales and places the board inside the UI panel and sets the area in which effects are drawn.
 * ConfigOffset collects the strips that edge spawners need, takes the smaller of two fitting
 * scales, hands it to both the board's container and the UI, and then updates the culling bounds.
 * The board's extents and its spawner cells must be set up beforehand, since rows, columns and
 * strips are read from them.
 */
#include "engine/turn/board_fitting.h"

#include <algorithm>
#include <stdexcept>

#include "engine/board/board.h"
#include "engine/ports/board_camera.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/refill.h"
#include "engine/turn/m3_engine_line.h"

namespace engine {
namespace {

// A share of the cell's width: cells 2 wide get a border of 0.6.
constexpr double BorderInCells = 0.3;

}  // namespace

void BoardFitting::ConfigOffset(bool needToSavePos) {
    const ScreenRect panel = engine.ui.GetBoardPanel();
    const platform::Vector2 cell = engine.BoardConfig().CellSize;
    const SpawnerOffsets offsets = GetSpawnersOffsets();
    const auto fittedScale = [&](int rows, int columns) {
        return MatchTools::CalcBoardScaleToFitUI(panel, engine.camera, rows, columns, cell, BorderInCells * cell.x,
                                                 offsets);
    };

    // A small board has no larger cells than one with a row and a column less than the default.
    const Board& board = engine.board;
    const MatchDependencies& defaults = MatchDependencies::Instance();
    // The extents include both ends, so rows 2 to 7 make 6. The second scale is a ceiling that
    // keeps a tiny board from filling the panel with huge cells.
    const double scale =
        std::min(fittedScale(board.EndRow() - board.StartRow() + 1, board.EndCol() - board.StartCol() + 1),
                 fittedScale(defaults.DefaultMaxRows - 1, defaults.DefaultMaxColumns - 1));
    engine.match3ContainerOffset.SetScale(scale);
    engine.ui.SetScale({scale, scale});
    // With needToSavePos the scale still changes, but the container stays where it is.
    if (!needToSavePos)
        engine.match3ContainerOffset.SetPosition(
            MatchTools::CalcBoardPositionToFitUI(panel, engine.camera, scale, offsets));
    ConfigEffectsCulling();
}

// A spawner needs a strip when it stands on the edge that its pieces come from, opposite to its
// gravity: one that drops down counts in the top row, one that pushes left in the last column.
// Several on one side share one strip, as the height is assigned and not added.
SpawnerOffsets BoardFitting::GetSpawnersOffsets() const {
    SpawnerOffsets offsets;
    const double height = engine.BoardConfig().SpawnerHeight;
    const Board& board = engine.board;
    for (const M3Cell* cell : engine.refill.SpawnerCells()) {
        if (cell->spawnerLevel <= 0) continue;
        switch (cell->gravity) {
            case M3Direction::Down:
                if (cell->row == board.StartRow()) offsets.top = height;
                break;
            case M3Direction::Left:
                if (cell->col == board.EndCol()) offsets.right = height;
                break;
            case M3Direction::Up:
                if (cell->row == board.EndRow()) offsets.bottom = height;
                break;
            case M3Direction::Right:
                if (cell->col == board.StartCol()) offsets.left = height;
                break;
            default:
                throw std::logic_error("A spawner's gravity is one of the four sides.");
        }
    }
    return offsets;
}

void BoardFitting::ConfigEffectsCulling() {
    // A half height of 5 and an aspect of 0.5 give an area 5 wide and 10 high.
    const double height = 2 * engine.camera.HalfHeight();
    engine.visualizer.SetCullingBounds(engine.GetObject().WorldPosition(), {height * engine.camera.Aspect(), height});
}

}  // namespace engine
