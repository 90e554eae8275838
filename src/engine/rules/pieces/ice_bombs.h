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

    void TakeTier() override;
    void TakeTurn(double delay);
    void Remove(const M3Element& bomb) { std::erase(iceBombs, &bomb); }
    void Reset(bool) override { iceBombs.clear(); }

private:
    static bool ElementCanBeTargetForIceBomb(const M3Element& element);
    void MakeEffectFromIceBomb(M3Element& bomb, double delay);

    RuleRooms& rooms;
    std::vector<M3Element*> iceBombs;
};

}  // namespace engine
