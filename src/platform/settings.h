#pragma once

#include "platform/files.h"
#include "platform/json_record.h"
#include "platform/log.h"

namespace platform {

// Reads a record of settings. What the file does not name keeps its default; a file that can't be read leaves all of
// them.
template <typename Record>
Record LoadSettings(const Files::Path& file, const Record& defaults = Record()) {
    Record settings = defaults;
    try {
        if (const auto text = Files::Read(file)) ReadJson(*text, settings);
        return settings;
    } catch (const std::exception& error) {
        LogError("The settings in {} can't be read: {}", file.string(), error.what());
        return defaults;
    }
}

}  // namespace platform
