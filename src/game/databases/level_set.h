#pragma once

#include "game/databases/levels_container.h"
#include "platform/routine.h"

namespace game {

// Puts the level that is stored in the place of each that can't be played. Where there is none, the branch ends.
platform::Routine MendLevels(LevelsContainer& levels);

// Stores a downloaded set in "Levels.db", a level a frame. A branch is replaced as one. When all are, the preference
// "LevelsVersion" says so, and a set that was interrupted begins anew.
platform::Routine SaveLevels(LevelsContainer levels);

}  // namespace game
