/*
 * Finds out which source files differ from what the list of changes last recorded, and adds up the
 * counts into versions. The constructor fills two maps with the same kind of keys: one from the
 * list, one with digests of the files on disk. Uncounted compares them; Check throws if anything
 * is left over, and Count raises the numbers and writes the list. Version reads only the counts
 * from the list, so it says nothing about uncounted changes.
 */
#include "data_build/source_changes.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <stdexcept>

#include "platform/files.h"
#include "platform/json_value.h"
#include "platform/services/local/digest.h"

namespace data_build {
namespace {

namespace fs = std::filesystem;
using platform::Files;

constexpr const char* ListName = "changes.json";

}  // namespace

SourceChanges::SourceChanges(const fs::path& contentFolder) : content(contentFolder) {
    try {
        // Two people's changes to the list can leave it unreadable after a merge, so an error in
        // its JSON comes with advice on how to mend it.
        ReadCounted();
    } catch (const platform::JsonError& error) {
        throw std::runtime_error(
            fmt::format("{}: {}\nWhere the changes of two people meet, keep the larger number and "
                        "either digest, then run scripts/count_changes.",
                        (content / ListName).string(), error.what()));
    }
    // Names a file by its path below the content folder, such as levels/editor_43.json, as the
    // list does and as Version expects. Files of other kinds are passed over.
    const auto add = [&](const fs::path& file) {
        if (file.extension() == ".json")
            present[file.lexically_relative(content)] = services::Digest(Files::Read(file).value()).substr(0, 16);
    };
    for (const char* folder : {"levels", "texts", "story"})
        for (const auto& file : fs::directory_iterator(content / folder)) add(file);
    add(content / "settings" / "levels_container.json");
}

void SourceChanges::ReadCounted() {
    const auto text = Files::Read(content / ListName);
    // Without a list each source is uncounted, and Count makes the first list.
    if (!text) return;
    const platform::StrictReading strict;
    const platform::JsonDocument document(*text);
    const platform::JsonValue list = document.Root();
    for (std::size_t i = 0; i < list.MemberCount(); ++i) {
        const platform::JsonValue source = list.MemberAt(i);
        counted[std::string(source.Key())] = {static_cast<int>(source.Member("changes").value().Whole(1, INT32_MAX)),
                                              source.Member("digest").value().Text()};
    }
}

// Looks from both sides: first for files that are new or have another digest, then for listed
// files that are gone. A listed file with an empty digest is a loss already counted, so it isn't
// named again.
std::vector<std::string> SourceChanges::Uncounted() const {
    std::vector<std::string> names;
    for (const auto& [name, digest] : present)
        if (const auto source = counted.find(name); source == counted.end() || source->second.digest != digest)
            names.push_back(name);
    for (const auto& [name, source] : counted)
        if (!source.digest.empty() && !present.contains(name)) names.push_back(name);
    return names;
}

void SourceChanges::Check() const {
    const std::vector<std::string> names = Uncounted();
    if (names.empty()) return;
    throw std::runtime_error(fmt::format(
        "Changed, but players who have the present version would never see it: {}\nRun scripts/count_changes.",
        fmt::join(names, ", ")));
}

void SourceChanges::Count() {
    const std::vector<std::string> uncounted = Uncounted();
    if (uncounted.empty()) return;  // a newer file would have the databases made anew
    for (const std::string& name : uncounted) {
        // A new name starts from 0 and so gets 1. A file that is gone keeps its entry: after 3
        // changes its removal makes 4, and its return would make 5. Dropping the entry would let
        // the version fall.
        ++counted[name].changes;
        counted[name].digest = present.contains(name) ? present[name] : "";
    }
    std::string text = "{";  // an entry over several lines, so that changes of several people merge
    for (const auto& [name, source] : counted) {
        text += text == "{" ? "\n  " : ",\n  ";
        platform::WriteJsonText(text, name);
        text += fmt::format(": {{\n    \"changes\": {},\n    \"digest\": \"{}\"\n  }}", source.changes, source.digest);
    }
    Files::Write(content / ListName, text + "\n}\n");
}

// Compares only beginnings, so a folder is given with its slash. With counts of 2 and 1 below
// levels/ and 3 for the settings file, asking for both places gives 6. Removed files still count.
int SourceChanges::Version(std::initializer_list<std::string_view> places) const {
    int version = 0;
    for (const auto& [name, source] : counted)
        if (std::ranges::any_of(places, [&, &file = name](std::string_view place) { return file.starts_with(place); }))
            version += source.changes;
    return version;
}

}  // namespace data_build
