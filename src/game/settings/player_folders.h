#pragma once

#include <string>
#include <string_view>

// Paths in the player's folder.
namespace game::UserData {

std::string PlayerDirectoryPath();
std::string ScreenshotsPath();
std::string userMediaPath();

std::string ScreenshotRoomPath(int roomIndex);
std::string ScreenshotSaveRoomPath(int roomIndex);
// The name may come from another device. Only a plain one is a file here; for any other there is no picture: "".
std::string ScreenshotCustomRoomPath(std::string_view fileName);

std::string DatabaseUserDataEditorPath();
std::string DatabaseDialogsEditorPath();
std::string DatabaselocalizationEditorPath();

}  // namespace game::UserData
