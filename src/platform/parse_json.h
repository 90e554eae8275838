#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace platform {

enum class Notes { AreFaults, ArePassedOver };  // those after "//"

// Parses what people write. Throws JsonError with the line, and at a name that stands twice in one object: what came
// first would be lost.
nlohmann::ordered_json ParseOwnJson(std::string_view text, Notes notes = Notes::AreFaults);

// The line of the value at a way such as "passages[2].lines[0].author". 0 when nothing is there, or the text has no
// line break.
int LineOf(std::string_view way, std::string_view text);

}  // namespace platform
