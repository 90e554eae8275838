/*
 * Keeps at most one new post per room in the profile and marks posts as viewed.
 */
#include "game/profile/picture_feed.h"

#include "game/profile/profile.h"
#include "game/settings/game_settings.h"

namespace game {

const Records<UserInstagramPostModel>& UserData::GetInstagramPosts() { return Profile().instagram.posts; }

bool UserData::IsInstagramPostExist(int roomId) {
    return FindRecord(GetInstagramPosts(), &UserInstagramPostModel::roomId, roomId);
}

void UserData::AddInstagramPost(int roomId, const std::string& screenshotName) {
    UserInstagramModel& feed = ChangeProfile().instagram;
    // The feed gets its own date only with its first post; later ones leave it alone.
    if (feed.posts.empty()) feed.showDate = GameSettings::Timestamp();
    if (!IsInstagramPostExist(roomId))
        feed.posts.push_back(
            {.roomId = roomId, .screenshotName = screenshotName, .showDate = GameSettings::Timestamp()});
}

void UserData::SetViewedInstagramPost(int roomId) {
    // Looks in the read-only profile first, so an unknown room causes no save and no null pointer
    // is followed.
    if (IsInstagramPostExist(roomId))
        FindRecord(ChangeProfile().instagram.posts, &UserInstagramPostModel::roomId, roomId)->isViewed = true;
}

}  // namespace game
