#pragma once

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Things for the room that marbles carry while its event runs.
class RoomObjects : public Room {
public:
    explicit RoomObjects(RuleRooms& allRooms) : rooms(allRooms) {}

    bool NeedToGenerateRoomObjects() const;
    bool GenerateRoomObject(bool atTierStart);  // by chance
    void GiveToMarble(M3Element& marble);       // by chance, when it is coloured
    void Reset(bool fullReset) override;

    static constexpr int minRoomObjectsFromLevel = 8;  // the room gets so many at least
    void Collect();
    void ForgetCollected() { _roomObjectsCollected = 0; }  // the level begins anew
    int RoomObjectsCollected() const { return _roomObjectsCollected; }

private:
    RuleRooms& rooms;
    int _roomObjectsCollected = 0;  // on all boards of the level
    int roomObjectsGenerated = 0;
    int roomObjectsOnParseTier = 0;
};

}  // namespace engine
