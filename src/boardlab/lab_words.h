/*
 * Reads typed values and enum members from words, and throws a std::runtime_error that names what
 * is missing or unknown.
 */
#pragma once

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <istream>
#include <stdexcept>
#include <string>
#include <string_view>

#include "platform/named_enum.h"

namespace boardlab {

template <typename T>
T Next(std::istream& words, const char* what) {
    T value{};
    if (!(words >> value)) throw std::runtime_error(fmt::format("{} is missing", what));
    return value;
}

// The member that a word names, in whatever case; a rule may go without its number.
template <platform::NamedEnum Enum>
Enum ByWord(std::string_view word) {
    const auto same = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    for (const auto& member : platform::EnumMembers<Enum>) {
        std::string_view name = member.name;
        // The word "tap" finds a member Tap2: the name ends in a digit and is one character
        // longer, so the digit is dropped before comparing. "tap2" matches the whole name.
        if (std::isdigit(static_cast<unsigned char>(name.back())) && name.size() == word.size() + 1)
            name.remove_suffix(1);
        if (std::ranges::equal(name, word, same)) return member.value;
    }
    throw std::runtime_error(fmt::format("nothing is called '{}'", word));
}

}  // namespace boardlab
