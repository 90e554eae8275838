#include "platform/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

namespace platform {
namespace {

int Open(const std::filesystem::path& folder) {
    std::error_code error;  // without a place for its files, the game runs all the same
    create_directories(folder, error);
    return open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
}

}  // namespace

FolderLock::FolderLock(const std::filesystem::path& folder)
    : file(Open(folder)), isTaken(file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {}

FolderLock::~FolderLock() {
    if (file >= 0) close(file);
}

}  // namespace platform
