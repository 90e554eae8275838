#pragma once

#include "board_view/cells/base_cell_view.h"
#include "board_view/cells/m3_base_conveyor_view.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/config/m3_elements_config.h"
#include "board_view/match3_pool.h"
#include "engine/board/tiles.h"
#include "engine/model/field.h"

namespace board_view {

// These functions make views look like the things that they show, in a given look. They need no running game.

int SortOrderAt(engine::Position at);  // of what stands on a square

// From the pool, by the name that the look gives or else by the fallback.
template <typename View>
Spawned<View> SpawnView(const ViewName& configured, std::string_view fallback) {
    return Match3Pool().Spawn<View>(configured.empty() ? fallback : std::string_view(configured));
}

NeighbourFlags ToFlags(const engine::TileConnections& joins);

// Asks the same of each of the eight neighbours.
template <typename Question>
NeighbourFlags AskNeighbours(engine::Position at, Question isThere) {
    const auto ask = [&](int row, int column) -> bool {
        return isThere(engine::Position{at.Row + row, at.Column + column});
    };
    return {.left = ask(0, -1),
            .right = ask(0, 1),
            .top = ask(-1, 0),
            .bottom = ask(1, 0),
            .topLeft = ask(-1, -1),
            .topRight = ask(-1, 1),
            .bottomLeft = ask(1, -1),
            .bottomRight = ask(1, 1)};
}

// Which neighbours a piece that is drawn as tiles joins, and which its cover.
struct PieceJoins {
    NeighbourFlags piece;
    NeighbourFlags cover;
};

// A piece and its cover in their composite, with colours, lives and joints to the neighbours.
void DressPiece(const engine::M3Element& element, const M3ElementsConfig& look, const PieceJoins& joins,
                M3ElementView& composite, bool forDestroy = false);
void DressElement(const engine::M3Element& element, const M3ElementsConfig& look, M3ElementView& composite,
                  bool forDestroy = false);  // its own view alone
void DressBlocker(const engine::M3Element& element, const M3ElementsConfig& look, M3ElementView& composite);
void DressHeartWay(const engine::M3HeartsLine& way, const M3ElementsConfig& look, M3ElementView& composite);

// A square with its edges and marks, but without what lies on it.
void DressCell(const engine::Field& field, const engine::M3Cell& cell, BaseCellView& view, bool showsItsSpawn = false);
void DressTopaz(const engine::M3Topaz& topaz, const M3ElementsConfig& look, BaseCellView& view);
void DressCover(engine::M3CellBlockerKind kind, const engine::M3Cell& cell, const M3ElementsConfig& look,
                BaseCellView& view);

void DressWall(const engine::Field& field, const engine::M3Wall& wall, M3WallView& view);
void DressBelt(const engine::Field& field, const engine::M3Conveyor& belt, const NeighbourFlags& joins,
               M3BaseConveyorView& view);

}  // namespace board_view
