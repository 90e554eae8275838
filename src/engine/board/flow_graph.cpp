/*
 * Works out which cells can send a piece into each cell, by falling or by sliding. TakeTier builds
 * this graph once from the board and the current rule, FlowInto answers from it, and Reset empties
 * it, so a gravity changed in between does not show until the next TakeTier. The gravity hint uses
 * a second, temporary graph built from plain neighbours, from which it numbers the cells outwards
 * from the spawners.
 */
#include "engine/board/flow_graph.h"

#include <algorithm>
#include <map>

#include "engine/board/board.h"
#include "engine/board/board_rooms.h"
#include "engine/board/match_strategy.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_visualizer_base.h"

namespace engine {
namespace {

// Steps of a slide for pieces that fall down.
constexpr Position LeftSlide{1, -1};
constexpr Position RightSlide{1, 1};

}  // namespace

void FlowGraph::Reset(bool) {
    flowConfigBoard.Resize(0, 0);
    currentTierHasCustomGravityCells = false;
    currentTierGravityOrderCached = false;
    gravityEffectTimer = 0;
}

void FlowGraph::TakeTier() {
    // One cell with a preset order or with a gravity other than Down is enough to switch the hint
    // on. Holes in the board are null and are passed over.
    currentTierHasCustomGravityCells = std::ranges::any_of(rooms.board.Cells(), [](const M3Cell* cell) {
        return cell && (cell->gravityOrder != 0 || cell->gravity != M3Direction::Down);
    });
    PrepareFlowOrder();
}

void FlowGraph::PrepareFlowOrder() {
    flowConfigBoard = BuildGraph([this](const M3Cell& cell) { return GetFallTargetCell(cell); });
}

FlowGraph::Graph FlowGraph::BuildGraph(const std::function<M3Cell*(const M3Cell&)>& fallTarget) const {
    Graph graph(rooms.board.MaxRows(), rooms.board.MaxColumns());
    // An entry is made only when the first feeder is found, so an empty optional keeps meaning
    // that nothing feeds the cell.
    const auto into = [&graph](const M3Cell& cell) -> FlowConfig& {
        auto& flow = graph.Ref(cell.GetPosition());
        if (!flow) flow.emplace();
        return *flow;
    };
    for (const Position at : rooms.board.EnumerateCoordinates()) {
        M3Cell* origin = rooms.board.GetCellAt(at);
        if (!origin) continue;
        if (const M3Cell* target = fallTarget(*origin)) {
            auto& feeders = into(*target).FallFrom;
            // Feeders with the target's own gravity go in at the front, so among themselves they
            // stand in reverse order of discovery: A, then B, both of the same gravity, give B, A.
            feeders.insert(target->gravity == origin->gravity ? feeders.begin() : feeders.end(), origin);
        }
        // The field is named after the direction of the slide, not the side the feeder lies on.
        // With gravity Down, a piece at (2, 3) slides left to (3, 2), so that cell's LeftSlideFrom
        // is the one at its upper right.
        if (const M3Cell* target = GetSlideTargetCell(*origin, LeftSlide)) into(*target).LeftSlideFrom = origin;
        if (const M3Cell* target = GetSlideTargetCell(*origin, RightSlide)) into(*target).RightSlideFrom = origin;
    }
    return graph;
}

const FlowConfig* FlowGraph::FlowInto(Position at) const {
    // After Reset the grid is 0 by 0, so each position is refused here instead of being read.
    if (!flowConfigBoard.Contains(at)) return nullptr;
    const auto& flow = flowConfigBoard.Ref(at);
    return flow ? &*flow : nullptr;
}

M3Cell* FlowGraph::GetGravityTargetCell(const M3Cell& cell) const {
    return rooms.board.GetCellAt(cell.GetPosition() + ToPosition(cell.gravity));
}

// The rule chooses the target, so it may differ from the direct neighbour that
// GetGravityTargetCell returns.
M3Cell* FlowGraph::GetFallTargetCell(const M3Cell& cell) const {
    return rooms.Rule().GetNextCell(cell.GetPosition(), cell.gravity);
}

// The step is turned to suit the cell's gravity. A slide between cells of different gravity is
// refused, which leaves one feeder at most for each side.
M3Cell* FlowGraph::GetSlideTargetCell(const M3Cell& cell, Position slide) const {
    M3Cell* target = rooms.board.GetCellAt(cell.GetPosition() + Rotate(cell.gravity, slide));
    return target && target->gravity == cell.gravity ? target : nullptr;
}

// Needs an exit whose portal is paired with one that stands in a cell; nothing is checked here.
// The next two methods rely on the same.
bool FlowGraph::isPortalBelongToConveyor(const M3Cell& exit) const {
    const M3Portal& entrance = *exit.portalExit->pair;
    const M3Conveyor* belt = rooms.board.GetConveyorAt(entrance.cell->GetPosition());
    return belt && belt->direction == entrance.direction;
}

// Looks at the two edges a piece would cross: the entrance's edge in the direction of its gravity,
// and the exit's edge on the side against its gravity.
bool FlowGraph::HasWallBetweenPortals(const M3Cell& exit) const {
    const M3Cell& entrance = *exit.portalExit->pair->cell;
    return rooms.board.GetWall(entrance.GetPosition(), ToPosition(entrance.gravity)) ||
           rooms.board.GetWall(exit.GetPosition(), ToPosition(exit.gravity) * -1);
}

bool FlowGraph::isPortalTeleportAllowed(const M3Cell& exit) const {
    const M3Portal& entrance = *exit.portalExit->pair;
    return entrance.direction == entrance.cell->gravity || entrance.direction == M3Direction::None;
}

void FlowGraph::UpdateGravityEffect(double frameTime) {
    if (!currentTierHasCustomGravityCells) return;
    // The numbers are worked out on the first update that needs them and then kept until Reset
    // clears the flag.
    if (rooms.BoardConfig().AutoGravityOrder && !currentTierGravityOrderCached) {
        CalcGravityOrder();
        currentTierGravityOrderCached = true;
    }
    // The timer starts at 0, so the first update shows the hint at once. With a delay of 3 and
    // frames of 0.5, it appears on every sixth update.
    if (gravityEffectTimer <= 0) {
        gravityEffectTimer = rooms.Timings().GravityEffectDelay;
        rooms.visualizer.ShowGravityEffect();
    }
    gravityEffectTimer -= frameTime;
}

// Numbers the cells outwards from each spawner that nothing feeds, along the first way found to each.
void FlowGraph::CalcGravityOrder() {
    const Graph gravityFlowConfig = BuildGraph([this](const M3Cell& cell) { return GetGravityTargetCell(cell); });
    std::map<const M3Cell*, std::vector<M3Cell*>> feeds;
    std::vector<M3Cell*> roots;
    for (const Position at : rooms.board.EnumerateCoordinates()) {
        M3Cell* cell = rooms.board.GetCellAt(at);
        if (!cell) continue;
        const auto& flow = gravityFlowConfig.Ref(at);
        if (!flow) {
            if (cell->hasSpawner) roots.push_back(cell);
            continue;
        }
        std::vector<M3Cell*> sources = flow->FallFrom;
        if (rooms.Rule().IsSlideAllowed()) sources.insert(sources.end(), {flow->LeftSlideFrom, flow->RightSlideFrom});
        // A slide source may be null, and one cell may be listed twice as a source; either way the
        // target is entered once at most.
        for (const M3Cell* source : sources)
            if (source && std::ranges::find(feeds[source], cell) == feeds[source].end()) feeds[source].push_back(cell);
    }
    for (M3Cell* root : roots) {
        std::vector<M3Cell*> visited;
        // Goes depth first, so the number is the length of the first path taken, not of the
        // shortest. The visited list ends loops. It is new for each root, so a cell reached from
        // two spawners keeps the number from the later one.
        const auto setOrder = [&](const auto& self, M3Cell* cell, int order) -> void {
            if (std::ranges::find(visited, cell) != visited.end()) return;
            cell->gravityOrder = order;
            visited.push_back(cell);
            for (M3Cell* next : feeds[cell]) self(self, next, order + 1);
        };
        setOrder(setOrder, root, 1);
    }
}

}  // namespace engine
