#pragma once

#include "engine/model/board_entities.h"

namespace engine {

class M3EngineLine;

// Things for the room that marbles carry while its event runs.
class RoomObjects {
public:
    explicit RoomObjects(M3EngineLine& owner) : engine(owner) {}

    bool NeedToGenerateRoomObjects() const;
    bool GenerateRoomObject(bool atTierStart);  // by chance
    void GiveToMarble(M3Element& marble);       // by chance, when it is coloured
    void Reset();

    int _roomObjectsCollected = 0;

private:
    M3EngineLine& engine;
    int roomObjectsGenerated = 0;
    int roomObjectsOnParseTier = 0;
};

}  // namespace engine
