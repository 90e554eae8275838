#pragma once

#include "game/databases/levels_container.h"
#include "platform/routine.h"

namespace game {

// Stores a downloaded set in "Levels.db", a level a frame. A branch is replaced as one. When all are, the preference
// "LevelsVersion" says so, and a set that was interrupted begins anew.
platform::Routine SaveLevels(LevelsContainer levels);

}  // namespace game
