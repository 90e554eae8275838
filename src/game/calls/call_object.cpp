/*
 * Stores a JSON object as member names with ready-made value text, joins them on demand, and
 * splits a parsed object back into such members.
 */
#include "game/calls/call_object.h"

#include <fmt/format.h>

#include <cmath>

#include "platform/json_value.h"

namespace game {

std::string CallObject::Written(std::string_view value) {
    std::string text;
    platform::WriteJsonText(text, value);
    return text;
}

// JSON has no infinity or NaN, so both are written as null.
std::string CallObject::Written(double value) { return std::isfinite(value) ? fmt::format("{}", value) : "null"; }

std::string CallObject::Text() const {
    std::string text = "{";
    for (const auto& [name, value] : texts) {
        // The text starts as one brace, so a size above 1 means that a member precedes this one.
        if (text.size() > 1) text += ',';
        platform::WriteJsonText(text, name);
        text.append(":").append(value);
    }
    return text + '}';
}

CallObject CallObject::Read(std::string_view json) {
    const platform::JsonDocument document(json);
    const platform::JsonValue root = document.Root();
    CallObject object;
    for (std::size_t i = 0; i < root.MemberCount(); ++i) {
        const platform::JsonValue member = root.MemberAt(i);
        // A nested object or list stays as text and is not taken apart further.
        object.texts.Ensure(std::string(member.Key())) = member.Written();
    }
    return object;
}

}  // namespace game
