/*
 * Looks texts up through one replaceable function and counts its replacements, so that a text kept
 * elsewhere can be known as outdated.
 */
#include "platform/stage/texts.h"

#include "platform/stage/content_files.h"

namespace stage {
namespace {

Texts::Source source;
unsigned edition = 0;

}  // namespace

void Texts::SetSource(Source newSource) {
    source = std::move(newSource);
    ++edition;
}

// Before a source is set, no key has a text.
std::optional<std::string> Texts::Find(std::string_view key) { return source ? source(key) : std::nullopt; }

std::string Texts::Of(std::string_view key) {
    if (auto text = Find(key)) return *std::move(text);
    static MissingNames missing("text");
    missing.Warn(key);
    return std::string(key);
}

unsigned Texts::Edition() { return edition; }

}  // namespace stage
