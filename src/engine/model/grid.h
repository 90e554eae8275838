/*
 * Stores a board as one vector with its rows end to end, so that walking the vector walks the
 * board row by row. The vector holds rowCount times columnCount values, and Resize is what keeps
 * the three in step. Reads and writes by position all go through Contains before they index.
 */
#pragma once

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/model/position.h"

namespace engine {

// What stands on each place of a board. For a place off the board At answers none, while Ref and Set throw. It is
// walked row by row.
template <typename T>
class Grid {
public:
    Grid() = default;
    Grid(int rows, int columns) { Resize(rows, columns); }

    int Rows() const { return rowCount; }
    int Columns() const { return columnCount; }
    bool Contains(Position at) const {
        return at.Row >= 0 && at.Row < rowCount && at.Column >= 0 && at.Column < columnCount;
    }

    T At(Position at) const { return Contains(at) ? places[IndexOf(at)] : T(); }
    void Set(Position at, T value) { Ref(at) = std::move(value); }
    // decltype(auto) passes on just what the vector gives, so a Grid of bool works too, where that
    // is a proxy and no reference.
    decltype(auto) Ref(Position at) { return places[CheckedIndexOf(at)]; }
    decltype(auto) Ref(Position at) const { return places[CheckedIndexOf(at)]; }

    void Fill(const T& value) { std::ranges::fill(places, value); }

    // Keeps what lies inside both sizes.
    void Resize(int rows, int columns) {
        std::vector<T> resized(static_cast<std::size_t>(rows) * static_cast<std::size_t>(columns));
        // Old places are found by the old width and filled by the new one: from 5 to 7 columns,
        // row 1, column 2 moves from 7 to 9. The counts may change only after this loop, as
        // IndexOf uses columnCount.
        for (int row = 0; row < std::min(rows, rowCount); ++row)
            for (int column = 0; column < std::min(columns, columnCount); ++column)
                resized[static_cast<std::size_t>(row * columns + column)] = std::move(places[IndexOf({row, column})]);
        places = std::move(resized);
        rowCount = rows;
        columnCount = columns;
    }

    auto begin() { return places.begin(); }
    auto end() { return places.end(); }
    auto begin() const { return places.begin(); }
    auto end() const { return places.end(); }

private:
    // Needs a position on the board: with 5 columns, row 1, column 5 would give 10, which is row
    // 2, column 0.
    std::size_t IndexOf(Position at) const { return static_cast<std::size_t>(at.Row * columnCount + at.Column); }
    std::size_t CheckedIndexOf(Position at) const {
        if (!Contains(at)) throw std::out_of_range(at.ToString() + " is not on the board");
        return IndexOf(at);
    }

    std::vector<T> places;
    int rowCount = 0;
    int columnCount = 0;
};

}  // namespace engine
