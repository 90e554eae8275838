#pragma once

#include <filesystem>

#include "game/databases/levels_container.h"

namespace data_build {

// The main levels, in the order of the numbers in their files' names, and which of them are hard. Both test groups
// of players get the same ones. Throws at a level that the game could not read.
game::LevelsContainer ReadLevels(const std::filesystem::path& content);

}  // namespace data_build
