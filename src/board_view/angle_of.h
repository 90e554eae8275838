#pragma once

#include <cmath>
#include <numbers>

#include "platform/vector2.h"

namespace board_view {

// In degrees, counter-clockwise from the right.
inline double AngleOf(platform::Vector2 way) { return std::atan2(way.y, way.x) * 180 / std::numbers::pi; }

}  // namespace board_view
