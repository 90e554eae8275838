#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

// A set of main levels as it is downloaded. Of those that come with the game only the list of hard ones is kept so, in
// content/settings/levels_container.json.
struct LevelsContainer {
    int levelsVersion = -1;
    std::vector<int> hardLevelsIndexes;
    std::vector<std::string> defaultLevels;  // level texts, the first level first
    std::vector<std::string> branchB;        // for players of the new test group
    std::vector<std::string> branchC;        // for nobody yet
};

LevelsContainer ReadLevelsContainer(std::string_view json);  // throws platform::JsonError
std::string WriteLevelsContainer(const LevelsContainer& levels);

}  // namespace game
