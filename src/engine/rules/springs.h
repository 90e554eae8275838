#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

// Springs turn between lying and standing after every move.
class Springs : public Room {
public:
    explicit Springs(RuleRooms& allRooms) : rooms(allRooms) {}

    void RotateSprings(double turnDelay);
    void Ignore(M3SpringElement& spring) { ignoreElementsTurnSprings.push_back(&spring); }  // for one turn
    void Reset(bool) override { ignoreElementsTurnSprings.clear(); }

private:
    RuleRooms& rooms;
    std::vector<M3SpringElement*> ignoreElementsTurnSprings;
};

}  // namespace engine
