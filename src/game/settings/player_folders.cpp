/*
 * Builds the paths of the files and folders that stand under "hotels" in the platform's data
 * folder. Each call puts its text together anew from PlayerDirectoryPath or the data folder
 * itself; nothing here creates a folder or looks whether a file exists.
 */
#include "game/settings/player_folders.h"

#include <fmt/core.h>

#include "platform/files.h"

namespace game::UserData {

std::string PlayerDirectoryPath() { return platform::Files::DataFolder().string() + "/hotels/"; }
std::string ScreenshotsPath() { return PlayerDirectoryPath() + "/screenshots/"; }
std::string userMediaPath() { return PlayerDirectoryPath() + "/media/"; }

std::string ScreenshotRoomPath(int roomIndex) { return fmt::format("{}Room_{}.png", ScreenshotsPath(), roomIndex); }

std::string ScreenshotSaveRoomPath(int roomIndex) {
    return (platform::Files::DataFolder() / fmt::format("hotels/screenshots/Room_{}.png", roomIndex)).string();
}

std::string ScreenshotCustomRoomPath(std::string_view fileName) {
    // The length 3 is given because the set holds a zero character, at which a plain literal would
    // end. With it, "a/b", "..\\a" and a name with a zero inside all give "".
    const bool isPlain = !fileName.empty() && fileName != "." && fileName != ".." &&
                         fileName.find_first_of(std::string_view("/\\\0", 3)) == std::string_view::npos;
    return isPlain ? ScreenshotsPath().append(fileName) : "";
}

std::string DatabaseUserDataEditorPath() { return PlayerDirectoryPath() + "userdata.db"; }
std::string DatabaseDialogsEditorPath() { return PlayerDirectoryPath() + "dialogs.db"; }
std::string DatabaselocalizationEditorPath() { return PlayerDirectoryPath() + "localization.db"; }

}  // namespace game::UserData
