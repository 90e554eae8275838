#include "platform/passing_folder.h"

#include <stdlib.h>

#include <chrono>
#include <stdexcept>
#include <string>

namespace platform {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view Prefix = "passing-garden.";

void Remove(const fs::path& folder) {
    std::error_code isLeft;
    fs::remove_all(folder, isLeft);
}

// A new folder may still be without its lock.
void Sweep(const fs::path& place) {
    constexpr std::chrono::hours New(1);
    std::error_code error;
    for (fs::directory_iterator at(place, error), end; !error && at != end; at.increment(error)) {
        std::error_code isGone;
        if (!at->path().filename().string().starts_with(Prefix)) continue;
        const auto age = fs::file_time_type::clock::now() - at->last_write_time(isGone);
        if (!isGone && age > New && !FolderLock(at->path()).IsTaken()) Remove(at->path());
    }
}

fs::path MakeIn(const fs::path& place) {
    Sweep(place);
    std::string name = place / std::string(Prefix).append("XXXXXX");
    if (!mkdtemp(name.data())) throw std::runtime_error("there is no place for a folder in " + place.string());
    return name;
}

}  // namespace

PassingFolder::PassingFolder(const fs::path& place) : fs::path(MakeIn(place)), isUsed(*this) {}
PassingFolder::~PassingFolder() { Remove(*this); }

}  // namespace platform
