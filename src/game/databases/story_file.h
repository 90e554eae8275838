#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "game/databases/written_text.h"

// The story of a room as people write it; "Dialogs.db" is made of these. content/story/README.md shows one.
namespace game {

struct StoryAnswer {
    std::string en;
    std::string ru;
    DialogAuthorEmotion emotion = DialogAuthorEmotion::Unset;
    std::optional<int> nextMessageId;  // none: the next line
    int mediaId = -1;
    std::string roomScreenshot;
    int crystalPrice = -1;
    std::optional<WrittenText> shortAnswer;
    float timeToStartWrite = 0.5F;
    float timeToShow = -1;
};

struct StoryLine : StoryAnswer {
    std::optional<int> id;  // none: one more than the line before
    std::string author;
    bool waitedMessage = false;
    bool isStaged = false;  // the game does more at this line than say it, and that is meant
    std::optional<float> deleteDuration;
    std::vector<StoryAnswer> answers;
};

struct StoryPassage {
    int iterationId = -1;
    int dialogId = -1;
    DialogType dialogType = DialogType::Dialog;
    std::vector<StoryLine> lines;
};

struct StoryFile {
    bool IsEvent() const { return roomId < 0; }
    void ForEachLine(const std::function<void(int id, const StoryLine& line)>& visit) const;

    int roomId = -1;
    std::vector<StoryPassage> passages;
    platform::OrderedMap<std::string, WrittenText> texts;
};

StoryFile ReadStoryFile(const std::filesystem::path& file);

}  // namespace game
