#pragma once

#include <vector>

#include "engine/model/board_entities.h"

namespace engine {

struct RuleRooms;

enum class MatchType { Horizontal = 0, Vertical = 1, Square = 2 };

// A run of three or more marbles of one colour, or a square of four.
struct MatchData {
    Position leftTop;
    Position rightBottom;
    Position SwapPoint = Position::Invalid;  // where the swapped piece has come to stand, and the match's bonus will
    bool IsBonusSpawnDisabled = false;

    int Length() const;
    MatchType Type() const;
    std::vector<Position> GetCells() const;  // row by row
    bool Covers(Position at) const;
    Position GetCenter() const;
};

// What the swap rule can see on the board: matches, pieces that may move, and moves that would match.
class MatchProcessor {
public:
    explicit MatchProcessor(RuleRooms& allRooms) : rooms(allRooms) {}

    bool CanMatchElement(const M3Element* element) const;
    bool CanSwapElement(const M3Element* element) const;
    std::vector<MatchData> FindMatches() const;
    bool HasMatch(const M3Element& element) const;
    // Whether one swap makes a match with this piece, looking to the right or down.
    bool HasSwapPatternWith(const M3Element& element, Position direction) const;

private:
    void FindRuns(Position start, Position step, std::vector<MatchData>& matches) const;
    bool IsMatchingSquare(Position leftTop) const;
    bool HasLineMatch(const M3Element& element, Position step) const;
    bool HasSwapPatternOnEdge(Position at, Position direction, M3Color color, int offset) const;
    bool IsSame(Position at, M3Color color) const;
    bool IsMovable(Position at) const;

    RuleRooms& rooms;
};

}  // namespace engine
