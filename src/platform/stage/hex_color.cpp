/*
 * Turns six hexadecimal digits into an opaque colour.
 */
#include "platform/stage/hex_color.h"

#include <charconv>

namespace stage {

std::optional<platform::Color> ColorFromHex(std::string_view hex) {
    if (hex.starts_with('#')) hex.remove_prefix(1);
    unsigned value = 0;
    // The parse must end right behind the sixth character, so "12G456" gives none rather than the
    // value of "12".
    if (hex.size() != 6 || std::from_chars(hex.data(), hex.data() + 6, value, 16).ptr != hex.data() + 6)
        return std::nullopt;
    auto channel = [&](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255.0f; };
    return platform::Color{channel(16), channel(8), channel(0), 1};
}

}  // namespace stage
