/*
 * Builds the paths of the player's pictures, media and editor databases as text below the
 * platform's data folder. Nothing here creates a folder or checks that a file exists.
 */
#include "game/profile/player_folders.h"

#include <fmt/core.h>

#include "platform/files.h"

namespace game {

std::string PlayerFolders::PlayerDirectoryPath() { return platform::Files::DataFolder().string() + "/hotels/"; }
std::string PlayerFolders::ScreenshotsPath() { return PlayerDirectoryPath() + "/screenshots/"; }
std::string PlayerFolders::userMediaPath() { return PlayerDirectoryPath() + "/media/"; }

std::string PlayerFolders::ScreenshotRoomPath(int roomIndex) {
    return fmt::format("{}Room_{}.png", ScreenshotsPath(), roomIndex);
}

// Leads to the same file as ScreenshotRoomPath(), but joins the parts as a filesystem path before
// making it text.
std::string PlayerFolders::ScreenshotSaveRoomPath(int roomIndex) {
    return (platform::Files::DataFolder() / fmt::format("hotels/screenshots/Room_{}.png", roomIndex)).string();
}

std::string PlayerFolders::ScreenshotCustomRoomPath(std::string_view fileName) {
    // The length 3 is given because the set contains a zero character, which would otherwise end
    // it. "Room_3.png" passes; "a/b.png" and ".." don't.
    const bool isPlain = !fileName.empty() && fileName != "." && fileName != ".." &&
                         fileName.find_first_of(std::string_view("/\\\0", 3)) == std::string_view::npos;
    return isPlain ? ScreenshotsPath().append(fileName) : "";
}

std::string PlayerFolders::DatabaseUserDataEditorPath() { return PlayerDirectoryPath() + "userdata.db"; }
std::string PlayerFolders::DatabaseDialogsEditorPath() { return PlayerDirectoryPath() + "dialogs.db"; }
std::string PlayerFolders::DatabaselocalizationEditorPath() { return PlayerDirectoryPath() + "localization.db"; }

}  // namespace game
