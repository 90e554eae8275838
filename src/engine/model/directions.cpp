/*
 * Answers questions about directions from one table and turns steps, vectors, angles and scales
 * into the gravity of a cell. The look-ups go through RowOf and the turns through QuarterTurns,
 * and both throw std::logic_error for a direction they do not know. Two systems of axes meet here:
 * in steps the row grows downwards, in board space y grows upwards.
 */
#include "engine/model/directions.h"

#include <fmt/core.h>

#include <array>
#include <stdexcept>

namespace engine {
namespace {

// The sine of 45 degrees, rounded, which makes a diagonal about 1.004 long, close to the length 1
// of the straight ones.
constexpr double Diagonal = 0.71;

struct DirectionRow {
    M3Direction direction;
    M3Direction inverse;
    bool isStraight;
    platform::Vector2 inBoardSpace;
};

// M3Direction::None has no row, so looking it up throws. Center has one, as its own inverse and
// with a zero vector, but is not straight and so has no step.
constexpr std::array Directions{
    DirectionRow{M3Direction::Up, M3Direction::Down, true, {0, 1}},
    DirectionRow{M3Direction::UpRight, M3Direction::DownLeft, false, {Diagonal, Diagonal}},
    DirectionRow{M3Direction::UpLeft, M3Direction::DownRight, false, {-Diagonal, Diagonal}},
    DirectionRow{M3Direction::Right, M3Direction::Left, true, {1, 0}},
    DirectionRow{M3Direction::Down, M3Direction::Up, true, {0, -1}},
    DirectionRow{M3Direction::DownRight, M3Direction::UpLeft, false, {Diagonal, -Diagonal}},
    DirectionRow{M3Direction::DownLeft, M3Direction::UpRight, false, {-Diagonal, -Diagonal}},
    DirectionRow{M3Direction::Left, M3Direction::Right, true, {-1, 0}},
    DirectionRow{M3Direction::Center, M3Direction::Center, false, {0, 0}},
};

// The problem text needs one placeholder, which takes the name of the direction.
const DirectionRow& RowOf(M3Direction direction, fmt::format_string<std::string> problem) {
    for (const DirectionRow& row : Directions)
        if (row.direction == direction) return row;
    throw std::logic_error(fmt::format(problem, NameOf(direction)));
}

// A quarter turn is 1, counted counter-clockwise from the ordinary gravity.
int QuarterTurns(M3Direction gravity) {
    switch (gravity) {
        case M3Direction::Down:
            return 0;
        case M3Direction::Right:
            return 1;
        case M3Direction::Up:
            return 2;
        case M3Direction::Left:
            return 3;
        default:
            throw std::logic_error(fmt::format("Not defined rotation for direction {}", NameOf(gravity)));
    }
}

}  // namespace

Position ToPosition(M3Direction direction) {
    if (!RowOf(direction, "Not defined position for direction {}").isStraight)
        throw std::logic_error(fmt::format("Not defined position for direction {}", NameOf(direction)));
    return StepOf(direction);
}

platform::Vector2 ToVector2(M3Direction direction) {
    if (!RowOf(direction, "Not defined vector for direction {}").isStraight)
        throw std::logic_error(fmt::format("Not defined vector for direction {}", NameOf(direction)));
    const Position step = StepOf(direction);
    return {static_cast<double>(step.Column), static_cast<double>(step.Row)};
}

platform::Vector2 ToVector3(M3Direction direction) {
    return RowOf(direction, "Not defined vector for direction {}").inBoardSpace;
}

M3Direction Invert(M3Direction direction) { return RowOf(direction, "Unknown direction {}").inverse; }

M3Direction ToDirection(LevelGridCellSide side) {
    switch (side) {
        case LevelGridCellSide::kTop:
            return M3Direction::Up;
        case LevelGridCellSide::kBottom:
            return M3Direction::Down;
        case LevelGridCellSide::kLeft:
            return M3Direction::Left;
        case LevelGridCellSide::kRight:
            return M3Direction::Right;
        case LevelGridCellSide::kNone:
        case LevelGridCellSide::kCenter:
            throw std::logic_error(fmt::format("Impossible to get direction from side {}", NameOf(side)));
    }
    // Reached only by a value that has no case above.
    throw std::logic_error(fmt::format("Not defined direction for cell side {}", NameOf(side)));
}

// Each pass is one quarter turn counter-clockwise. Under gravity Right the step down, row 1 and
// column 0, becomes row 0 and column 1, a step to the right. Under Down the loop does not run.
Position Rotate(M3Direction gravity, Position step) {
    for (int turn = QuarterTurns(gravity); turn > 0; --turn) step = {-step.Column, step.Row};
    return step;
}

// The same turn with y upwards: under gravity Right, down (0, -1) becomes (1, 0), which is right.
platform::Vector2 Rotate(M3Direction gravity, platform::Vector2 vector) {
    for (int turn = QuarterTurns(gravity); turn > 0; --turn) vector = {-vector.y, vector.x};
    return vector;
}

// Three quarter turns are given as -90 instead of 270, the same angle by the shorter way: under
// Left, 10 degrees become -80.
double Rotate(M3Direction gravity, double degrees) {
    const int turns = QuarterTurns(gravity);
    return degrees + (turns == 3 ? -90 : turns * 90);
}

// An odd number of quarter turns swaps width and height, so (2, 1) becomes (1, 2) under Left or
// Right and stays under Up or Down.
platform::Vector2 RotateScale(M3Direction gravity, platform::Vector2 scale) {
    return QuarterTurns(gravity) % 2 == 0 ? scale : platform::Vector2{scale.y, scale.x};
}

// Unlike the look-ups it does not throw: None, Center and the diagonals give false.
bool IsSide(M3Direction direction) {
    return direction == M3Direction::Up || direction == M3Direction::Right || direction == M3Direction::Down ||
           direction == M3Direction::Left;
}

}  // namespace engine
