#pragma once

#include <filesystem>

namespace data_build {

// Makes databases/ with "Levels.db", "Dialogs.db", "Localization.db" and their versions, and host/ with what can be
// downloaded.
void BuildData(const std::filesystem::path& content, const std::filesystem::path& built);

}  // namespace data_build
