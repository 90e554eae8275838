/*
 * Turns text into a Version and back. Read leaves the numbers that the text lacks at -1, and Text
 * leaves out whatever is negative, so "1.5" is held as 1, 5, -1, -1 and comes back as "1.5".
 */
#include "game/settings/version.h"

#include <charconv>

namespace game {

std::optional<Version> Version::Read(std::string_view text) {
    Version version;
    std::size_t count = 0;
    const char* at = text.data();
    const char* end = at + text.size();
    while (count < version.numbers.size()) {
        const auto [next, error] = std::from_chars(at, end, version.numbers[count]);
        // from_chars takes a minus sign, but -1 stands for a missing number here. An empty part
        // fails as well, so "1..5" and "1.5." give nothing.
        if (error != std::errc() || version.numbers[count] < 0) return std::nullopt;
        ++count;
        at = next;
        if (at == end) return count >= 2 ? std::optional(version) : std::nullopt;
        if (*at++ != '.') return std::nullopt;
    }
    // Reached when a point follows the fourth number, as in "1.2.3.4.5".
    return std::nullopt;
}

std::string Version::Text() const {
    std::string text;
    for (const int number : numbers)
        if (number >= 0) text += (text.empty() ? "" : ".") + std::to_string(number);
    return text;
}

}  // namespace game
