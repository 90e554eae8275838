#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "game/databases/localization_service.h"
#include "game/databases/written_text.h"

namespace data_build {

// Adds the text in both languages. Throws when one is missing, or when they differ in the values or pictures within.
void AddText(std::vector<game::DBLocalization>& rows, const std::string& key, const game::WrittenText& text);

// The texts of the screens, a file for each subject, each with texts by their keys.
std::vector<game::DBLocalization> ReadTexts(const std::filesystem::path& folder);

}  // namespace data_build
