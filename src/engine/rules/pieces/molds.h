#pragma once

#include <utility>
#include <vector>

#include "engine/board/room.h"
#include "engine/model/special_elements.h"

namespace engine {

struct RuleRooms;

// Molds ask for a number of things of one kind; when they have got them, the whole mold leaves the board.
class Molds : public Room {
public:
    explicit Molds(RuleRooms& allRooms) : rooms(allRooms) {}

    void TakeTier() override;
    void TrackMoldsOnDelay(M3MoldKind kind, double delay, int count = 1);
    bool IsMoldsCloseToComplete() const;
    bool HaveMolds() const { return !molds.empty(); }
    void Reset(bool) override;

    const std::vector<M3MoldElem*>& CounterMolds() const { return counterMolds; }
    const std::vector<std::pair<M3MoldElem*, M3MoldGroup>>& Groups() const { return molds; }  // by their counting piece

private:
    void RemoveGroupOf(M3MoldElem& counter);
    std::vector<M3MoldElem*> GetFullMoldFrom(M3MoldElem& element) const;

    RuleRooms& rooms;
    std::vector<M3MoldElem*> counterMolds;
    std::vector<std::pair<M3MoldElem*, M3MoldGroup>> molds;
};

}  // namespace engine
