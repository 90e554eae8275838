#pragma once

#include <array>
#include <compare>
#include <optional>
#include <string>
#include <string_view>

namespace game {

// A version such as 1.5.0, compared number by number. What a text leaves out is lower than 0.
struct Version {
    std::array<int, 4> numbers{0, 0, -1, -1};

    static std::optional<Version> Read(std::string_view text);  // two to four numbers with points between them
    std::string Text() const;
    auto operator<=>(const Version&) const = default;
};

}  // namespace game
