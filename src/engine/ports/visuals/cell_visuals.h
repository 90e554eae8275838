#pragma once

#include "engine/model/special_elements.h"
#include "engine/ports/visuals/visuals.h"
#include "platform/object.h"
#include "platform/routine.h"

namespace engine {

// The board as a whole, its cells and what covers them.
class CellVisuals : public virtual Visuals {
public:
    virtual platform::Routine ResetViews();
    virtual void ResetSortOrder() {}
    virtual int GetSortOrderForElementAtRow(Position) const { return 0; }              // of what stands on a cell
    virtual std::vector<platform::Object*> GetVisualContainers() const { return {}; }  // of the cells, of the pieces
    virtual void SetCullingBounds(platform::Vector2 /*middle*/, platform::Vector2 /*screen*/) {}
    virtual void PlayHeloweenParticles() {}  // of the season, around every board
    virtual void StopHeloweenParticles() {}

    // Building views, at once.
    virtual void CreateM3CellView(M3Cell&, M3CellBlockerKind /*levelTileKind*/, M3Element* /*customSpawn*/) {}
    virtual void CreateWallView(M3Wall&) {}
    virtual void CreateHeartWayView(M3HeartsLine&) {}
    virtual void CreateConveyorView(M3Conveyor&) {}

    // Covers of cells, and the topazes under them.
    virtual void UpdateCellBlockerView(M3Cell&, M3Cell* /*topazCell*/, M3CellBlockerKind, double /*timing*/) {}
    virtual void UpdateCellBlockerViewDelayed(M3Cell&, M3Cell* /*topazCell*/, M3CellBlockerKind, double /*timing*/) {}
    virtual void CreateM3BlockerViewForCell(M3Cell&, M3CellBlockerKind) {}
    virtual void RemoveM3TopazView(M3Cell&) {}
    virtual bool IsCellHasDynamicBlockerView(const M3Cell&) const { return false; }
    virtual void CreateM3DynamicBlockerViewForCell(M3Cell&) {}
    virtual void UpdateCellDynamicBlockerView(M3Cell&, double /*timing*/) {}
};

}  // namespace engine
