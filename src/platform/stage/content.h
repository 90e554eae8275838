#pragma once

#include <filesystem>

namespace stage {

// Reads what the build has made of content/: sprites, sheets, clips, particles and the names of the sounds.
void LoadContent();  // from the folder that comes with the game
void LoadContent(const std::filesystem::path& folder);

}  // namespace stage
