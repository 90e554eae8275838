#pragma once

#include <filesystem>

namespace gallery {

// Plays levels and opens all windows and pages, and writes down what is drawn where on the screen, five times a second.
// Two builds that look the same write the same; `scripts/what_looks_different` compares them.
void Film(const std::filesystem::path& file);

}  // namespace gallery
