#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace boardlab {

// A level of the game is named after its place on the player's way, which counts from 0: drawn as text it is garden_1,
// in the editor editor_1.
std::optional<int> PlaceOnTheWay(const std::filesystem::path& level);
std::map<int, std::filesystem::path> LevelsOnTheWay();  // the game's own, by their place
int PlaceWithoutLessons();                              // for those that are not of the game

// What is wrong with the lessons of the level at this place of the player's way: what they light up isn't there, or a
// tap where their finger shows makes no move. Whoever moves a level has to take its lessons along.
std::vector<std::string> FaultsOfLessons(const std::filesystem::path& level, int index);
std::vector<std::string> FaultsOfAllLessons();  // in the content

}  // namespace boardlab
