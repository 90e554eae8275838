#include "platform/preferences.h"

#include <nlohmann/json.hpp>

#include "platform/files.h"
#include "platform/json_text.h"
#include "platform/log.h"
#include "platform/routine.h"

namespace platform {
namespace {

using nlohmann::json;

struct Loaded {
    Files::Path file;
    json values = json::object();
    bool isKept = true;  // false when the file is there but can't be read: writing would lose it
    bool isSaved = true;
};

// Read again when another data folder is set.
Loaded& Current() {
    static Loaded loaded;
    const Files::Path file = Files::DataFolder() / "preferences.json";
    if (loaded.file == file) return loaded;
    loaded = {file};
    try {
        const std::optional<std::string> text = Files::Read(file);
        if (!text) return loaded;
        json values = ParseIfJson(*text);
        if (values.is_object()) {
            loaded.values = std::move(values);
            return loaded;
        }
        const Files::Path aside = file.string() + ".broken";
        std::filesystem::rename(file, aside);
        LogWarning("The preferences could not be understood and start anew; the old ones are kept in {}",
                   aside.string());
    } catch (const std::exception& error) {
        LogWarning("The preferences can't be read, and what is set now holds until the program ends: {}", error.what());
        loaded.isKept = false;
    }
    return loaded;
}

template <typename T>
T Get(std::string_view key, T otherwise, bool (json::*isRight)() const) {
    const json& values = Current().values;
    const auto found = values.find(key);
    return found != values.end() && ((*found).*isRight)() ? found->template get<T>() : otherwise;
}

void Write(Loaded& loaded) {
    const std::string text = TextOfJson(loaded.values, 1);
    try {
        Files::Write(loaded.file, text, Files::Readers::OwnerOnly);
        loaded.isSaved = true;
    } catch (const std::exception& error) {
        if (std::exchange(loaded.isSaved, false)) LogWarning("The preferences can't be written yet: {}", error.what());
    }
}

Routine WaitForRoom() {
    constexpr double BetweenTries = 5;
    while (!Current().isSaved) {
        co_await RealSeconds(BetweenTries);
        if (!Current().isSaved) Write(Current());
    }
}

void Save(json changed) {
    static Running waiting;
    Loaded& loaded = Current();
    if (changed == loaded.values && loaded.isSaved) return;
    loaded.values = std::move(changed);
    if (!loaded.isKept) return;
    Write(loaded);
    if (!loaded.isSaved && !waiting) waiting = StartTask(WaitForRoom());
}

template <typename T>
void Set(std::string_view key, T value) {
    json changed = Current().values;
    changed[std::string(key)] = value;
    Save(std::move(changed));
}

}  // namespace

bool Preferences::Has(std::string_view key) { return Current().values.contains(key); }

std::string Preferences::Text(std::string_view key, std::string_view otherwise) {
    return Get(key, std::string(otherwise), &json::is_string);
}
int Preferences::Whole(std::string_view key, int otherwise) { return Get(key, otherwise, &json::is_number_integer); }
double Preferences::Number(std::string_view key, double otherwise) { return Get(key, otherwise, &json::is_number); }

void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
void Preferences::SetWhole(std::string_view key, int value) { Set(key, value); }
void Preferences::SetNumber(std::string_view key, double value) { Set(key, value); }

void Preferences::Delete(std::string_view key) {
    json changed = Current().values;
    changed.erase(std::string(key));
    Save(std::move(changed));
}

void Preferences::DeleteAll() { Save(json::object()); }

}  // namespace platform
