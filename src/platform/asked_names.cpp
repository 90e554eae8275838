/*
 * Keeps the list of noted content names and expands names that hold a range of numbers. ReadRange
 * splits such a name into its two limits and the text around them, and Insert joins that text
 * again around one number. Numbered makes a single name this way, AllNumbered the whole series.
 */
#include "platform/asked_names.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace platform {
namespace {

// The views point into the name that was read, so a Range must not outlive it.
struct Range {
    std::string_view before, after;
    int first = 0, last = 0;
};

int Number(std::string_view text) {
    int number = 0;
    const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars stops quietly at the first odd character, so "3x" is caught only by comparing the
    // end.
    if (problem != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("there is no number " + std::string(text));
    return number;
}

Range ReadRange(std::string_view name) {
    const std::size_t open = name.find('{'), dots = name.find("..", open), close = name.find('}', open);
    // Without a '{' open is npos, and both later searches then find nothing as well.
    if (dots == name.npos || close == name.npos || dots > close)
        throw std::runtime_error("there is no range in " + std::string(name));
    // In "bounce_{1..3}" open is 7, dots 9 and close 12, which leaves "1" and "3" as the limits.
    return {name.substr(0, open), name.substr(close + 1), Number(name.substr(open + 1, dots - open - 1)),
            Number(name.substr(dots + 2, close - dots - 2))};
}

std::string Insert(const Range& range, int number) {
    return std::string(range.before) + std::to_string(number) + std::string(range.after);
}

}  // namespace

std::vector<AskedName>& AskedName::All() {
    // Made at the first call, so static initialisers in other files can add names whatever their
    // order.
    static std::vector<AskedName> all;
    return all;
}

bool AskedName::Note(Kind kind, std::string_view name) {
    All().push_back({kind, name});
    return true;
}

std::string Numbered(std::string_view range, int number) {
    const Range known = ReadRange(range);
    return Insert(known, std::clamp(number, known.first, known.last));
}

std::vector<std::string> AllNumbered(std::string_view name) {
    if (name.find("..") == name.npos) return {std::string(name)};
    const Range range = ReadRange(name);
    std::vector<std::string> names;
    for (int number = range.first; number <= range.last; ++number) names.push_back(Insert(range, number));
    return names;
}

}  // namespace platform
