#pragma once

#include <vector>

#include "engine/model/m3_tier.h"

namespace meta {

// The goals that a level will have on its first board, as far as its design tells.
std::vector<engine::M3TaskHolder> LevelTasks(const engine::M3Tier& tier);

}  // namespace meta
