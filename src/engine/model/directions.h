#pragma once

#include "engine/model/position.h"
#include "platform/vector2.h"

// Directions as steps, as vectors, and as gravities. What follows a cell's gravity is written for pieces that fall down
// and turned into the gravity of the cell. A direction without an answer is a mistake and throws.
namespace engine {

Position ToPosition(M3Direction direction);          // up, right, down and left alone
platform::Vector2 ToVector2(M3Direction direction);  // the same steps as (column, row)
platform::Vector2 ToVector3(M3Direction direction);  // in board space, where y grows upwards; diagonals, too
M3Direction Invert(M3Direction direction);
M3Direction ToDirection(LevelGridCellSide side);

Position Rotate(M3Direction gravity, Position step);
platform::Vector2 Rotate(M3Direction gravity, platform::Vector2 vector);  // in board space
double Rotate(M3Direction gravity, double degrees);
platform::Vector2 RotateScale(M3Direction gravity, platform::Vector2 scale);

bool IsSide(M3Direction direction);  // up, right, down or left

}  // namespace engine
