#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"
#include "engine/model/grid.h"

namespace engine {

struct BoardRooms;

// Where a cell gets its pieces from.
struct FlowConfig {
    std::vector<M3Cell*> FallFrom;  // first those with the same gravity as the cell
    M3Cell* LeftSlideFrom = nullptr;
    M3Cell* RightSlideFrom = nullptr;
};

// For every cell, the cells from which a piece may fall or slide into it. It follows each cell's own gravity, so that
// a refill works the same way on boards where pieces fall up or sideways. Ways through portals are not in it.
class FlowGraph : public Room {
public:
    explicit FlowGraph(BoardRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void Reset(bool) override;

    const FlowConfig* FlowInto(Position at) const;  // none for a cell that nothing feeds
    M3Cell* GetFallTargetCell(const M3Cell& cell) const;

    // Of a cell with a portal's exit.
    bool isPortalBelongToConveyor(const M3Cell& exit) const;
    bool HasWallBetweenPortals(const M3Cell& exit) const;
    bool isPortalTeleportAllowed(const M3Cell& exit) const;

    void UpdateGravityEffect(double frameTime);  // the hint that ripples out from the spawners

private:
    void PrepareFlowOrder();
    using Graph = Grid<std::optional<FlowConfig>>;
    Graph BuildGraph(const std::function<M3Cell*(const M3Cell&)>& fallTarget) const;
    M3Cell* GetGravityTargetCell(const M3Cell& cell) const;
    M3Cell* GetSlideTargetCell(const M3Cell& cell, Position slide) const;
    void CalcGravityOrder();

    BoardRooms& rooms;
    Graph flowConfigBoard;
    bool currentTierHasCustomGravityCells = false;
    bool currentTierGravityOrderCached = false;
    double gravityEffectTimer = 0;
};

}  // namespace engine
