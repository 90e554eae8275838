#pragma once

#include <string>
#include <string_view>

#include "platform/settings.h"

namespace platform {

// The one shared instance of a record of settings. The source file that lists the record's members defines it:
//     template <>
//     Lamps& platform::Settings<Lamps>() { return SharedSettings<Lamps>("lamps"); }
template <typename Record>
Record& Settings();

// Read at the first call from content/settings/<name>.json.
template <typename Record>
Record& SharedSettings(std::string_view name) {
    static Record settings = LoadSettings<Record>(Files::ContentFolder() / "settings" / (std::string(name) + ".json"));
    return settings;
}

}  // namespace platform
