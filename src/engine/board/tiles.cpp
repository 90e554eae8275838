/*
 * Decides which neighbours of a piece belong with it, so that its tiles can be drawn as joined.
 * Two finders hold the tests, one for the kind of the piece and one for the kind of its blocker,
 * and answer null for a position that does not match. Two templates run such a finder over the
 * surrounding positions and give either a list of pieces or a flag for each side. Nothing is
 * stored between calls: each answer is read from the board anew.
 */
#include "engine/board/tiles.h"

#include "engine/board/board.h"
#include "engine/board/board_rooms.h"
#include "engine/model/directions.h"

namespace engine {
namespace {

bool IsGroundKind(M3ElementKind kind) { return kind == M3ElementKind::Ground || kind == M3ElementKind::GoldGround; }

// Ground and gold ground count as one kind in either order, so they join each other; other kinds
// must be equal.
bool AreKindsAlike(M3ElementKind first, M3ElementKind second) {
    return first == second || (IsGroundKind(first) && IsGroundKind(second));
}

// A straight step needs its side in the group. A diagonal step, or no step at all, equals none of
// the four sides and passes.
bool JoinsTowards(const M3DirectionGroup& directions, Position step) {
    for (const M3Direction side : {M3Direction::Left, M3Direction::Right, M3Direction::Up, M3Direction::Down})
        if (step == ToPosition(side)) return directions.Contains(side);
    return true;  // corners only look at the kind
}

// Cupcakes and molds of one kind may stand side by side without belonging together.
const M3DirectionGroup* OwnDirections(const M3Element& element) {
    // The answer points into the piece itself and is valid only as long as the piece; null means
    // that no side is ruled out.
    if (const auto* cupcake = dynamic_cast<const M3CupcakeElem*>(&element)) return &cupcake->connectDirections;
    if (const auto* mold = dynamic_cast<const M3MoldElem*>(&element)) return &mold->connectDirections;
    return nullptr;
}

// Goes through nine positions row by row, the centre included, so the piece itself is in the list
// when the finder accepts it.
template <typename FindLikeAt>
std::vector<M3Element*> LookAround(Position center, const FindLikeAt& findLikeAt) {
    std::vector<M3Element*> found;
    for (int row = -1; row <= 1; ++row)
        for (int column = -1; column <= 1; ++column)
            if (M3Element* element = findLikeAt(center + Position{row, column})) found.push_back(element);
    return found;
}

template <typename FindLikeAt>
TileConnections Connections(Position center, const FindLikeAt& findLikeAt) {
    // Only whether a piece is found matters here; the eight sides are asked independently of each
    // other.
    const auto joins = [&](Position step) { return findLikeAt(center + step) != nullptr; };
    return {.Left = joins(Position::Left),
            .Right = joins(Position::Right),
            .Top = joins(Position::Up),
            .Bottom = joins(Position::Down),
            .TopLeft = joins(Position::UpLeft),
            .TopRight = joins(Position::UpRight),
            .BottomLeft = joins(Position::DownLeft),
            .BottomRight = joins(Position::DownRight)};
}

}  // namespace

M3Element* Tiles::GetElementOfKindLikeAt(Position at, const M3Element& from, double timing, bool beforeDamage,
                                         const M3DirectionGroup* directions) const {
    M3Element* element = rooms.board.GetElementAt(at, beforeDamage);
    if (!element || !AreKindsAlike(element->kind, from.kind)) return nullptr;
    // A timing of exactly -1 leaves the lives out of the test; any other value drops a piece with
    // no lives left at that time.
    if (timing != -1 && element->GetLivesAtTiming(timing, false) <= 0) return nullptr;
    // The step runs from the asking piece to the neighbour, so it is the asking piece's directions
    // that count; the neighbour's own are not consulted.
    if (directions && !JoinsTowards(*directions, at - from.GetPosition())) return nullptr;
    return element;
}

M3Element* Tiles::GetElementBlockerOfKindLikeAt(Position at, const M3Element& from, bool beforeDamage) const {
    M3Element* element = rooms.board.GetElementAt(at, beforeDamage);
    // Both pieces must carry a blocker. The kinds of the pieces are not compared, so unlike pieces
    // under the same blocker still join.
    if (!element || !element->blocker || !from.blocker) return nullptr;
    return element->blocker->elemBlockerKind == from.blocker->elemBlockerKind ? element : nullptr;
}

std::vector<M3Element*> Tiles::GetNearElementsOfSameKind(const M3Element& element, double timing,
                                                         bool beforeDamage) const {
    return LookAround(element.GetPosition(),
                      [&](Position at) { return GetElementOfKindLikeAt(at, element, timing, beforeDamage); });
}

std::vector<M3Element*> Tiles::GetNearBlockersOfSameKind(const M3Element& element, bool beforeDamage) const {
    return LookAround(element.GetPosition(),
                      [&](Position at) { return GetElementBlockerOfKindLikeAt(at, element, beforeDamage); });
}

TileConnections Tiles::GetTileConnections(const M3Element& element, double timing, bool beforeDamage) const {
    // Looked up once and used for all eight sides; for pieces other than cupcakes and molds it is
    // null, and kind and lives alone decide.
    const M3DirectionGroup* directions = OwnDirections(element);
    return Connections(element.GetPosition(), [&](Position at) {
        return GetElementOfKindLikeAt(at, element, timing, beforeDamage, directions);
    });
}

TileConnections Tiles::GetBlockerTileConnections(const M3Element& element, bool beforeDamage) const {
    return Connections(element.GetPosition(),
                       [&](Position at) { return GetElementBlockerOfKindLikeAt(at, element, beforeDamage); });
}

// Null stands both for a position without a belt and for a belt of another group.
M3Conveyor* Tiles::GetConveyorInsideGroup(const M3Conveyor& conveyor, Position at) const {
    M3Conveyor* other = rooms.board.GetConveyorAt(at);
    return other && other->group == conveyor.group ? other : nullptr;
}

}  // namespace engine
