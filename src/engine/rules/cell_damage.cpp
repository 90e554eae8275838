/*
 * Applies a hit to the cover of a cell and keeps the model ahead of the picture: lives and new
 * honey change at once, while animations and redraws are queued for later. ProcessCellDamage is
 * the way in. On a level without honey it takes a life from the cover, and on a honey level it
 * looks for a cell that gets new honey. Honey that has already spread is remembered until
 * ForgetSpread is called, so that call must come between damage cycles. Snow from a destroyed roll
 * takes its own path and chooses its cells only when its delay has passed.
 */
#include "engine/rules/cell_damage.h"

#include <algorithm>
#include <cmath>

#include "engine/board/board.h"
#include "engine/board/m3_data_helper.h"
#include "engine/board/main_flow_wrapper.h"
#include "engine/model/contains.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/damage.h"
#include "engine/rules/destruction.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/scores.h"
#include "engine/rules/selection.h"

namespace engine {
namespace {

constexpr double HoneyCreateDelay = 0.1;  // for each cell of distance
// Puts the redraw after the callback that clears the blocker at the plain delay, so the neighbours
// are drawn from the state after the hit.
constexpr double RedrawAfterHit = 0.001;
constexpr double RedrawSpacing = 0.00001;

// For the types listed here the hit cell itself gets honey. With other types honey can only move
// along the drawn chain.
bool CanCreateHoney(M3DamageType type) {
    switch (type) {
        case M3DamageType::Activation:
        case M3DamageType::BonusCombo:
        case M3DamageType::Kite:
        case M3DamageType::EvoBomb:
        case M3DamageType::Ray:
        case M3DamageType::Lightning:
        case M3DamageType::ShovelDefault:
        case M3DamageType::ShovelHit:
        case M3DamageType::ShovelThrow:
        case M3DamageType::RocketDamage:
            return true;
        default:
            return false;
    }
}

}  // namespace

void CellDamage::ProcessCellDamage(Position at, bool createHoney, M3Element* element, M3DamageType type, double delay,
                                   double damageDelay) {
    M3Cell* cell = rooms.board.GetCellAt(at, true);
    // A covered cell is handled whatever createHoney says, even under a conveyor. A bare cell
    // matters only if honey may be put on it, and a conveyor rules that out.
    if (!cell || (!cell->blocker && (!createHoney || rooms.board.GetConveyorAt(at)))) return;
    if (!rooms.board.IsHoneyLevel()) return UpdateTilesAfterDamage(*cell, delay, damageDelay);

    const bool becomesHoney = createHoney && CanCreateHoney(type);
    if (!element || becomesHoney) {
        // The kind is changed on a copy, so the piece on the board keeps its own. Without a piece,
        // a new one made from the position stands in, because the honey step takes a reference. It
        // is in no drawn chain.
        M3Element& standIn =
            element ? rooms.board.Make<M3Element>(*element) : rooms.board.Make<M3Element>(at.Row, at.Column);
        if (becomesHoney) standIn.kind = M3ElementKind::HoneyKite;
        element = &standIn;
    }
    UpdateHoneysAfterDamage(*cell, *element, delay);
}

// The centre is among the results, and positions without a cell are left out, so there may be
// fewer than nine.
std::vector<M3Cell*> CellDamage::CellsAround(Position center) const {
    std::vector<M3Cell*> cells;
    for (int row = center.Row - 1; row <= center.Row + 1; ++row)
        for (int column = center.Column - 1; column <= center.Column + 1; ++column)
            if (M3Cell* cell = rooms.board.GetCellAt({row, column}, true)) cells.push_back(cell);
    return cells;
}

void CellDamage::UpdateTilesAfterDamage(M3Cell& cell, double delay, double damageDelay) {
    const Position at = cell.GetPosition();
    // A blocker with no lives left stays on the cell until its callback clears it. This test keeps
    // further hits in that gap from taking lives or scoring again.
    if (cell.blocker && cell.blocker->lives > 0) {
        M3CellBlocker& cover = *cell.blocker;
        const platform::Vector2 place = rooms.board.GenerateM3Position(at) +
                                        platform::Vector2{0, M3DataHelper::OffsetForTileDestroy(cover.cellBlockerKind)};
        // Kind and lives are copied before the hit is counted. With 2 lives and two hits, the
        // first callback holds 2 and only animates; the second holds 1 and removes the blocker.
        rooms.mainFlow.InsertCallback(delay,
                                      [this, hit = &cell, kind = cover.cellBlockerKind, lives = cover.lives, place] {
                                          rooms.visualizer.AnimateDamageForCellBlocker(*hit, kind, lives, place);
                                          if (lives == 1) hit->blocker = nullptr;
                                      });
        cover.DecreaseLiveAt(delay);
        rooms.scores.ScoreEarnedThisLoop(Scores::GetScoreForCellBlocker(cover.cellBlockerKind), damageDelay);
        if (cover.lives == 0) rooms.destruction.OnCellBlockerDestroy(cover, at, damageDelay);
    }
    // Runs even when no life was taken, so the neighbourhood is redrawn after each call.
    for (M3Cell* near : CellsAround(at))
        rooms.visualizer.UpdateCellBlockerViewDelayed(*near, GetTopazCell(*near), rooms.board.LevelTileKind(),
                                                      delay + RedrawAfterHit);
}

void CellDamage::UpdateHoneysAfterDamage(M3Cell& cell, M3Element& element, double delay) {
    rooms.visualizer.AnimateHoneyDamage(cell, delay);
    // A recorded blocker has had its spread in this cycle, so a second hit on it only plays the
    // animation above.
    if (cell.blocker && Contains(honeyCreatedThisTurn, cell.blocker.get())) return;
    M3Cell* target = GetCellForHoney(element);
    if (!target) return;

    double redraw = delay;
    // Each redraw gets its own moment: the first 0.00001 after the delay, the ninth 0.00009 after
    // it.
    for (M3Cell* near : CellsAround(cell.GetPosition())) RedrawAt(*near, redraw += RedrawSpacing);
    if (target->blocker) return;
    const Position way = target->GetPosition() - cell.GetPosition();
    // Honey takes longer to reach a farther cell: a diagonal neighbour is 1.41 cells away and
    // waits about 0.14 after the delay. If the target is the hit cell, the distance is 0 and
    // nothing is added.
    const double time = std::hypot(way.Row, way.Column) * HoneyCreateDelay + delay;
    for (M3Cell* near : CellsAround(target->GetPosition())) RedrawAt(*near, time);
    target->blocker = MakeCellBlocker(M3CellBlockerKind::Honey, 1);
    target->blocker->ResetLiveTimings(time);
    // New honey is reported through the same call as a cleared cover, with the position of the hit
    // cell and not that of the target.
    rooms.destruction.OnCellBlockerDestroy(*target->blocker, cell.GetPosition(), delay);
    // When honey moves on from a covered cell, the source is recorded and the new cover is not, so
    // a later hit can carry it one cell further along the chain. Honey put on its own cell, or
    // coming from a bare one, is recorded itself.
    M3CellBlocker* recorded = target != &cell && cell.blocker ? cell.blocker.get() : target->blocker.get();
    honeyCreatedThisTurn.push_back(recorded);
    rooms.scores.ScoreEarnedThisLoop(Scores::GetScoreForCellBlocker(recorded->cellBlockerKind), time);
}

// Along the chain that the player has drawn, honey spreads to the next cell. A HoneyKite puts it on its own cell.
M3Cell* CellDamage::GetCellForHoney(const M3Element& element) const {
    if (element.kind == M3ElementKind::HoneyKite) return rooms.board.GetCellAt(element.GetPosition());
    if (element.kind != M3ElementKind::Marble && !M3DataHelper::KindIsEvoBomb(element.kind)) return nullptr;
    const auto& selected = rooms.selection.SelectedElements();
    const auto place = std::ranges::find(selected, &element);
    // The search compares addresses, so a copy of a chained piece isn't found. The last piece of
    // the chain has no next cell, and the spread ends there.
    if (place == selected.end() || std::next(place) == selected.end()) return nullptr;
    return rooms.board.GetCellAt((*std::next(place))->GetPosition());
}

void CellDamage::Redraw(M3Cell& cell) {
    rooms.visualizer.UpdateCellBlockerView(cell, GetTopazCell(cell), rooms.board.LevelTileKind(), 0);
}

// The view is worked out when the callback runs, so it shows the cover that the cell has by then.
void CellDamage::RedrawAt(M3Cell& cell, double time) {
    rooms.mainFlow.InsertCallback(time, [this, near = &cell] { Redraw(*near); });
}

void CellDamage::SpreadWallpaperSnow(Position center, double delay) {
    // The cells are chosen inside the callback, so a second roll sees the snow that an earlier one
    // has already placed. If only 7 cells are found, the target falls by 2.
    rooms.mainFlow.InsertCallback(delay, [this, center] {
        const std::vector<M3Cell*> cells = GetNearbodyCells(center);
        for (M3Cell* cell : cells) {
            cell->blocker = MakeCellBlocker(M3CellBlockerKind::Snow, 1);
            rooms.visualizer.CreateM3BlockerViewForCell(*cell, M3CellBlockerKind::Snow);
        }
        // Redrawing waits until all the snow is placed, so no cell is drawn with a neighbour's new
        // cover still absent.
        for (const M3Cell* cell : cells)
            for (M3Cell* near : CellsAround(cell->GetPosition())) Redraw(*near);
        // The goal counts on a full roll; what found no room can't be cleared.
        rooms.goals.LowerTarget(M3TaskKind::Snow, SnowOfAWallpaperRoll - static_cast<int>(cells.size()));
    });
}

std::vector<M3Cell*> CellDamage::GetNearbodyCells(Position center) const {
    const Board& board = rooms.board;
    std::vector<M3Cell*> chosen;
    const auto tryCell = [&](Position at) {
        M3Cell* cell = board.GetCellAt(at);
        const M3Element* element = board.GetElementAt(at);
        const bool isTaken = element && element->kind == M3ElementKind::BoxWithBolts;
        // The size is tested here as well as in the outer loop, because the inner loops run on
        // after the ninth cell is found.
        if (!cell || cell->blocker || isTaken || board.GetConveyorAt(at) || chosen.size() >= SnowOfAWallpaperRoll)
            return;
        if (std::ranges::find(chosen, cell) == chosen.end()) chosen.push_back(cell);
    };
    for (int row = -1; row <= 1; ++row)
        for (int column = -1; column <= 1; ++column) tryCell(center + Position{row, column});
    // No two cells of the board are more steps apart than this, so the search ends even when fewer
    // than nine cells are free.
    const int farthest = board.MaxRows() + board.MaxColumns();
    // Each radius covers a whole diamond, including cells tried before, which is why duplicates
    // are refused above. Radius 2 adds only the four cells two steps straight away, as the square
    // already held the others.
    for (int radius = 2; radius <= farthest && chosen.size() < SnowOfAWallpaperRoll; ++radius)
        for (int row = -radius; row <= radius; ++row)
            for (int column = std::abs(row) - radius; column <= radius - std::abs(row); ++column)
                tryCell(center + Position{row, column});
    return chosen;
}

M3Cell* CellDamage::GetTopazCell(const M3Cell& cell) const {
    return cell.topaz ? rooms.board.GetCellAt(cell.topaz->GetPosition()) : nullptr;
}

}  // namespace engine
