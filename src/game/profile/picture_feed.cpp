#include "game/profile/picture_feed.h"

#include "game/profile/room_progress.h"
#include "game/settings/game_settings.h"

namespace game {
namespace {

UserInstagramPostModel* Find(int roomId) {
    return FindRecord(Profile().instagram.posts, &UserInstagramPostModel::roomId, roomId);
}

}  // namespace

Records<UserInstagramPostModel>& PictureFeed::GetInstagramPosts() { return Profile().instagram.posts; }
bool PictureFeed::IsInstagramPostExist(int roomId) { return Find(roomId); }

void PictureFeed::AddInstagramPost(int roomId, const std::string& screenshotName) {
    UserInstagramModel& feed = Profile().instagram;
    if (feed.posts.empty()) feed.showDate = GameSettings::Timestamp();
    if (!Find(roomId))
        feed.posts.push_back(
            {.roomId = roomId, .screenshotName = screenshotName, .showDate = GameSettings::Timestamp()});
    SaveProfile();
}

void PictureFeed::SetViewedInstagramPost() {
    UserInstagramPostModel* post = Find(RoomProgress::CurrentRoomIndex());
    if (!post) return;
    post->isViewed = true;
    SaveProfile();
}

}  // namespace game
