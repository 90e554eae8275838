#pragma once

#include <filesystem>

namespace content_build {

// Draws every SVG file below `drawings` into atlases in `built`. Each folder of drawings becomes one atlas, which is
// made anew when something in it has changed.
void BuildArt(const std::filesystem::path& drawings, const std::filesystem::path& built);

}  // namespace content_build
