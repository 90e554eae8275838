/*
 * Copies the state of the board's squares, and of the topazes, covers, walls and belts on them,
 * into views. The functions read the engine's objects and keep nothing themselves, so they can be
 * called again when the board changes. Views for topazes and covers are spawned here and handed to
 * the square's view; the others are passed in ready made.
 */
#include "board_view/dressing/dressing.h"

namespace board_view {

using engine::Position;

void DressCell(const engine::Field& field, const engine::M3Cell& cell, BaseCellView& view, bool showsItsSpawn) {
    const Position at = cell.GetPosition();
    const engine::Field::Window& shown = field.Shown();
    // With shown columns 0 to 8, a square in column 0 has a left edge, as 0 <= 0. A hole needs
    // column -1 or less, or 9 and more on the right, so holes inside the window get no such edge.
    const int outside = cell.isNoCell ? 1 : 0;  // a hole has an edge when it lies beyond the window
    view.Setup(cell);
    view.UpdateVisual(!cell.isNoCell, AskNeighbours(at, [&](Position there) { return field.GetCellAt(there); }),
                      {.left = at.Column <= shown.first.Column - outside,
                       .right = at.Column >= shown.last.Column + outside,
                       .top = at.Row <= shown.first.Row - outside,
                       .bottom = at.Row >= shown.last.Row + outside});
    view.UpdateCellBody(!cell.blocker, !cell.dynamicBlocker);

    const engine::M3Cell* next = field.GetCellAt(at + cell.gravity);
    // Gravity counts as leading somewhere just when this is no hole and the field has a square
    // where it points.
    view.SetGravity(cell.gravity, !cell.isNoCell && next);
    // A square can hold both an entry and an exit. A portal without a direction of its own follows
    // the square's gravity.
    for (const engine::M3Portal* portal : {cell.portalEnter, cell.portalExit})
        if (portal)
            view.SetPortalDirection(portal->direction == engine::M3Direction::None ? cell.gravity : portal->direction,
                                    portal->isEnter);
    view.ConfigCellStatic(cell.spawnerLevel > 0, cell.hasSpawner, cell.spawnerLevel, cell.portalEnter != nullptr,
                          cell.portalExit != nullptr, showsItsSpawn);
    view.SetSouvenirExitActive(cell.hasExit);
}

void DressTopaz(const engine::M3Topaz& topaz, const M3ElementsConfig& look, BaseCellView& view) {
    // Height comes first: two rows by three columns fall back to "Topaz 2x3".
    const std::string size = std::to_string(topaz.height) + "x" + std::to_string(topaz.width);
    view.SetTopazView(SpawnView<M3BaseView>(look.TopazView(topaz.height, topaz.width), "Topaz " + size));
}

void DressCover(engine::M3CellBlockerKind kind, const engine::M3Cell& cell, const M3ElementsConfig& look,
                BaseCellView& view) {
    view.SetBlockerView(SpawnView<M3BaseView>(look.CellBlockers.ViewFor(kind), NameOf(kind)),
                        SortOrderAt(cell.GetPosition()));
}

void DressWall(const engine::Field& field, const engine::M3Wall& wall, M3WallView& view) {
    // A wall stands on a border of its square, not in its middle: a horizontal one half a pitch
    // up, an upright one half a pitch to the left.
    const Vector2 toEdge = wall.horizontal ? Vector2{0, engine::CellPitch / 2} : Vector2{-engine::CellPitch / 2, 0};
    view.GetObject().SetPosition(field.GenerateM3Position(wall.GetPosition()) + toEdge);
    view.UpdateWallDynamic(wall.horizontal, wall.isDestroyable, wall.lives);
}

void DressBelt(const engine::Field& field, const engine::M3Conveyor& belt, const NeighbourFlags& joins,
               M3BaseConveyorView& view) {
    view.SetDirection(belt.direction);
    view.GetObject().SetPosition(field.GenerateM3Position(belt.GetPosition()));
    view.UpdateVisual(joins);
}

}  // namespace board_view
