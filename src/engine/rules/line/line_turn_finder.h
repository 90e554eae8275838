#pragma once

#include <vector>

#include "engine/model/board_entities.h"
#include "engine/model/grid.h"

namespace engine {

struct RuleRooms;

// Finds a chain that the line rule could draw, and rearranges or recolours pieces to make one.
class LineTurnFinder {
public:
    explicit LineTurnFinder(RuleRooms& allRooms) : rooms(allRooms) {}

    bool FindLineStrategyTurn(const M3Filter& filter);  // leaves the move in the engine's highlighted turn
    bool GenerateTurn(bool canRandomize, bool needToAnimate);
    // A random path of connectable cells; shorter than asked when there is none.
    std::vector<M3Cell*> GetLineOfCellsFrom(M3Cell& cell, const std::vector<M3Cell*>& available, int length);
    std::vector<M3Element*> GetAllBombsOnField() const;
    std::vector<M3Element*> GetSelectableSuperBonus() const;  // two or three bombs that one line can join, or fewer

private:
    std::vector<M3Element*> StartsFor(M3Element& element);
    bool RecolorTurn();
    bool ShuffleTurn(bool needToAnimate);
    bool Extend(M3Cell& cell, std::vector<M3Cell*> line, const std::vector<M3Cell*>& available, int length,
                std::vector<M3Cell*>& best, std::vector<std::vector<M3Cell*>>* partial);
    bool CheckForTurnEdge(const std::vector<M3Element*>& neighbors);

    RuleRooms& rooms;
    std::vector<M3Element*> expectedLoopStart;  // crowded pieces, tried last
    std::vector<M3Element*> unusableForTurn;
};

}  // namespace engine
