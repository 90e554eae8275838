#pragma once

#include <filesystem>

namespace platform {

// Keeps a folder for one running program, until that ends in whatever way.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder);  // makes it too
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

    bool IsTaken() const { return isTaken; }  // by another program

private:
    int file;
    bool isTaken;
};

}  // namespace platform
