#pragma once

#include <filesystem>

namespace platform {

// Keeps a folder for itself, until it or its program ends in whatever way.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder);  // makes it too
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

    bool IsTaken() const { return isTaken; }  // by another lock

private:
    int file;
    bool isTaken;
};

}  // namespace platform
