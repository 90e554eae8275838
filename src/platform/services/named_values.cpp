/*
 * Writes named values as one JSON object, in the order in which they stand, so an id "a" and a
 * count of 2 give {"id":"a","count":2}, and no values give {}.
 */
#include "platform/services/named_values.h"

#include <fmt/chrono.h>

#include <chrono>

#include "platform/json_value.h"

namespace services {
namespace {

// The visit needs a call for every type that a value can hold, so a new type needs one here too.
struct Write {
    std::string& out;

    void operator()(std::monostate) const { out += "null"; }
    void operator()(bool value) const { out += value ? "true" : "false"; }
    void operator()(int value) const { out += std::to_string(value); }
    void operator()(std::int64_t value) const { out += std::to_string(value); }
    void operator()(double value) const { platform::WriteJsonNumber(out, value); }
    void operator()(const std::string& value) const { platform::WriteJsonText(out, value); }
    void operator()(platform::WallClock::Instant value) const {
        // Written in UTC, as the Z says.
        out += fmt::format("\"{:%FT%TZ}\"", fmt::gmtime(value));
    }
};

}  // namespace

std::string WriteJson(const NamedValues& values) {
    std::string out = "{";
    for (const auto& [name, value] : values) {
        // More than the opening brace means that a member came before.
        if (out.size() > 1) out += ',';
        platform::WriteJsonText(out, name);
        out += ':';
        std::visit(Write{out}, value);
    }
    return out + '}';
}

}  // namespace services
