/*
 * Finds matches on the board and tells whether a single swap could make one. FindMatches scans
 * rows, columns and squares of the whole board, while HasMatch looks only around one piece.
 * HasSwapPatternWith starts from two marbles of one colour, adjacent or with a gap, and looks for
 * a third that can complete them. They share two tests: CanMatchElement for what may count in a
 * match, and CanSwapElement for what may move. Nothing here changes the board.
 */
#include "engine/rules/swap/match_processor.h"

#include <algorithm>
#include <array>

#include "engine/board/board.h"
#include "engine/rules/damage.h"
#include "engine/rules/rule_rooms.h"
#include "engine/rules/swap/swap_enum_extensions.h"

namespace engine {
namespace {

constexpr int MinMatchingElements = 3;

}  // namespace

// Counts cells as height times width, so a run of five gives 1 * 5 = 5 and a square 2 * 2 = 4.
int MatchData::Length() const {
    return (rightBottom.Row - leftTop.Row + 1) * (rightBottom.Column - leftTop.Column + 1);
}

MatchType MatchData::Type() const {
    // Tested first, because a square's rows differ too and it would otherwise pass for a vertical
    // run.
    if (rightBottom - leftTop == Position{1, 1}) return MatchType::Square;
    return rightBottom.Row != leftTop.Row ? MatchType::Vertical : MatchType::Horizontal;
}

std::vector<Position> MatchData::GetCells() const {
    std::vector<Position> cells;
    for (int row = leftTop.Row; row <= rightBottom.Row; ++row)
        for (int column = leftTop.Column; column <= rightBottom.Column; ++column) cells.push_back({row, column});
    return cells;
}

bool MatchData::Covers(Position at) const {
    return at.Row >= leftTop.Row && at.Row <= rightBottom.Row && at.Column >= leftTop.Column &&
           at.Column <= rightBottom.Column;
}

Position MatchData::GetCenter() const {
    // Whole-number division: a run over columns 2 to 5 has its centre in column 3.
    return {(leftTop.Row + rightBottom.Row) / 2, (leftTop.Column + rightBottom.Column) / 2};
}

// Marbles whose colour is still to be chosen have nothing in common. What lies under mist can't be hurt, so it would
// match for ever.
bool MatchProcessor::CanMatchElement(const M3Element* element) const {
    return element && element->kind == M3ElementKind::Marble && element->color != M3Color::None &&
           element->color != M3Color::Random && rooms.damage.CanDamageElement(element);
}

bool MatchProcessor::CanSwapElement(const M3Element* element) const {
    if (!rooms.damage.CanDamageElement(element) || !SwapEnumExtensions::IsKnown(element->kind) ||
        !SwapEnumExtensions::CanSwap(element->kind))
        return false;
    // A blocked piece moves only if its blocker's kind may be swapped as well as its own.
    return !element->blocker || SwapEnumExtensions::CanSwap(element->blocker->elemBlockerKind);
}

// Rows come first, then columns, then squares, and overlaps are not merged. A lone block of two
// rows by three columns in one colour, with no blockers, gives two horizontal runs and two
// squares.
std::vector<MatchData> MatchProcessor::FindMatches() const {
    const Board& board = rooms.board;
    std::vector<MatchData> matches;
    for (int row = board.StartRow(); row <= board.EndRow(); ++row)
        FindRuns({row, board.StartCol()}, Position::Right, matches);
    for (int column = board.StartCol(); column <= board.EndCol(); ++column)
        FindRuns({board.StartRow(), column}, Position::Down, matches);
    // Both loops stop one short of the end, as the square reaches one cell further down and right.
    for (int column = board.StartCol(); column < board.EndCol(); ++column)
        for (int row = board.StartRow(); row < board.EndRow(); ++row)
            if (const Position at{row, column}; IsMatchingSquare(at))
                matches.push_back({.leftTop = at, .rightBottom = at + Position::DownRight});
    return matches;
}

// Walks a row or a column to the end of the board. A run counts when something in it is free to be matched.
void MatchProcessor::FindRuns(Position start, Position step, std::vector<MatchData>& matches) const {
    const Board& board = rooms.board;
    Position first = start;
    int length = 0;
    bool hasFree = false;
    M3Color color = M3Color::None;
    // Goes one cell past the edge, so that a run touching the edge is closed there like one that
    // meets another colour.
    for (Position at = start; at.Row <= board.EndRow() + 1 && at.Column <= board.EndCol() + 1; at = at + step) {
        const M3Element* element = board.GetElementAt(at);
        const bool canMatch = CanMatchElement(element);
        // With colours A A A B from column 0, the change shows at column 3: the run 0 to 2 is
        // stored, and B starts a new one at 3 with length 1. The starting colour None never equals
        // that of a matchable marble, so the first one opens a run too.
        if (!canMatch || element->color != color) {
            if (length >= MinMatchingElements && hasFree)
                matches.push_back({.leftTop = first, .rightBottom = at - step});
            first = at;
            length = 0;
            hasFree = false;
            color = canMatch ? element->color : M3Color::None;
        }
        if (!canMatch) continue;
        ++length;
        // Three blocked marbles in a row are no match, but one without a blocker among them is
        // enough.
        hasFree |= !element->blocker;
    }
}

bool MatchProcessor::IsMatchingSquare(Position leftTop) const {
    const std::array corners{leftTop, leftTop + Position::Down, leftTop + Position::Right,
                             leftTop + Position::DownRight};
    const M3Element* first = rooms.board.GetElementAt(leftTop);
    if (!CanMatchElement(first)) return false;
    // The order matters: the first test proves that all four corners hold a marble, so the second
    // can read their blockers without a null check.
    return std::ranges::all_of(corners, [&](Position at) { return IsSame(at, first->color); }) &&
           std::ranges::any_of(corners, [&](Position at) { return !rooms.board.GetElementAt(at)->blocker; });
}

bool MatchProcessor::IsSame(Position at, M3Color color) const {
    const M3Element* element = rooms.board.GetElementAt(at);
    return CanMatchElement(element) && element->color == color;
}

bool MatchProcessor::IsMovable(Position at) const { return CanSwapElement(rooms.board.GetElementAt(at)); }

// Looks for a run or square through this piece where it stands now. Blockers are not considered,
// so it is also true for a wholly blocked run, which FindMatches leaves out.
bool MatchProcessor::HasMatch(const M3Element& element) const {
    if (!CanMatchElement(&element)) return false;
    if (HasLineMatch(element, Position::Right) || HasLineMatch(element, Position::Down)) return true;
    const Position at = element.GetPosition();
    // Each diagonal stands for one of the four squares that have the piece in a corner. For {-1,
    // 1} the cells above, to the right and diagonally between them must share its colour.
    constexpr std::array Sides{Position{-1, -1}, Position{-1, 1}, Position{1, -1}, Position{1, 1}};
    return std::ranges::any_of(Sides, [&](Position side) {
        return IsSame(at + Position{side.Row, 0}, element.color) &&
               IsSame(at + Position{0, side.Column}, element.color) && IsSame(at + side, element.color);
    });
}

bool MatchProcessor::HasLineMatch(const M3Element& element, Position step) const {
    // Starts with the piece itself, and the count carries over from one way to the other: a piece
    // in the middle with one like it on both sides gives 1 + 1 + 1 = 3.
    int length = 1;
    for (const Position way : {step, step * -1})
        for (Position at = element.GetPosition() + way; length < MinMatchingElements && IsSame(at, element.color);
             at = at + way)
            ++length;
    return length >= MinMatchingElements;
}

bool MatchProcessor::HasSwapPatternWith(const M3Element& element, Position direction) const {
    const Position at = element.GetPosition();
    const Position next = at + direction;
    const Position afterNext = next + direction;
    // Exchanging row and column gives the crosswise step: right {0, 1} becomes down {1, 0}.
    const Position side{direction.Column, direction.Row};
    const M3Color color = element.color;
    if (!CanMatchElement(&element)) return false;
    // The pair fills offsets 0 and 1, so its free ends are at 2 and -1.
    if (IsSame(next, color))
        return HasSwapPatternOnEdge(at, direction, color, 2) || HasSwapPatternOnEdge(at, direction, color, -1);
    // The piece in the gap must be movable too, since a swap moves both.
    if (!IsSame(afterNext, color) || !IsMovable(next)) return false;

    // Two with a gap: something moves into the gap and makes a run, or one of them does and closes a square.
    for (const Position beside : {side, side * -1}) {
        // Take marbles at (2, 2) and (2, 4) with a third at (3, 3). The third can move up to make
        // a run. Otherwise, with another at (3, 2), the one at (2, 4) can move left and close a
        // square, or with one at (3, 4), the one at (2, 2) can move right.
        if (!IsSame(next + beside, color)) continue;
        if (IsMovable(next + beside)) return true;
        if (IsMovable(afterNext) && IsSame(at + beside, color)) return true;
        if (IsMovable(at) && IsSame(afterNext + beside, color)) return true;
    }
    return false;
}

// Whether a piece can come to the end of a pair.
bool MatchProcessor::HasSwapPatternOnEdge(Position at, Position direction, M3Color color, int offset) const {
    // For a pair at (2, 2) and (2, 3), offset 2 gives the end (2, 4), which a marble can enter
    // from (3, 4), (1, 4) or (2, 5).
    const Position end = at + direction * offset;
    if (!IsMovable(end)) return false;
    const Position side{direction.Column, direction.Row};
    // Points away from the pair. The neighbour towards it is left out, because that marble is
    // already part of the pair.
    const Position outwards = direction * (offset > 0 ? 1 : -1);
    return std::ranges::any_of(std::array{side, side * -1, outwards},
                               [&](Position from) { return IsSame(end + from, color) && IsMovable(end + from); });
}

}  // namespace engine
