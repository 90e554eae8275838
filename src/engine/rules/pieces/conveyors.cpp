/*
 * Moves the pieces that lie on belts by one step a turn. TakeTier sorts connected belts into
 * groups, which FindCarried walks to list each piece with its old and new place.
 * HandleConveyorTurn lifts these pieces off the board, has PutBackBlocked return those that cannot
 * go, and then sets down and animates the rest. That order matters, because the check for blocked
 * places relies on a board from which the moving pieces are gone.
 */
#include "engine/rules/pieces/conveyors.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/board/drops.h"
#include "engine/board/tiles.h"
#include "engine/model/contains.h"
#include "engine/ports/board_config.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/rule_rooms.h"
#include "platform/log.h"

namespace engine {

// A piece that a belt carries to its next cell, or through the portal that the belt runs into.
struct Conveyors::Carried {
    // Both places are fixed before anything is lifted, and later steps rely on them instead of the
    // position of the piece.
    M3Element* element;
    const M3Conveyor* belt;
    M3Portal* portal;
    Position from;
    Position to;
};

void Conveyors::Reset(bool) {
    conveyorGroups.clear();
    isBlockReported = false;
}

void Conveyors::TakeTier() {
    std::vector<M3Conveyor*> all(rooms.board.Conveyors().begin(), rooms.board.Conveyors().end());
    std::erase(all, nullptr);
    // Runs over all belts before the first group is built, so a bad belt stops the work with no
    // group half made.
    for (const M3Conveyor* conveyor : all) ToVector2(conveyor->direction);  // throws when a belt has no direction
    for (M3Conveyor* conveyor : all) {
        if (conveyor->group != M3Conveyor::NoGroup) continue;
        M3ConveyorGroup group;
        for (M3Conveyor* member : GetFullConveyorFrom(*conveyor)) {
            group.AddConveyor(member);
            // The group is added to the list only after this loop, so the current size is the
            // index it will get: 0 for the first group, 1 for the second.
            member->group = static_cast<int>(conveyorGroups.size());
        }
        conveyorGroups.push_back(std::move(group));
    }
}

std::vector<M3Conveyor*> Conveyors::GetNearConveyorsFrom(const M3Conveyor& conveyor) const {
    std::vector<M3Conveyor*> near;
    // Follows the sides on which a belt is connected, not the direction in which it carries.
    for (const M3Direction side : conveyor.connectDirections.directions)
        if (M3Conveyor* neighbour = rooms.board.GetConveyorAt(conveyor.GetPosition() + ToPosition(side)))
            near.push_back(neighbour);
    return near;
}

std::vector<M3Conveyor*> Conveyors::GetFullConveyorFrom(M3Conveyor& conveyor) const {
    // This list is the result and also the record of visited belts. Without the check against it,
    // a ring of belts would be walked forever.
    std::vector<M3Conveyor*> full{&conveyor};
    std::vector<M3Conveyor*> waiting{&conveyor};
    while (!waiting.empty()) {
        const M3Conveyor* next = waiting.back();
        waiting.pop_back();
        for (M3Conveyor* near : GetNearConveyorsFrom(*next)) {
            if (Contains(full, near)) continue;
            full.push_back(near);
            waiting.push_back(near);
        }
    }
    return full;
}

// All pieces are lifted before any is put down, so that a ring turns whatever the order of its belts.
void Conveyors::HandleConveyorTurn() {
    const double duration = rooms.Timings().ConveyorDuration;
    std::vector<M3Element*> tiles;  // joined pictures, at the old places and at the new ones
    const auto collectTiles = [&](const std::vector<Carried>& carried) {
        for (const Carried& move : carried) {
            if (!IsGrowKind(move.element->kind)) continue;
            for (M3Element* near : rooms.tiles.GetNearElementsOfSameKind(*move.element, duration, false))
                if (!Contains(tiles, near)) tiles.push_back(near);
        }
    };

    std::vector<Carried> carried = FindCarried();
    // The first call has to come before the lifting, while the old neighbours can still be found.
    // The second one, after the move, adds the new neighbours, and by then pieces that stayed are
    // no longer in the list.
    collectTiles(carried);
    for (const Carried& move : carried) rooms.board.SetElementAt(move.from, nullptr);
    PutBackBlocked(carried);
    for (const Carried& move : carried) {
        rooms.board.SetElementPosition(*move.element, move.to);
        Animate(move);
    }
    rooms.visualizer.AnimateConveyorTurn();
    collectTiles(carried);
    rooms.visualizer.UpdateTileableElements(tiles, duration);
}

std::vector<Conveyors::Carried> Conveyors::FindCarried() const {
    std::vector<Carried> carried;
    for (const M3ConveyorGroup& group : conveyorGroups) {
        for (const M3Conveyor* belt : group.conveyors) {
            const Position from = belt->GetPosition();
            M3Element* element = rooms.board.GetElementAt(from);
            if (!element) continue;
            const M3Cell* cell = rooms.board.GetCellAt(from);
            M3Portal* portal = cell ? cell->portalEnter : nullptr;
            // A portal counts only when it faces the way the belt runs; otherwise the piece goes
            // on to the next cell. From row 2, column 3, a belt to the right leads to row 2,
            // column 4.
            if (portal && portal->direction != belt->direction) portal = nullptr;
            const Position to = portal ? Position{portal->tRow, portal->tCol} : from + ToPosition(belt->direction);
            carried.push_back({element, belt, portal, from, to});
        }
    }
    return carried;
}

// A piece stays when there is no cell for it, or when something stands or arrives there; it then blocks the one behind.
void Conveyors::PutBackBlocked(std::vector<Carried>& carried) {
    Board& board = rooms.board;
    Grid<M3Element*> arriving;
    arriving.Resize(board.MaxRows(), board.MaxColumns());
    // The first piece that claims a cell gets it. A second one with the same goal finds another
    // name there and stays.
    for (const Carried& move : carried)
        if (board.GetCellAt(move.to) && !arriving.At(move.to)) arriving.Set(move.to, move.element);

    const auto stays = [&](const Carried& move) {
        if (board.GetCellAt(move.to) && !board.GetElementAt(move.to) && arriving.At(move.to) == move.element)
            return false;
        // Putting the piece back at once is what blocks the one behind it, as its goal is now
        // occupied.
        board.SetElementAt(move.from, move.element);
        return true;
    };
    // Passes repeat until one puts nothing back. Say A goes from 1 to 2, B from 2 to 3, and 3 is
    // no cell. If A is checked first, it passes and B returns to 2; in the second pass A finds B
    // there and returns to 1.
    const std::size_t lifted = carried.size();
    while (std::erase_if(carried, stays) > 0) continue;
    // Equal sizes mean that nothing stayed. The warning is logged once until Reset, not every
    // turn.
    if (carried.size() == lifted || isBlockReported) return;
    isBlockReported = true;
    platform::LogWarning("A conveyor leads to a place that is no cell or stays occupied; its pieces wait.");
}

void Conveyors::Animate(const Carried& move) {
    const M3BoardTimingsConfig& timings = rooms.Timings();
    M3Element& element = *move.element;
    Drops& drops = rooms.drops;
    const M3Direction direction = move.belt->direction;
    // The cell straight ahead, even with a portal: the piece is seen gliding into the portal,
    // while its real goal is at the far end.
    const Position next = move.from + ToPosition(direction);
    if (!move.portal) {
        drops.CreateElementMoveTween(element, timings.ConveyorDuration, 0, rooms.board.GenerateM3Position(next),
                                     next.Row, timings.ConveyorElementMoveEase);
        return;
    }
    // The moment at which the old view has gone and the piece comes out. The way in starts here,
    // so the two parts do not overlap.
    const double out = timings.ConveyorDuration + timings.ConveyorTeleportOutDelay;
    drops.CreateElementMoveTween(element, timings.ConveyorDuration, 0,
                                 drops.GenerateM3TeleportPosition(next, direction, timings.ConveyorTeleportOutAddPos),
                                 next.Row, platform::Ease::Linear);
    rooms.visualizer.AnimateTeleportOut(move.from, direction, timings.ConveyorDuration);
    drops.CreateElementTeleportOutTween(element, timings.ConveyorDuration, 0, true);
    // The old view is handed over before a new one is created for the same piece. Both cells
    // exist: the portal was read from the first, and PutBackBlocked checked the second.
    rooms.visualizer.HandleTeleportedElement(element, out, *rooms.board.GetCellAt(move.from));
    rooms.visualizer.CreateElementView(element);
    drops.CreateElementTeleportInTween(element, *rooms.board.GetCellAt(move.to), move.portal->pair->direction,
                                       timings.ConveyorTeleportInDuration, out);
}

}  // namespace engine
