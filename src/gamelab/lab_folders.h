#pragma once

#include "gamelab/lab_options.h"
#include "platform/folder_lock.h"
#include "platform/passing_folder.h"

namespace gamelab {

// The folders that the game uses, for as long as this lives. No other game may use the data folder meanwhile.
class LabFolders {
public:
    explicit LabFolders(const LabOptions& options);
    LabFolders(const LabFolders&) = delete;
    LabFolders& operator=(const LabFolders&) = delete;
    ~LabFolders();

private:
    std::filesystem::path dataBefore, contentBefore;
    std::optional<platform::PassingFolder> own;  // what was made for this game alone
    std::optional<platform::FolderLock> onlyGame;
};

}  // namespace gamelab
