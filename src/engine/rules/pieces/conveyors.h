/*
 * Declares the belts' turn: TakeTier must build the groups before HandleConveyorTurn can find
 * pieces to move.
 */
#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Belts carry every piece one cell a move, all at the same time.
class Conveyors : public Room {
public:
    explicit Conveyors(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void HandleConveyorTurn();
    void Reset(bool) override;

private:
    struct Carried;

    std::vector<Carried> FindCarried() const;
    void PutBackBlocked(std::vector<Carried>& carried);
    void Animate(const Carried& move);
    std::vector<M3Conveyor*> GetNearConveyorsFrom(const M3Conveyor& conveyor) const;
    std::vector<M3Conveyor*> GetFullConveyorFrom(M3Conveyor& conveyor) const;

    RuleRooms& rooms;
    // A belt's group number is its index in this list.
    std::vector<M3ConveyorGroup> conveyorGroups;
    // Keeps the warning about blocked belts to one until Reset.
    bool isBlockReported = false;
};

}  // namespace engine
