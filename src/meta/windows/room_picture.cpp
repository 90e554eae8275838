/*
 * Takes a picture from the game's own sprites or else starts loading it as a file, whose result
 * Sprite reads later.
 */
#include "meta/windows/room_picture.h"

#include "platform/log.h"

namespace meta {

RoomPicture::RoomPicture(const std::string& key) {
    // An empty key counts as coming with the game, so nothing is loaded and sprite stays null.
    if (!ComesWithGame(key))
        file = services::Content::Here().Load(key);
    else if (!key.empty())
        sprite = stage::Sprites::Find(key);
}

const stage::Sprite* RoomPicture::Sprite() const {
    if (!file) return sprite;
    if (file->HasSucceeded()) return stage::Sprites::FromFile(file->Answer());
    platform::LogWarning("A picture of the room is missing: {}", file->Failure());
    return nullptr;
}

}  // namespace meta
