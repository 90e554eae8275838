#pragma once

#include <string>

#include "platform/asked_names.h"
#include "platform/content_reader.h"
#include "platform/settings.h"

namespace platform {

// The settings in content/settings/<name>.json:
//     ShippedSettings<Lamps, "lamps">()
template <typename Record, WrittenName Name>
Record ShippedSettings();

// The one shared instance of a record of settings. The source file that lists the record's members defines it:
//     template <>
//     Lamps& platform::Settings<Lamps>() { return SharedSettings<Lamps, "lamps">(); }
template <typename Record>
Record& Settings();

// Read at the first call.
template <typename Record, WrittenName Name>
Record& SharedSettings() {
    static Record settings = ShippedSettings<Record, Name>();
    return settings;
}

// ---- What follows is how it is done.

template <typename Record, WrittenName Name>
class SettingsFile {
    static void Check(const Files::Path& file) {
        Record settings;
        const JsonFaults faults = RepairJson(Files::Read(file).value(), settings);
        for (const auto* some : {&faults.unknownKeys, &faults.wrongValues})
            for (const std::string& fault : *some) LogError("{}", fault);
    }
    static inline const ContentReader reader{std::string("settings/") + Name.letters + ".json", Check};

public:
    static Files::Path Path() { return Files::ContentFolder() / reader.place; }
};

// While the content is checked, SettingsFile tells what is wrong in the file, so it isn't said again here.
template <typename Record, WrittenName Name>
Record ShippedSettings() {
    const Files::Path file = SettingsFile<Record, Name>::Path();
    if (!StrictReading::IsOn()) return LoadSettings<Record>(file);
    Record settings;
    try {
        if (const auto text = Files::Read(file)) RepairJson(*text, settings);
    } catch (const JsonError&) {
        return Record();
    }
    return settings;
}

}  // namespace platform
