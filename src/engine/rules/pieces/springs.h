#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

// Springs turn between lying and standing after every move, but not under the swap rule.
class Springs : public Room {
public:
    explicit Springs(RuleRooms& allRooms) : rooms(allRooms) {}

    void RotateSprings(double turnDelay);
    void Ignore(const M3Element& bonus) {  // for one turn, when it is a spring
        if (bonus.kind == M3ElementKind::Spring) ignoreElementsTurnSprings.push_back(&bonus);
    }
    void Reset(bool) override { ignoreElementsTurnSprings.clear(); }

private:
    RuleRooms& rooms;
    std::vector<const M3Element*> ignoreElementsTurnSprings;
};

}  // namespace engine
