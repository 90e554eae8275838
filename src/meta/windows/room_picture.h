#pragma once

#include <optional>
#include <string>

#include "platform/services/content.h"
#include "platform/stage/sprite.h"

namespace meta {

// A picture of a room or a chat by its key: one that comes with the game, or one that is downloaded. It can be awaited:
//     const RoomPicture bed(look.spriteName);
//     co_await bed;
//     view.Show(bed.Sprite(), look.objectPosition);
class RoomPicture {
public:
    explicit RoomPicture(const std::string& key);

    bool IsDone() const { return !file || file->IsDone(); }
    const stage::Sprite* Sprite() const;  // none for an empty key, and when it can't be had

    static bool ComesWithGame(const std::string& key) { return key.empty() || stage::Sprites::Has(key); }

private:
    const stage::Sprite* sprite = nullptr;
    std::optional<services::Request<std::filesystem::path>> file;
};

}  // namespace meta
