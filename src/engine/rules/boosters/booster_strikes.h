#pragma once

#include <vector>

#include "engine/model/board_entities.h"
#include "engine/ports/m3_effect.h"

namespace engine {

struct RuleRooms;

// What the shovel, the vacuum and the cross do to the board. Each strike is a match loop of its own.
class BoosterStrikes {
public:
    explicit BoosterStrikes(RuleRooms& allRooms) : rooms(allRooms) {}

    void UseShovelBooster(M3Element& target);  // hits one piece hard
    void UseUFOBooster(M3Element& target);     // takes the free marbles of a colour
    void UseCrossBooster(M3Cell& cell);        // sends a ray to each side

private:
    void CreateVacuumMoveSequence(M3EffectRef vacuum, const std::vector<M3Element*>& marbles);
    void Resolve();

    RuleRooms& rooms;
};

}  // namespace engine
