#pragma once

#include <filesystem>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "game/databases/localization_service.h"

namespace data_build {

struct Story {
    std::vector<game::DBMessage> messages;
    std::vector<game::DBVariantMessage> answers;
    std::vector<game::DBMessagePattern> patterns;
    std::vector<game::DBLocalization> texts;
    std::vector<game::DBLocalization> shortAnswers;
};

// The story, a file for each room. content/story/README.md shows how one is written.
Story ReadStory(const std::filesystem::path& folder);

}  // namespace data_build
