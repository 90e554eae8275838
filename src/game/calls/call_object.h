/*
 * Builds JSON objects whose values are turned into text at the moment they are set. An overload
 * picked by the value's type does the writing, and the finished text adds only names, colons and
 * commas. A nested object is therefore a snapshot: fill it before setting it into another.
 */
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/named_enum.h"
#include "platform/ordered_map.h"

namespace game {

// A JSON object that is put together member by member. Members keep their order, also when one is set again.
class CallObject {
public:
    static CallObject Read(std::string_view json);  // throws platform::JsonError

    template <typename Value>
    CallObject& Set(std::string_view name, const Value& value) {
        texts.Ensure(std::string(name)) = Written(value);
        return *this;
    }
    void Remove(std::string_view name) { texts.Remove(std::string(name)); }
    bool Has(std::string_view name) const { return texts.Has(std::string(name)); }
    std::string Text() const;

private:
    static std::string Written(std::nullptr_t) { return "null"; }
    static std::string Written(const CallObject& value) { return value.Text(); }
    static std::string Written(std::string_view value);
    static std::string Written(const std::string& value) { return Written(std::string_view(value)); }
    // A literal would otherwise suit the string_view and the string overload equally well, and the
    // call would be ambiguous.
    static std::string Written(const char* value) { return Written(std::string_view(value)); }
    static std::string Written(double value);
    template <typename Value>
    requires std::is_arithmetic_v<Value> || platform::NamedEnum<Value>
    static std::string Written(Value value) {
        // bool has to come first: it is arithmetic too, and std::to_string would write 1 for true.
        if constexpr (std::same_as<Value, bool>)
            return value ? "true" : "false";
        else if constexpr (std::floating_point<Value>)
            return Written(double{value});
        else if constexpr (platform::NamedEnum<Value>)
            return Written(platform::NameOf(value));
        else
            return std::to_string(value);
    }
    // An empty optional still leaves its member in the object, as null.
    template <typename Value>
    static std::string Written(const std::optional<Value>& value) {
        return value ? Written(*value) : "null";
    }

    platform::OrderedMap<std::string, std::string> texts;  // each value as it is written
};

// A part of a call about one subject.
struct CallSection {
    // Only a view, so the characters behind it must outlive the section.
    std::string_view key;
    CallObject object;
};
using CallSections = std::vector<CallSection>;

}  // namespace game
