#pragma once

#include "game/databases/levels_container.h"
#include "platform/routine.h"

namespace game {

// Replaces each level that can't be played by the one that "Levels.db" has there. Where it has none, the branch ends.
platform::Routine MendLevels(LevelsContainer& levels);

// Stores a downloaded set in "Levels.db", a level a frame and a branch in one transaction. A longer old branch keeps
// its last levels. The preference "LevelsVersion" is set at the end, so a set that was interrupted is stored anew.
platform::Routine SaveLevels(LevelsContainer levels);

}  // namespace game
