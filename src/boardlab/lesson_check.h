#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace boardlab {

// The place of a level on the player's way, as its file is named: 0 for garden_1, which is drawn as text, and for
// editor_1, which comes from the level editor. None for levels that are not the game's own.
std::optional<int> PlaceOnTheWay(const std::filesystem::path& level);
std::map<int, std::filesystem::path> LevelsOnTheWay();  // the game's own, by their place
int PlaceWithoutLessons();                              // for levels that are not the game's own

// What is wrong with the lessons of the level at this place of the player's way, as a piece to light up that isn't
// there, or a finger where a tap makes no move. Whoever moves a level has to take its lessons along.
std::vector<std::string> FaultsOfLessons(const std::filesystem::path& level, int index);
std::vector<std::string> FaultsOfAllLessons();  // in the content

}  // namespace boardlab
