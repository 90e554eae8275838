#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

// The text of JSON and back, for json and ordered_json. Parser and writer of the library take the compiler as long as a
// whole file of ours, so they are called in one place.
namespace platform {

template <typename Json = nlohmann::json>
Json ParseJson(std::string_view text);  // throws when it is none
template <typename Json = nlohmann::json>
Json ParseIfJson(std::string_view text);  // null when it is none

constexpr int InOneLine = -1;
template <typename Json>
std::string TextOfJson(const Json& value,
                       int indent = InOneLine);  // replaces what is no UTF-8: it couldn't be read back

}  // namespace platform
