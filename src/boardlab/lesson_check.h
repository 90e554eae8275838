#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace boardlab {

// What is wrong with the lessons of the level at this place of the player's way: what they light up isn't there, or a
// tap where their finger shows makes no move. Whoever moves a level has to take its lessons along.
std::vector<std::string> FaultsOfLessons(const std::filesystem::path& level, int index);
std::vector<std::string> FaultsOfAllLessons();  // in the content

}  // namespace boardlab
