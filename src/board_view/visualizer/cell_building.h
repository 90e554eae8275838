/*
 * Declares the part of the board's visualizer that makes, updates and removes the views of
 * squares, their covers, walls, conveyors and connecting lines. It implements the CellVisuals port
 * on top of PieceBuilding; both are inherited virtually, so a class that joins several such parts
 * holds each base once. Views of walls, conveyors and lines are kept in registries keyed by the
 * model object.
 */
#pragma once

#include "board_view/cells/m3_base_conveyor_view.h"
#include "board_view/cells/m3_base_cover_view.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/effects/visual_connection_line.h"
#include "board_view/visualizer/piece_building.h"
#include "engine/ports/visuals/cell_visuals.h"

namespace board_view {

// Builds everything that belongs to squares, and keeps it up to date.
class CellBuilding : public virtual PieceBuilding, public virtual engine::CellVisuals {
public:
    platform::Routine ResetViews() override;
    void ResetSortOrder() override;
    // Passes on SortOrderAt, the same source from which Destruction orders its shards, so callers
    // outside layer their objects consistently with those.
    int GetSortOrderForElementAtRow(Position at) const override { return SortOrderAt(at); }
    std::vector<Object*> GetVisualContainers() const override { return {containers.cells, containers.elements}; }
    void PlayHeloweenParticles() override;
    void StopHeloweenParticles() override;
    void SetCullingBounds(Vector2 middle, Vector2 screen) override;

    void CreateM3CellView(M3Cell& cell, engine::M3CellBlockerKind levelTileKind, M3Element* customSpawn) override;
    void CreateWallView(engine::M3Wall& wall) override;
    void CreateHeartWayView(engine::M3HeartsLine& way) override;
    void CreateConveyorView(engine::M3Conveyor& conveyor) override;

    void UpdateCellBlockerView(M3Cell& cell, M3Cell* topazCell, engine::M3CellBlockerKind kind, double timing) override;
    void UpdateCellBlockerViewDelayed(M3Cell& cell, M3Cell* topazCell, engine::M3CellBlockerKind kind,
                                      double timing) override;
    void CreateM3BlockerViewForCell(M3Cell& cell, engine::M3CellBlockerKind kind) override;
    void RemoveM3TopazView(M3Cell& cell) override;
    bool IsCellHasDynamicBlockerView(const M3Cell& cell) const override;
    void CreateM3DynamicBlockerViewForCell(M3Cell& cell) override;
    void UpdateCellDynamicBlockerView(M3Cell& cell, double timing) override;
    void UpdateCellDynamicBlockerViewDelayed(M3Cell& cell, double delay);

    void UpdateM3WallView(const engine::M3Wall& wall, int lives);
    void RemoveM3WallView(const engine::M3Wall& wall);

protected:
    void RemoveHeartWay(const engine::M3HeartsLine& way);
    void CreateLine(const M3Element& from, const M3Element& to);
    // Takes only the piece at the far end, because that piece is the key of the line's registry;
    // the start need not be known.
    void RemoveLine(const M3Element& to);

    // Protected, unlike the registries below, so that derived classes can reach the conveyor views
    // directly.
    ViewRegistry<engine::M3Conveyor, M3BaseConveyorView> m_conveyorViews;

private:
    // The handle turns empty when the pooled object goes back, so test it before use.
    Spawned<> season;  // what drifts around the board
    ViewRegistry<engine::M3Wall, M3WallView> m_wallViews;
    ViewRegistry<M3Element, VisualConnectionLine> m_visualConnectionLines;  // by the piece that the line leads to
};

}  // namespace board_view
