/*
 * Places and removes portals on the edited tier, one press at a time. A first press puts a
 * half-made entry in waiting and points its cell at it; the second turns both places into one pair
 * for the tier and clears that entry. What a press or a removal does therefore depends on whether
 * an entry is waiting.
 */
#include "tools/board/portal_drawing.h"

namespace tools {

bool PortalDrawing::CreatePortalAt(Position at, engine::M3Direction direction) {
    engine::M3Cell* cell = tier->cells.At(at);
    // An entry needs a square without an entry, an exit one without an exit, so a square can end
    // one pair and begin another.
    if (!cell || (waiting ? cell->portalExit : cell->portalEnter)) return false;
    if (!waiting) {
        waiting.emplace();
        waiting->isEnter = true;
        waiting->cell = cell;
        waiting->direction = direction;
        cell->portalEnter = &*waiting;
        tier.Listener().OnSquareChanged(at);
        return true;
    }
    engine::M3PortalModel pair;
    pair.Row = waiting->cell->row;
    pair.Column = waiting->cell->col;
    pair.TargetRow = at.Row;
    pair.TargetColumn = at.Column;
    pair.EnterDirection = waiting->direction;
    pair.ExitDirection = direction;
    // The pair holds copies by now, since this empties waiting. It also clears the cell's pointer
    // into waiting, which would dangle otherwise.
    RemoveCurEnterPortal();
    tier.PutPortals(pair);
    return true;
}

void PortalDrawing::RemoveCurEnterPortal() {
    if (!waiting) return;
    engine::M3Cell& cell = *waiting->cell;
    cell.portalEnter = nullptr;
    waiting.reset();
    tier.Listener().OnSquareChanged(cell.GetPosition());
}

bool PortalDrawing::RemovePortalAt(Position at) {
    if (waiting) return RemoveCurEnterPortal(), true;
    const engine::M3Cell* cell = tier->cells.At(at);
    engine::M3Portal* portal = !cell ? nullptr : cell->portalEnter ? cell->portalEnter : cell->portalExit;
    if (!portal) return false;
    tier.TakePortals(*portal);
    return true;
}

void PortalDrawing::RemoveAllAt(Position at) {
    RemoveCurEnterPortal();
    // A square can hold an entry and an exit, and each pass takes one of them, the entry first.
    while (RemovePortalAt(at)) {
    }
}

void PortalDrawing::JoinEnds(const engine::M3Conveyor& head, const engine::M3Conveyor& tail) {
    const engine::M3Cell* enter = tier->cells.At(head.GetPosition());
    const engine::M3Cell* exit = tier->cells.At(tail.GetPosition());
    if (enter->portalEnter && enter->portalEnter->pair == exit->portalExit &&
        enter->portalEnter->direction == head.direction && exit->portalExit->direction == tail.direction)
        return;
    tier.AsPartOfLastStep([&] {
        // Clearing both ends leaves waiting empty, so that the first call below places an entry
        // and the second its exit.
        RemoveAllAt(head.GetPosition());
        RemoveAllAt(tail.GetPosition());
        CreatePortalAt(head.GetPosition(), head.direction);
        CreatePortalAt(tail.GetPosition(), tail.direction);
    });
    tier.Listener().OnLevelChanged();
}

}  // namespace tools
