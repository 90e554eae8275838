#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>
#include "platform/stage/place.h"

namespace stage {

// Pixels in memory, from the top left: red, green, blue, alpha, with the colours multiplied by alpha already.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    static Picture Load(const std::filesystem::path& file);  // PNG or JPEG; empty with a warning when there is none
    enum class Alpha { Kept, None };
    void Save(const std::filesystem::path& file, Alpha alpha = Alpha::Kept) const;  // as PNG; replaces the file
    std::vector<std::uint8_t> PlainPixels() const;  // with the colours not multiplied, as other programs want them
    bool IsEmpty() const { return pixels.empty(); }
    Color At(int x, int y) const;  // clear outside
};

}  // namespace stage
