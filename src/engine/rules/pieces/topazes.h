#pragma once

#include <memory>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Plates that are released when nothing covers any of their cells any more.
class Topazes : public Room {
public:
    explicit Topazes(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void ReleaseTopazes();
    void Reset(bool) override { topazes.clear(); }

    int Count() const { return static_cast<int>(topazes.size()); }

private:
    std::vector<M3Cell*> CoveredCells(const M3Topaz& topaz) const;
    void Release(const M3Topaz& topaz);

    RuleRooms& rooms;
    std::vector<std::shared_ptr<M3Topaz>> topazes;
};

}  // namespace engine
