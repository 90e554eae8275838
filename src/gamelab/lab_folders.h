#pragma once

#include "gamelab/lab_options.h"

namespace gamelab {

// The folders that the game uses, for as long as this lives.
class LabFolders {
public:
    explicit LabFolders(const LabOptions& options);
    LabFolders(const LabFolders&) = delete;
    LabFolders& operator=(const LabFolders&) = delete;
    ~LabFolders();

private:
    std::filesystem::path dataBefore, contentBefore;
    std::filesystem::path own;  // what was made for this game alone
};

}  // namespace gamelab
