#pragma once

#include <string>

#include "engine/model/goals.h"

namespace board_window {

// What stands beside the number of a goal.
std::string GoalPicture(engine::M3TaskKind kind, engine::M3Color color);

}  // namespace board_window
