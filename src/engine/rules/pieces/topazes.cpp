/*
 * Keeps the list of plates that still lie on the board and releases those with no blocker left on
 * their cells. TakeTier fills the list and marks the cells, and ReleaseTopazes drops plates from
 * it at once. The cells, the view and the goal follow at the plate's flowDelay through callbacks.
 */
#include "engine/rules/pieces/topazes.h"

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/ports/m3_flying_ui_object.h"
#include "engine/ports/match_ui_base.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

// Row and col are the upper left corner: a plate at row 2, column 3 with height 2 and width 1
// covers (2,3) and (3,3). Places without a cell are left out.
std::vector<M3Cell*> Topazes::CoveredCells(const M3Topaz& topaz) const {
    std::vector<M3Cell*> cells;
    for (int row = topaz.row; row < topaz.row + topaz.height; ++row)
        for (int column = topaz.col; column < topaz.col + topaz.width; ++column)
            if (M3Cell* cell = rooms.board.GetCellAt({row, column})) cells.push_back(cell);
    return cells;
}

// The cell in the upper left corner brings its topaz along; then every cell of the plate has it.
void Topazes::TakeTier() {
    // Collecting ends before the marks are spread. In a single pass, a 2 by 2 plate would be met
    // again on its other three cells and listed four times.
    for (const M3Cell* cell : rooms.board.Cells())
        if (cell && cell->topaz) topazes.push_back(cell->topaz);
    for (const auto& topaz : topazes)
        for (M3Cell* cell : CoveredCells(*topaz)) cell->topaz = topaz;
}

void Topazes::ReleaseTopazes() {
    std::erase_if(topazes, [this](const std::shared_ptr<M3Topaz>& topaz) {
        for (const M3Cell* cell : CoveredCells(*topaz))
            if (cell->blocker) return false;
        Release(*topaz);
        return true;
    });
    // Plates that stay start the next check without an old delay.
    for (const auto& topaz : topazes) topaz->flowDelay = 0;
}

void Topazes::Release(const M3Topaz& topaz) {
    const Position at = topaz.GetPosition();
    const double delay = topaz.flowDelay;
    // The cells are captured by value because the list gives up the plate right after this call.
    // Until the callback runs, their shared pointers keep it alive.
    rooms.mainFlow.InsertCallback(delay, [this, cells = CoveredCells(topaz)] {
        for (M3Cell* cell : cells) cell->topaz = nullptr;
        if (!cells.empty()) rooms.visualizer.RemoveM3TopazView(*cells.front());
    });
    // Without such a goal the plate still goes, but nothing is counted and nothing flies.
    const M3Task* task = rooms.goals.Find(M3TaskKind::Topaz);
    if (!task) return;
    rooms.goals.Advance(M3TaskKind::Topaz, rooms.board.GenerateM3Position(at), delay,
                        delay + rooms.ui.M3ObjectFlyDuration, true);

    M3FlyingUIObject object;
    object.kind = FlyingObjectKind::Topaz;
    object.height = topaz.height;
    object.width = topaz.width;
    object.pos = rooms.board.WorldPosition(at);
    object.task = *task;
    object.taskKind = M3TaskKind::Topaz;
    rooms.mainFlow.InsertCallback(delay, [this, object] { rooms.ui.ShowFlyingObject(object, nullptr); });
}

}  // namespace engine
