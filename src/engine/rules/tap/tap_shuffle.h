#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

// Rearranges the free marbles so that some of them touch others of their colour.
class TapShuffle {
public:
    explicit TapShuffle(RuleRooms& allRooms) : rooms(allRooms) {}

    bool TryGenerateTurn(bool isBooster);
    bool CanGenerateTurn() const;  // two marbles are alike, and two places touch

private:
    std::vector<M3Element*> GetShuffleElements(bool forceShufflePredefined) const;
    bool GenerateTurn(const std::vector<M3Element*>& elements);
    bool SmartShuffle(const std::vector<M3Element*>& elements, double assistValue);

    RuleRooms& rooms;
};

}  // namespace engine
