#pragma once

#include <array>
#include <vector>

#include "engine/model/board_entities.h"
#include "platform/routine.h"

namespace engine {

struct RuleRooms;

// Lays lines of three touching cells on a board by trial, over as many frames as it takes.
class RouletteLines {
public:
    using Line = std::array<Position, 3>;

    RouletteLines(RuleRooms& allRooms, std::vector<Position> cells) : rooms(allRooms), available(std::move(cells)) {}

    platform::Routine Find(int count, bool& isFound);  // adds the lines that are found, the last one first

    const std::vector<Line>& Lines() const { return lines; }

private:
    std::vector<Position> Shuffled(std::vector<Position> cells) const;
    std::vector<Position> Touching(Position at) const;
    void Take(Position at) { std::erase(available, at); }
    void GiveBack(Position at) { available.push_back(at); }

    RuleRooms& rooms;
    std::vector<Line> lines;
    std::vector<Position> available;
};

}  // namespace engine
