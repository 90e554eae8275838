#pragma once

#include <string>
#include <vector>

namespace boardlab {

// What is wrong with the boards of the game's levels, as no goal, no moves or no first move. Levels that are drawn as
// text are also checked when they are drawn, those from the level editor when they are tried there.
std::vector<std::string> FaultsOfAllLevels();

}  // namespace boardlab
