#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "boardlab/lab_session.h"
#include "meta/start/chosen_levels.h"
#include "platform/stage/screen.h"

namespace boardlab {

// Levels as players see them, with everything around the board.
class ShownLevels {
public:
    // theDialogs names a file with what the characters say, or is empty.
    ShownLevels(std::vector<std::filesystem::path> theFiles, const LabOptions& theOptions, std::string theDialogs)
        : files(std::move(theFiles)), options(theOptions), dialogs(std::move(theDialogs)) {}

    // In a window, with the developers' menu on the function keys.
    void PlayByHand(const std::string& look, bool fillsDisplay) const;
    // Of the first level, with the board in this look, after so many moves of the automatic player.
    void TakePicture(const std::filesystem::path& picture, const std::string& look, int moves) const;

private:
    meta::ChosenLevelsOptions AsInTheGame() const;
    stage::ScreenOptions Screen() const;

    std::vector<std::filesystem::path> files;
    LabOptions options;
    std::string dialogs;
};

}  // namespace boardlab
