#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

// Makes json and ordered_json of a text, and a text of them. Parser and writer of the library take the compiler as long
// as a whole file of ours, so most callers share those that json_text.cpp compiles.
namespace platform {

template <typename Json = nlohmann::json>
Json ParseJson(std::string_view text);  // throws when the text is no JSON
template <typename Json = nlohmann::json>
Json ParseIfJson(std::string_view text);  // null when the text is no JSON

constexpr int InOneLine = -1;
template <typename Json>
std::string TextOfJson(const Json& value,
                       int indent = InOneLine);  // replaces what is no UTF-8: it couldn't be read back

}  // namespace platform
