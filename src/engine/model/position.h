/*
 * Gives the board its arithmetic of places and steps. A direction becomes a step through StepOf,
 * and the operators add, subtract or scale such steps, so moving in a direction is plain addition.
 * Index2D is the variant that changes in place and is checked against the board's size by its
 * user. Nothing here keeps to the board by itself.
 */
#pragma once

#include <string>

#include "engine/model/vocabulary.h"

namespace engine {

// A place on the board, or a step between two places. Rows grow downwards, columns to the right.
struct Position {
    int Row = 0;
    int Column = 0;

    // Only declared here, because the type is incomplete inside its own body; the values follow
    // below the struct.
    static const Position Invalid;
    static const Position Up;
    static const Position Down;
    static const Position Left;
    static const Position Right;
    static const Position UpLeft;
    static const Position UpRight;
    static const Position DownLeft;
    static const Position DownRight;

    std::string ToString() const;  // "(R: 2, C: 5)"
    bool operator==(const Position&) const = default;
};

// These are the same numbers as UpLeft, so the two compare equal. Test for Invalid only where a
// place is meant, not a step.
inline constexpr Position Position::Invalid{-1, -1};
inline constexpr Position Position::Up{-1, 0};
inline constexpr Position Position::Down{1, 0};
inline constexpr Position Position::Left{0, -1};
inline constexpr Position Position::Right{0, 1};
inline constexpr Position Position::UpLeft{-1, -1};
inline constexpr Position Position::UpRight{-1, 1};
inline constexpr Position Position::DownLeft{1, -1};
inline constexpr Position Position::DownRight{1, 1};

constexpr Position operator+(Position a, Position b) { return {a.Row + b.Row, a.Column + b.Column}; }
constexpr Position operator-(Position a, Position b) { return {a.Row - b.Row, a.Column - b.Column}; }
// Multiplies part by part: (2, 3) times (-1, 0) is (-2, 0).
constexpr Position operator*(Position a, Position b) { return {a.Row * b.Row, a.Column * b.Column}; }
constexpr Position operator*(Position a, int factor) { return {a.Row * factor, a.Column * factor}; }

// One step in a direction, diagonals included; None and Center stay where they are.
constexpr Position StepOf(M3Direction direction) {
    switch (direction) {
        case M3Direction::Up:
            return Position::Up;
        case M3Direction::UpRight:
            return Position::UpRight;
        case M3Direction::UpLeft:
            return Position::UpLeft;
        case M3Direction::Right:
            return Position::Right;
        case M3Direction::Down:
            return Position::Down;
        case M3Direction::DownRight:
            return Position::DownRight;
        case M3Direction::DownLeft:
            return Position::DownLeft;
        case M3Direction::Left:
            return Position::Left;
        default:
            return {};
    }
}

constexpr Position operator+(Position at, M3Direction direction) { return at + StepOf(direction); }
constexpr Position operator-(Position at, M3Direction direction) { return at - StepOf(direction); }

// A place that can be moved over a board, and off it.
struct Index2D {
    int r = 0;
    int c = 0;

    constexpr bool IsValid(int rowCount, int colCount) const {
        // The upper bounds are exclusive: with 8 rows, 7 is the last valid one.
        return r >= 0 && r < rowCount && c >= 0 && c < colCount;
    }
    constexpr void Shift(int rowDelta, int colDelta) {
        r += rowDelta;
        c += colDelta;
    }
    constexpr void Shift(M3Direction direction, int count) {
        // Three steps UpRight from (5, 5) add (-3, 3) and end at (2, 8). A negative count goes the
        // opposite way.
        const Position step = StepOf(direction) * count;
        Shift(step.Row, step.Column);
    }
    bool operator==(const Index2D&) const = default;
};

}  // namespace engine
