/*
 * Turns a feed post into a sprite: the room's screenshot from the player's folder, else the
 * garden.
 */
#include "meta/story/feed/room_post.h"

#include <fmt/core.h>

#include "game/settings/player_folders.h"
#include "platform/asked_names.h"

namespace meta {

const stage::Sprite* PictureOf(const game::UserInstagramPostModel& post) {
    const std::string name = post.screenshotName.value_or("");
    // A name without the extension is wrapped: "3_1" becomes "Room_3_1.png".
    const stage::Sprite* taken = stage::Sprites::FromFile(
        game::UserData::ScreenshotCustomRoomPath(name.ends_with(".png") ? name : fmt::format("Room_{}.png", name)));
    return taken ? taken : stage::Sprites::Find("garden"_picture);
}

}  // namespace meta
