#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Bombs that count the player's moves and freeze what stands around them.
class IceBombs : public Room {
public:
    explicit IceBombs(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTurn(double delay);
    void Remove(const M3Element& bomb) { std::erase(iceBombs, &bomb); }
    void Reset(bool) override { iceBombs.clear(); }

    std::vector<M3Element*> iceBombs;

private:
    static bool ElementCanBeTargetForIceBomb(const M3Element& element);
    void MakeEffectFromIceBomb(M3Element& bomb, double delay);

    RuleRooms& rooms;
};

}  // namespace engine
