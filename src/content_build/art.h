#pragma once

#include <filesystem>

namespace content_build {

// Draws every SVG file below a folder into the atlases of another. Each of its folders becomes one atlas, which is made
// anew when something in it has changed.
void BuildArt(const std::filesystem::path& drawings, const std::filesystem::path& built);

}  // namespace content_build
