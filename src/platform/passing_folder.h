#pragma once

#include <filesystem>

#include "platform/folder_lock.h"

namespace platform {

// A new folder with a name of its own, which goes with everything in it when this does. What a killed program has left
// is removed when a later folder is made, after an hour at the earliest.
class PassingFolder : public std::filesystem::path {
public:
    explicit PassingFolder(const std::filesystem::path& place = std::filesystem::temp_directory_path());
    PassingFolder(const PassingFolder&) = delete;
    PassingFolder& operator=(const PassingFolder&) = delete;
    ~PassingFolder();

private:
    FolderLock isUsed;
};

}  // namespace platform
