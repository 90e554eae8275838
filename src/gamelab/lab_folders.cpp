/*
 * Points the game's data and content folders elsewhere while a LabFolders lives, and puts the
 * previous paths back in the destructor. The data folder is set first and then locked, so that a
 * second game on it is refused. Merged content is built from links in two passes, the game's own
 * files first and the given folder second, so that the latter win.
 */
#include "gamelab/lab_folders.h"

#include <stdexcept>

#include "platform/files.h"

namespace gamelab {
namespace {

namespace fs = std::filesystem;
using platform::Files;

// Puts links to all files of a folder into another place, where they replace those of the same name.
void Lay(const fs::path& over, const fs::path& place) {
    if (!fs::is_directory(over)) throw std::runtime_error(over.string() + " is no folder");
    for (const auto& entry : fs::recursive_directory_iterator(over, fs::directory_options::follow_directory_symlink)) {
        const fs::path link = place / entry.path().lexically_relative(over);
        if (entry.is_directory()) {
            fs::create_directories(link);
        } else {
            // create_symlink fails on a name that exists, so the link of an earlier pass has to go
            // first.
            fs::remove(link);
            fs::create_symlink(fs::absolute(entry.path()), link);
        }
    }
}

}  // namespace

LabFolders::LabFolders(const LabOptions& options)
    : dataBefore(Files::DataFolder()), contentBefore(Files::ContentFolder()) {
    // Data without a folder and merged content both need a place of their own; given data alone
    // does not.
    if (options.data.empty() || !options.content.empty()) own.emplace();
    Files::SetDataFolder(options.data.empty() ? *own / "data" : fs::absolute(options.data));
    if (onlyGame.emplace(Files::DataFolder()).IsTaken())
        throw std::runtime_error("a game is running in " + Files::DataFolder().string());
    if (options.content.empty()) return;
    Lay(contentBefore, *own / "content");
    Lay(options.content, *own / "content");
    Files::SetContentFolder(*own / "content");
}

LabFolders::~LabFolders() {
    Files::SetDataFolder(dataBefore);
    Files::SetContentFolder(contentBefore);
}

}  // namespace gamelab
