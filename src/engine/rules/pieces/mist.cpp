/*
 * Moves clouds of mist one cell per turn and clears them all at once on demand. TakeTier rebuilds
 * the clouds from the board, where the lives of a mist blocker hold the id of its cloud. A turn
 * first changes the cells of all clouds and then shows the difference between the board and what
 * is drawn. The list of clouds and the blockers on the cells describe the same mist, so both must
 * change together.
 */
#include "engine/rules/pieces/mist.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/board/match_strategy.h"
#include "engine/model/contains.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/rule_rooms.h"
#include "platform/log.h"
#include "platform/random.h"

namespace engine {
namespace {

constexpr double ClearedCellsPerSecond = 15;

bool IsMist(const M3Cell* cell) {
    return cell && cell->dynamicBlocker && cell->dynamicBlocker->kind == M3CellDynamicBlockerKind::Mist;
}

std::unique_ptr<M3CellDynamicBlocker> MakeMist(int cloudId) {
    auto mist = std::make_unique<M3CellDynamicBlocker>();
    mist->kind = M3CellDynamicBlockerKind::Mist;
    // The id is stored as lives, which is how TakeTier groups cells and how a cloud recognises its
    // own cells when it moves.
    mist->SetLives(cloudId);
    return mist;
}

}  // namespace

void Mist::TakeTier() {
    for (const M3Cell* cell : rooms.board.Cells())
        if (IsMist(cell)) AddToCloud(cell->dynamicBlocker->lives, cell->GetPosition());
}

void Mist::AddToCloud(int cloudId, Position at) {
    const auto found = std::ranges::find(mistClouds, cloudId, &std::pair<int, Cloud>::first);
    if (found == mistClouds.end())
        mistClouds.emplace_back(cloudId, Cloud{at});
    else
        found->second.push_back(at);
}

void Mist::HandleMistTurn(double delay) {
    if (mistClouds.empty()) return;
    // Shared by all clouds, so a cell that one cloud leaves and another enters is looked at once,
    // in its final state.
    std::vector<Position> changed;
    for (auto& [cloudId, cloud] : mistClouds) {
        std::vector<M3Direction> directions{M3Direction::Up, M3Direction::Right, M3Direction::Down, M3Direction::Left};
        rooms.random.Shuffle(directions);
        const auto direction = std::ranges::find_if(
            directions, [&, id = cloudId, &cells = cloud](M3Direction way) { return CanMoveCloudTo(way, cells, id); });
        if (direction == directions.end())
            platform::LogInfo("Couldn't find any direction to move mist.");
        else
            MoveCloud(*direction, cloud, cloudId, changed);
    }
    for (const Position at : changed) ShowChange(at, delay);
}

// The whole cloud moves or none of it: each target cell must exist and be free of a dynamic
// blocker or carry this cloud's id. Clouds moved earlier in the turn already stand in their new
// cells here.
bool Mist::CanMoveCloudTo(M3Direction direction, const Cloud& cloud, int cloudId) const {
    return std::ranges::all_of(cloud, [&](Position at) {
        const M3Cell* cell = rooms.board.GetCellAt(at + direction);
        return cell && (!cell->dynamicBlocker || cell->dynamicBlocker->lives == cloudId);
    });
}

void Mist::MoveCloud(M3Direction direction, Cloud& cloud, int cloudId, std::vector<Position>& changed) {
    const auto change = [&](Position at, std::unique_ptr<M3CellDynamicBlocker> cover) {
        rooms.board.GetCellAt(at)->dynamicBlocker = std::move(cover);
        if (!Contains(changed, at)) changed.push_back(at);
    };
    // All old cells are cleared before new ones are covered; in a single pass a cell just covered
    // could be cleared again. A cloud on columns 2 and 3 going right clears both, then covers 3
    // and 4, and all three are noted as changed.
    for (const Position at : cloud) change(at, nullptr);
    for (Position& at : cloud) {
        at = at + direction;
        change(at, MakeMist(cloudId));
    }
}

void Mist::ShowChange(Position at, double delay) {
    M3Cell* cell = rooms.board.GetCellAt(at);
    const bool isSeen = rooms.visualizer.IsCellHasDynamicBlockerView(*cell);
    // A cell that was covered before and still is needs nothing, which keeps the inside of a
    // moving cloud from flickering.
    if (isSeen && !cell->dynamicBlocker) {
        ShowCleared(*cell, delay, delay);
    } else if (!isSeen && cell->dynamicBlocker) {
        const double appeared =
            delay + rooms.visualizer.ShowMistAppearEffect(delay, rooms.board.GenerateM3Position(at));
        rooms.mainFlow.InsertCallback(appeared, [this, cell] {
            rooms.visualizer.CreateM3DynamicBlockerViewForCell(*cell);
            rooms.visualizer.UpdateCellDynamicBlockerView(*cell, 0);
        });
    }
}

void Mist::ShowCleared(M3Cell& cell, double time, double drawnAs) {
    const auto show = [this, cleared = &cell, drawnAs] {
        rooms.visualizer.AnimateDamageForCellDynamicBlocker(cleared->GetPosition(), M3CellDynamicBlockerKind::Mist);
        rooms.visualizer.UpdateCellDynamicBlockerView(*cleared, drawnAs);
    };
    if (rooms.turn.GameState() != M3GameState::TurnEnd) return rooms.mainFlow.InsertCallback(time, show);
    platform::Sequence alone = rooms.mainFlow.NewSequenceBeside();  // the timeline is over
    alone.Insert(time, show);
    alone.Play();
}

void Mist::HideMist(double delay) {
    if (mistClouds.empty()) return;
    // The list is emptied first, so a second call returns at once and later turns find no clouds
    // to move.
    for (const auto& [cloudId, cloud] : std::exchange(mistClouds, {})) {
        const Position origin = cloud.front();
        for (const Position at : cloud) {
            M3Cell* cell = rooms.board.GetCellAt(at);
            if (!IsMist(cell)) continue;
            cell->dynamicBlocker = nullptr;
            // Clearing spreads from the first cell of the cloud: a cell 3 rows and 4 columns away
            // is 5 cells off and clears 5 / 15, about 0.33, later.
            const double distance = std::hypot(at.Row - origin.Row, at.Column - origin.Column);
            ShowCleared(*cell, delay + distance / ClearedCellsPerSecond, delay);
        }
    }
    const M3GameState state = rooms.turn.GameState();
    if (state != M3GameState::TurnAnimation && state != M3GameState::TurnEnd) return;
    rooms.Rule().OnElementsChanged();  // the rule must know before the player's turn
    rooms.Rule().OnMainFlowStarting();
}

}  // namespace engine
