#pragma once

#include <filesystem>

namespace gallery {

// Plays levels, shows all windows, some pages and the board's views, and writes down what is drawn where on the screen,
// five times a second. Two builds that look the same write the same; `scripts/what_looks_different` compares them.
void Film(const std::filesystem::path& file);

}  // namespace gallery
