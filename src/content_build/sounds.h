#pragma once

#include <filesystem>

namespace content_build {

// Plays every recipe below a folder into a sound of the same name, when the recipe or the instruments have changed.
void BuildSounds(const std::filesystem::path& recipes, const std::filesystem::path& built);

}  // namespace content_build
