#pragma once

#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Vines hold pieces, and take a neighbour after a move, unless a vine was destroyed.
class Vines : public Room {
public:
    explicit Vines(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void HandleVineGrow(double delay);
    void OnDestroyed(const M3Element& element);
    void Add(M3Element& element) { vines.push_back(&element); }
    void Remove(const M3Element& element) { std::erase(vines, &element); }
    void Reset(bool) override;

private:
    RuleRooms& rooms;
    std::vector<M3Element*> vines;
    bool vineDestroyedThisTurn = false;
};

}  // namespace engine
