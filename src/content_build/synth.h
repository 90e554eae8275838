#pragma once

#include <filesystem>

namespace content_build {

// Plays a recipe and writes what is heard, 16 bits at 44.1 kHz. The same recipe always gives the same file.
// Throws std::runtime_error, which names the recipe, when it can't be read or asks for what there is not.
void MakeSound(const std::filesystem::path& recipe, const std::filesystem::path& wav);

}  // namespace content_build
