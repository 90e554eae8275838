#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Goals that ask for chains of four in a certain shape.
class TetrisFigures : public Room {
public:
    explicit TetrisFigures(RuleRooms& allRooms) : rooms(allRooms) {}
    void Reset(bool) override { haveTetrisTask = false; }

    void PrepareTetris();  // the figures that the tier's goals ask for
    void CheckSelection(const std::vector<M3Element*>& selected);
    void CheckTetrisSelectHighlight();

    bool HaveTetrisTask() const { return haveTetrisTask; }

private:
    RuleRooms& rooms;
    bool haveTetrisTask = false;
    std::vector<TetrisFigureType> tetrisTypes;
};

}  // namespace engine
