#pragma once

#include <filesystem>

namespace content_build {

// Plays a recipe and writes what is heard at 44.1 kHz: a loop of 20 seconds or more as SOUND.ogg, all else as SOUND.wav
// with 16 bits. Throws std::runtime_error, which names the recipe, when it can't be read or asks for what there is not.
void MakeSound(const std::filesystem::path& recipe, const std::filesystem::path& sound);

}  // namespace content_build
