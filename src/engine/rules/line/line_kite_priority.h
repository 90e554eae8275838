#pragma once

#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// How much a piece is worth to a kite under the line rule: by itself, and by what its cell holds for the goals.
class LineKitePriority {
public:
    explicit LineKitePriority(RuleRooms& allRooms) : rooms(allRooms) {}

    int ForElement(const M3Element& element, bool createHoney, bool checkFieldSituation);

private:
    int BaseScore(const M3Element& element, M3ElementKind kind);
    int ScoreOfSouvenirAbove(const M3Element& element) const;

    RuleRooms& rooms;
    bool honeyPotSuperPriority = true;  // every second pot counts for little
};

}  // namespace engine
