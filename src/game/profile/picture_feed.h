#pragma once

#include <string>

#include "game/profile/profile_store.h"

namespace game {

// The posts about finished rooms.
class PictureFeed {
public:
    static Records<UserInstagramPostModel>& GetInstagramPosts();
    static bool IsInstagramPostExist(int roomId);
    static void AddInstagramPost(int roomId, const std::string& screenshotName);
    static void SetViewedInstagramPost();  // the current room's
};

}  // namespace game
