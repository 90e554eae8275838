#pragma once

#include <string>
#include <string_view>

namespace game {

// Where the player's own pictures lie.
class PlayerFolders {
public:
    static std::string PlayerDirectoryPath();
    static std::string ScreenshotsPath();
    static std::string userMediaPath();

    static std::string ScreenshotRoomPath(int roomIndex);
    static std::string ScreenshotSaveRoomPath(int roomIndex);
    // The name may come from another device. Only a plain one is a file here; for any other there is no picture: "".
    static std::string ScreenshotCustomRoomPath(std::string_view fileName);

    static std::string DatabaseUserDataEditorPath();
    static std::string DatabaseDialogsEditorPath();
    static std::string DatabaselocalizationEditorPath();
};

}  // namespace game
