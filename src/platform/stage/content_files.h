#pragma once

#include <filesystem>
#include <functional>
#include <initializer_list>
#include <nlohmann/json.hpp>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>

#include "platform/json_text.h"

namespace stage {

// Reads every JSON file of a folder and hands it on with its name. One that is broken is left out with a warning.
void ForEachContentFile(const std::filesystem::path& folder,
                        const std::function<void(const std::string& name, const nlohmann::ordered_json&)>& read);

// Hands on each entry of a file with its name, which then begins the message of whatever the reading throws.
void ForEachEntry(const nlohmann::ordered_json& content,
                  const std::function<void(const std::string& name, const nlohmann::ordered_json&)>& read);

// Throws when an entry has other keys, which nobody would read: a misspelt one, mostly.
void AllowOnly(std::initializer_list<std::string_view> keys, const nlohmann::ordered_json& entry);

// What an entry says under a key. Throws when it is no T, or when it is missing and no standard is given.
template <typename T>
T ValueOf(const nlohmann::ordered_json& entry, const char* key) {
    const auto found = entry.find(key);
    if (found == entry.end()) throw std::runtime_error(std::string("\"") + key + "\" is missing");
    try {
        return found->template get<T>();
    } catch (const nlohmann::ordered_json::exception&) {
        throw std::runtime_error(std::string("\"") + key + "\" can't be " + platform::TextOfJson(*found));
    }
}
template <typename T>
T ValueOf(const nlohmann::ordered_json& entry, const char* key, const T& standard) {
    return entry.contains(key) ? ValueOf<T>(entry, key) : standard;
}

// Names that were asked for in vain; each is worth one line in the log.
class MissingNames {
public:
    explicit MissingNames(std::string whatTheyName) : kind(std::move(whatTheyName)) {}
    void Warn(std::string_view name);

private:
    std::string kind;
    std::set<std::string, std::less<>> warned;
};

}  // namespace stage
