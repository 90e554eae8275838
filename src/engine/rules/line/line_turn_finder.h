#pragma once

#include <functional>
#include <vector>

#include "engine/model/board_entities.h"
#include "engine/model/grid.h"
#include "platform/ordered_map.h"

namespace engine {

struct RuleRooms;

// Finds a chain that the line rule could draw, and rearranges or recolours pieces to make one.
class LineTurnFinder {
public:
    explicit LineTurnFinder(RuleRooms& allRooms) : rooms(allRooms) {}

    bool FindLineStrategyTurn(const M3Filter& filter);  // leaves the move in MoveHint
    bool GenerateTurn(bool canRandomize, bool needToAnimate);
    // A random path of connectable cells, or the cell alone when no path is as long as asked.
    std::vector<M3Cell*> GetLineOfCellsFrom(M3Cell& cell, const std::vector<M3Cell*>& available, int length);
    std::vector<M3Element*> GetAllBombsOnField() const;
    std::vector<M3Element*> GetSelectableSuperBonus() const;  // two or three bombs that one line can join, or none

private:
    using ByColor = platform::OrderedMap<M3Color, std::vector<M3Element*>>;
    using CanFill = std::function<bool(M3Color color, std::ptrdiff_t cells)>;
    struct Chain {
        std::vector<M3Cell*> cells;  // none when no chain is possible
        M3Color color = M3Color::None;
    };

    std::vector<M3Element*> StartsFor(M3Element& element);
    bool RecolorTurn(const std::vector<M3Element*>& pieces);
    bool ShuffleTurn(const std::vector<M3Element*>& pieces, bool needToAnimate);
    bool IsLongEnough(std::size_t chain) const;
    std::vector<M3Cell*> FindFreeChain(const std::vector<M3Cell*>& free);  // of free cells alone
    Chain FindChainAtFixedPieces(const std::vector<M3Cell*>& free, const ByColor& fixed, const CanFill& canFill);
    bool Extend(M3Cell& cell, std::vector<M3Cell*> line, const std::vector<M3Cell*>& available, int length,
                std::vector<M3Cell*>& best, std::vector<std::vector<M3Cell*>>* partial);
    bool CheckForTurnEdge(const std::vector<M3Element*>& neighbors);

    RuleRooms& rooms;
    std::vector<M3Element*> expectedLoopStart;  // starts that are tried last
    std::vector<M3Element*> unusableForTurn;
};

}  // namespace engine
