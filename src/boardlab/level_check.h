#pragma once

#include <string>
#include <vector>

namespace boardlab {

// Boards of the game's levels that are won at once or never end, as they were given no goal or no moves. Levels that
// are drawn as text are looked at there; those from the editor only here.
std::vector<std::string> FaultsOfAllLevels();

}  // namespace boardlab
