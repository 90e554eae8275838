/*
 * Walks JSON content files and their entries for the loaders and turns faults into log lines.
 * ForEachEntry puts the entry's name before an error and throws it on; ForEachContentFile catches
 * it, warns and goes on with the next file. Nested entries build up a path, as in "idle: Eyes:
 * ...".
 */
#include "platform/stage/content_files.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "platform/files.h"
#include "platform/json_text.h"
#include "platform/json_value.h"
#include "platform/known_words.h"
#include "platform/log.h"
#include "platform/parse_json.h"

namespace stage {

void ForEachContentFile(const std::filesystem::path& folder,
                        const std::function<void(const std::string&, const nlohmann::ordered_json&)>& read) {
    // With the error code, a folder that is missing gives an empty walk instead of an exception.
    std::error_code none;
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none))
        if (entry.path().extension() == ".json") files.push_back(entry.path());
    // The directory's own order is unspecified; sorted, files load and warn in the same order each
    // time.
    std::sort(files.begin(), files.end());
    for (const auto& file : files) {
        const std::string name = folder.filename() / file.filename();
        const platform::LogPlace place(name);
        try {
            const std::string text = platform::Files::Read(file).value();
            read(file.stem(), platform::StrictReading::IsOn() ? platform::ParseOwnJson(text)
                                                              : platform::ParseJson<nlohmann::ordered_json>(text));
        } catch (const std::exception& error) {
            platform::LogWarning("left out: {}", error.what());
        }
    }
}

void ForEachEntry(const nlohmann::ordered_json& content,
                  const std::function<void(const std::string&, const nlohmann::ordered_json&)>& read) {
    for (const auto& [name, entry] : content.items()) try {
            read(name, entry);
        } catch (const std::exception& error) {
            throw std::runtime_error(name + ": " + error.what());
        }
}

void AllowOnly(std::initializer_list<std::string_view> keys, const nlohmann::ordered_json& entry) {
    for (const auto& [key, value] : entry.items())
        if (std::find(keys.begin(), keys.end(), key) == keys.end())
            throw std::runtime_error("nobody reads the word " + key + platform::InPlaceOf(key, keys));
}

void MissingNames::Warn(std::string_view name) {
    // emplace reports true only for a name that is new to the set, so a repeated miss stays
    // silent.
    if (warned.emplace(name).second) platform::LogWarning("No {} named {}", kind, name);
}

}  // namespace stage
