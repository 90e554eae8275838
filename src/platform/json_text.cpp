/*
 * Parses and prints JSON with nlohmann, for both its sorted and its insertion-ordered objects.
 */
#include "platform/json_text.h"

#include <nlohmann/json.hpp>

namespace platform {

template <typename Json>
Json ParseJson(std::string_view text) {
    return Json::parse(text);
}

template <typename Json>
Json ParseIfJson(std::string_view text) {
    // Malformed text yields null instead of an exception, just as the text "null" does.
    Json parsed = Json::parse(text, nullptr, /*allow_exceptions=*/false);
    return parsed.is_discarded() ? Json() : parsed;
}

template <typename Json>
std::string TextOfJson(const Json& value, int indent) {
    // Invalid UTF-8 is replaced with U+FFFD, where the default handler would throw; a negative
    // indent prints one line.
    return value.dump(indent, ' ', false, Json::error_handler_t::replace);
}

using nlohmann::json;
using nlohmann::ordered_json;
template json ParseJson(std::string_view text);
template ordered_json ParseJson(std::string_view text);
template json ParseIfJson(std::string_view text);
template ordered_json ParseIfJson(std::string_view text);
template std::string TextOfJson(const json& value, int indent);
template std::string TextOfJson(const ordered_json& value, int indent);

}  // namespace platform
