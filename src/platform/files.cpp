/*
 * Reads, writes and deletes whole files through POSIX calls and holds the folders for data and
 * content. Write stores the bytes in a second file and then renames it over the first, so a reader
 * finds either the old content or the new. Failures throw with the reason from errno, but a
 * missing file is an ordinary answer for Read and nothing to do for Delete.
 */
#include "platform/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <system_error>
#include <utility>

namespace platform {
namespace {

namespace fs = std::filesystem;

// Takes the reason from errno, so no other system call may come between the failure and this.
[[noreturn]] void Fail(const char* what, const fs::path& file) {
    throw std::system_error(errno, std::generic_category(), what + (" " + file.string()));
}

// Closes the file at the end of its scope. It can't be copied, or two owners would close the same
// number. A failed open leaves a negative number, which the caller must test.
class OpenFile {
public:
    OpenFile(const fs::path& path, int flags, mode_t mode = 0) : number(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() {
        if (number >= 0) close(number);
    }
    operator int() const { return number; }

private:
    int number;
};

void WriteAll(int file, std::string_view bytes, const fs::path& name) {
    // One write may take only part of the bytes, so the rest goes round again, as does a call that
    // a signal interrupted.
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written >= 0)
            bytes.remove_prefix(static_cast<std::size_t>(written));
        else if (errno != EINTR)
            Fail("can't write", name);
    }
    // The bytes must be on the disk before the rename, or a crash could leave the final name on an
    // incomplete file.
    if (fsync(file) != 0) Fail("can't write", name);
}

fs::path DefaultDataFolder() {
    // A variable that is set but empty counts as unset.
    if (const char* home = std::getenv("XDG_DATA_HOME"); home && *home) return fs::path(home) / "match3";
    if (const char* home = std::getenv("HOME"); home && *home) return fs::path(home) / ".local/share/match3";
    return fs::current_path() / "data";
}

// It lies in the program's folder or in one above that.
fs::path DefaultContentFolder() {
    std::error_code error;
    // Climbs until the root, which has no relative path and isn't searched itself. If the link
    // can't be read the path is empty, and the loop doesn't start.
    for (fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path(); folder.has_relative_path();
         folder = folder.parent_path())
        if (fs::is_directory(folder / "content", error)) return folder / "content";
    return fs::current_path() / "content";
}

fs::path& DataFolderInUse() {
    static fs::path folder = DefaultDataFolder();
    return folder;
}

fs::path& ContentFolderInUse() {
    static fs::path folder = DefaultContentFolder();
    return folder;
}

}  // namespace

Files::Path Files::DataFolder() { return DataFolderInUse(); }
void Files::SetDataFolder(Path folder) { DataFolderInUse() = std::move(folder); }
Files::Path Files::ContentFolder() { return ContentFolderInUse(); }
void Files::SetContentFolder(Path folder) { ContentFolderInUse() = std::move(folder); }

std::optional<std::string> Files::Read(const Path& file) {
    const OpenFile opened(file, O_RDONLY);
    if (opened < 0) {
        // ENOTDIR means that a part of the path is no folder, so the file can't exist either.
        if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
        Fail("can't read", file);
    }
    std::string bytes;
    struct stat about {};
    // The size is only a hint for the reservation: files in /proc report 0 and still have content,
    // so the loop reads until the end.
    if (fstat(opened, &about) == 0) bytes.reserve(static_cast<std::size_t>(about.st_size) + 1);
    char block[65536];
    while (true) {
        const ssize_t count = read(opened, block, sizeof(block));
        if (count == 0) return bytes;
        if (count > 0)
            bytes.append(block, static_cast<std::size_t>(count));
        else if (errno != EINTR)
            Fail("can't read", file);
    }
}

void Files::Write(const Path& file, std::string_view bytes, Readers readers) {
    if (file.has_parent_path()) fs::create_directories(file.parent_path());
    const Path second = file.string() + ".new";
    // A second file left by an interrupted write would make O_EXCL fail below.
    Delete(second);
    try {
        // The mode counts only when open creates the file, which O_EXCL makes certain.
        const OpenFile opened(second, O_WRONLY | O_CREAT | O_EXCL, readers == Readers::OwnerOnly ? 0600 : 0666);
        if (opened < 0) Fail("can't write", second);
        WriteAll(opened, bytes, second);
    } catch (...) {
        unlink(second.c_str());  // on a full disk it would take the last room
        throw;
    }
    // Both names lie in the same folder, so the rename replaces the old file in one step.
    if (rename(second.c_str(), file.c_str()) != 0) Fail("can't replace", file);
    const OpenFile folder(file.has_parent_path() ? file.parent_path() : ".", O_RDONLY | O_DIRECTORY);
    if (folder >= 0) fsync(folder);  // stores the new name; some file systems can't, and the file is whole all the same
}

void Files::Delete(const Path& file) {
    if (unlink(file.c_str()) != 0 && errno != ENOENT && errno != ENOTDIR) Fail("can't delete", file);
}

}  // namespace platform
