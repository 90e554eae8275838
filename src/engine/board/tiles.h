#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

struct BoardRooms;

// On which sides a piece that is drawn as connected tiles joins its neighbours.
struct TileConnections {
    bool Left = false;
    bool Right = false;
    bool Top = false;
    bool Bottom = false;
    bool TopLeft = false;
    bool TopRight = false;
    bool BottomLeft = false;
    bool BottomRight = false;
};

// Finds like pieces next to each other: ground, bushes, gold ground, cupcakes, molds, vines on pieces, and belts.
class Tiles {
public:
    explicit Tiles(BoardRooms& allRooms) : rooms(allRooms) {}

    M3Element* GetElementOfKindLikeAt(Position at, const M3Element& from, double timing, bool beforeDamage,
                                      const M3DirectionGroup* directions = nullptr) const;
    M3Element* GetElementBlockerOfKindLikeAt(Position at, const M3Element& from, bool beforeDamage) const;
    // In the three by three square around the piece, which is one of them while it lives.
    std::vector<M3Element*> GetNearElementsOfSameKind(const M3Element& element, double timing, bool beforeDamage) const;
    std::vector<M3Element*> GetNearBlockersOfSameKind(const M3Element& element, bool beforeDamage) const;

    TileConnections GetTileConnections(const M3Element& element, double timing, bool beforeDamage) const;
    TileConnections GetBlockerTileConnections(const M3Element& element, bool beforeDamage) const;
    M3Conveyor* GetConveyorInsideGroup(const M3Conveyor& conveyor, Position at) const;  // none of another group

private:
    BoardRooms& rooms;
};

}  // namespace engine
