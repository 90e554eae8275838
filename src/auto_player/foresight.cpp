/*
 * Works out which groups of marbles will lie together once some pieces are gone. Fallen lets the
 * remaining pieces drop in a grid of its own, and GroupsWithout walks over that grid while
 * TakeGroup empties it group by group. The board is only read, so a move can be judged without
 * playing it.
 */
#include "auto_player/foresight.h"

#include "engine/board/board.h"

namespace auto_player {
namespace {

using namespace engine;

constexpr Position Sides[] = {Position::Up, Position::Right, Position::Down, Position::Left};

Grid<M3Element*> Fallen(const Pieces& gone, const Board& board) {
    Grid<M3Element*> fallen(board.MaxRows(), board.MaxColumns());
    std::vector<Position> cells;  // of a column, from the lowest up
    for (int column = board.StartCol(); column <= board.EndCol(); ++column) {
        cells.clear();
        std::size_t free = 0;  // where the next falling piece lands
        for (int row = board.EndRow(); row >= board.StartRow(); --row) {
            const Position at{row, column};
            // Places without a cell aren't listed, so pieces fall past them.
            if (!board.GetCellAt(at)) continue;
            cells.push_back(at);
            M3Element* piece = board.GetElementAt(at);
            if (!piece || gone.contains(piece)) continue;
            // A piece that can't fall keeps its place, and those above land on it: if it is third
            // from below, free becomes 2, and the next one lands at 3.
            if (!board.IsElementCanFallDown(*piece)) free = cells.size() - 1;
            fallen.Set(cells[free++], piece);
        }
    }
    return fallen;
}

// Takes a group of marbles of one colour off the board, and counts them.
int TakeGroup(Grid<M3Element*>& pieces, Position at, M3Color color) {
    const M3Element* piece = pieces.At(at);
    if (!piece || piece->kind != M3ElementKind::Marble || piece->color != color) return 0;
    // Cleared before looking around, or two neighbours would call each other without end.
    pieces.Set(at, nullptr);
    int size = 1;
    for (const Position side : Sides) size += TakeGroup(pieces, at + side, color);
    return size;
}

}  // namespace

std::vector<int> GroupsWithout(const Pieces& gone, const Board& board) {
    Grid<M3Element*> fallen = Fallen(gone, board);
    std::vector<int> sizes;
    for (const Position at : board.EnumerateCoordinates())
        if (const M3Element* piece = fallen.At(at))
            if (const int size = TakeGroup(fallen, at, piece->color)) sizes.push_back(size);
    return sizes;
}

}  // namespace auto_player
