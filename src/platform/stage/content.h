#pragma once

#include <filesystem>

namespace stage {

// Reads what the build has made of content/: sprites, sheets, clips, particles and the names of the sounds.
void LoadContent();  // from where the game comes with it
void LoadContent(const std::filesystem::path& folder);

}  // namespace stage
