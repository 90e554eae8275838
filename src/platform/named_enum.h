/*
 * Gives enums a table of their members' names and values, made while compiling. The macros keep
 * the member list as text in MembersAsWritten, ReadEnumMembers takes that text apart, and
 * EnumMembers holds the result, which the lookups below walk from the front.
 */
#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <string>
#include <string_view>

// An enum whose members are known by name when the program runs. Values are written as plain numbers or left out:
//     NAMED_ENUM(Fruit, None = -1, Apple, Pear = 4);
// A class declares one of its own with NAMED_MEMBER_ENUM.
#define NAMED_ENUM(Name, ...)                                                                   \
    enum class Name : int;                                                                      \
    [[maybe_unused]] constexpr std::string_view MembersAsWritten(Name) { return #__VA_ARGS__; } \
    enum class Name : int { __VA_ARGS__ }

// As a friend the function is no member of the class, so a plain call with a value of the enum
// still finds it by its argument.
#define NAMED_MEMBER_ENUM(Name, ...)                                                  \
    enum class Name : int;                                                            \
    friend constexpr std::string_view MembersAsWritten(Name) { return #__VA_ARGS__; } \
    enum class Name : int { __VA_ARGS__ }

namespace platform {

template <typename Enum>
concept NamedEnum = requires(Enum value) {
    MembersAsWritten(value);
};

template <typename Enum>
struct EnumMember {
    Enum value;
    std::string_view name;
};

template <NamedEnum Enum>
consteval auto ReadEnumMembers() {
    // Enum() only picks the overload; its value plays no part.
    constexpr std::string_view text = MembersAsWritten(Enum());
    // One entry per comma and one more, so the list must not end with a comma: the empty entry
    // would have no name and stop the compiler.
    std::array<EnumMember<Enum>, std::ranges::count(text, ',') + 1> members{};
    std::size_t at = 0;
    // One below the first value, as each entry adds 1 unless it names its own: None = -1, Apple,
    // Pear = 4 gives -1, 0 and 4.
    int value = -1;
    for (auto& member : members) {
        // For the last entry find gives npos, and substr cuts the length down to what is left.
        const std::string_view entry = text.substr(at, text.find(',', at) - at);
        at += entry.size() + 1;
        const std::size_t first = entry.find_first_not_of(' ');
        member.name = entry.substr(first, entry.find_first_of(" =", first) - first);
        ++value;
        if (const std::size_t equals = entry.find('='); equals != entry.npos) {
            value = 0;
            for (const char digit : entry.substr(equals + 1)) {
                if (digit == ' ' || digit == '-') continue;
                // This runs only in the compiler, where a throw becomes an error. It refuses
                // values such as 1 << 2 or the name of another member.
                if (digit < '0' || digit > '9') throw "the value of a named member is a plain number";
                value = value * 10 + (digit - '0');
            }
            if (entry.find('-') != entry.npos) value = -value;
        }
        member.value = static_cast<Enum>(value);
    }
    return members;
}

// Every member in the order of its declaration.
template <NamedEnum Enum>
inline constexpr auto EnumMembers = ReadEnumMembers<Enum>();

template <NamedEnum Enum>
constexpr bool IsMember(Enum value) {
    return std::ranges::find(EnumMembers<Enum>, value, &EnumMember<Enum>::value) != EnumMembers<Enum>.end();
}

// The member's name; the number of a value that is no member.
template <NamedEnum Enum>
std::string NameOf(Enum value) {
    // When two members share a value, the first declared gives the name.
    const auto found = std::ranges::find(EnumMembers<Enum>, value, &EnumMember<Enum>::value);
    return found == EnumMembers<Enum>.end() ? std::to_string(static_cast<int>(value)) : std::string(found->name);
}

// The name must match exactly, in its case too. A number that NameOf wrote for a value without a
// name is not read back.
template <NamedEnum Enum>
std::optional<Enum> MemberNamed(std::string_view name) {
    const auto found = std::ranges::find(EnumMembers<Enum>, name, &EnumMember<Enum>::name);
    if (found == EnumMembers<Enum>.end()) return std::nullopt;
    return found->value;
}

}  // namespace platform
