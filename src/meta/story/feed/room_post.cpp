#include "meta/story/feed/room_post.h"

#include <fmt/core.h>

#include <filesystem>

#include "game/settings/player_folders.h"
#include "platform/asked_names.h"

namespace meta {

const stage::Sprite* PictureOf(const game::UserInstagramPostModel& post) {
    const std::string name = post.screenshotName.value_or("");
    const std::string file =
        game::UserData::ScreenshotCustomRoomPath(name.ends_with(".png") ? name : fmt::format("Room_{}.png", name));
    std::error_code unknown;
    const bool isHere = !file.empty() && std::filesystem::is_regular_file(file, unknown);
    const stage::Sprite* taken = isHere ? stage::Sprites::FromFile(file) : nullptr;
    return taken ? taken : stage::Sprites::Find("garden"_picture);
}

}  // namespace meta
