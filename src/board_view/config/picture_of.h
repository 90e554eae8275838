#pragma once

#include "platform/content_names.h"
#include "platform/ordered_map.h"

namespace board_view {

using PicturesByLives = platform::OrderedMap<int, platform::PictureName>;

// Who has more lives than there are pictures looks as strong as can be. No picture without lives.
inline platform::PictureName PictureOf(int lives, const PicturesByLives& pictures) {
    platform::PictureName found;
    int nearest = 0;
    for (const auto& [strength, picture] : pictures) {
        if (lives <= 0 || strength > lives || strength < nearest) continue;
        nearest = strength;
        found = picture;
    }
    return found;
}

}  // namespace board_view
