/*
 * Looks settings up in a map of raw JSON texts, parsing on each call and answering the caller's
 * fallback for what is absent or unfit.
 */
#include "platform/free_values.h"

#include <fmt/format.h>

#include <charconv>

namespace platform {

bool FreeValues::Bool(std::string_view name, bool otherwise) const {
    const std::string* text = texts.Find(std::string(name));
    if (!text || (*text != "true" && *text != "false")) return otherwise;
    return *text == "true";
}

double FreeValues::Number(std::string_view name, double otherwise) const {
    const std::string* text = texts.Find(std::string(name));
    if (!text) return otherwise;
    double value = 0;
    const char* end = text->data() + text->size();
    // The number must use up the whole text: "1.5" gives 1.5, "1.5x" the fallback.
    return std::from_chars(text->data(), end, value).ptr == end ? value : otherwise;
}

void FreeValues::SetNumber(std::string_view name, double value) {
    texts.Ensure(std::string(name)) = fmt::format("{}", value);
}

}  // namespace platform
