#pragma once

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Things for the room that marbles carry while it collects them.
class RoomObjects : public Room {
public:
    explicit RoomObjects(RuleRooms& allRooms) : rooms(allRooms) {}

    bool NeedToGenerateRoomObjects() const;
    bool GenerateRoomObject(bool atTierStart);  // by chance
    void GiveToMarble(M3Element& marble);       // by chance, when it gets its colour
    void Reset(bool fullReset) override;

    static constexpr int minRoomObjectsFromLevel = 8;  // a won level gives the room so many at least
    void Collect();
    void ForgetCollected() { _roomObjectsCollected = 0; }  // for the next try
    int RoomObjectsCollected() const { return _roomObjectsCollected; }

private:
    RuleRooms& rooms;
    int _roomObjectsCollected = 0;  // on all boards of the level
    int roomObjectsGenerated = 0;
    int roomObjectsOnParseTier = 0;
};

}  // namespace engine
