#pragma once

#include "engine/board/room.h"

namespace engine {

class M3Element;
struct RuleRooms;

// Souvenirs leave the board through its exits.
class Souvenirs : public Room {
public:
    explicit Souvenirs(RuleRooms& allRooms) : rooms(allRooms) {}

    bool DropOut();  // true when any has left the board
    void Hold() { canDropOutSouvenirs = false; }
    void Release() { canDropOutSouvenirs = true; }
    void Reset(bool) override { Release(); }

private:
    void DropOutSouvenir(M3Element& piece);

    RuleRooms& rooms;
    bool canDropOutSouvenirs = true;
};

}  // namespace engine
