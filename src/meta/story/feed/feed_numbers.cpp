/*
 * Works out likes and followers from a picture's age and the rates of its room, and lets a label
 * count up to such a number. No result is stored: the time since showDate is measured anew at each
 * call, so later calls may give more.
 */
#include "meta/story/feed/feed_numbers.h"

#include <algorithm>
#include <string>

#include "game/profile/picture_feed.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"

namespace meta {

using platform::Ease;
using platform::ScaleTo;

namespace {

// Counts full steps only: 95 seconds at 30 for one give 3. A rate of 0 means no growth and must
// not reach the division; a showDate in the future counts as no time.
std::int64_t Grown(const game::UserInstagramPostModel& post, int secondsForOne) {
    if (secondsForOne == 0) return 0;
    return std::max<std::int64_t>(0, game::GameSettings::Timestamp() - post.showDate) / secondsForOne;
}

}  // namespace

std::int64_t FeedNumbers::NewLikes(const game::UserInstagramPostModel& post) {
    const game::RoomSO* room = game::DataManager::Instance().GetRoomByIndex(post.roomId);
    return room ? Grown(post, room->oneLikePerSeconds) : 0;
}

FeedNumbers FeedNumbers::Of(const game::UserInstagramPostModel& post) {
    const game::RoomSO* room = game::DataManager::Instance().GetRoomByIndex(post.roomId);
    if (!room) return {};
    // Followers begin at twice the likes: 100 to start with give 200, before any growth.
    return {.likes = static_cast<int>(room->startedLikes + NewLikes(post)),
            .followers = static_cast<int>(2 * room->startedLikes + Grown(post, room->oneFolowerPerSeconds))};
}

FeedNumbers FeedNumbers::OfAll() {
    FeedNumbers sum;
    for (const auto& post : game::UserData::GetInstagramPosts()) {
        const FeedNumbers its = Of(post);
        sum.likes += its.likes;
        sum.followers += its.followers;
    }
    return sum;
}

platform::Tween CountUp(stage::TextView& label, int total, float missing, double seconds, platform::Object& icon) {
    const auto show = [&label](double number) { label.SetText(std::to_string(static_cast<int>(number))); };
    // A total of 200 with 0.25 missing begins at 150. It is shown at once, before the tween takes
    // its first step.
    const int start = static_cast<int>(static_cast<float>(total) * (1 - missing));
    show(start);
    icon.SetScale(1);
    platform::Sequence counting;
    counting.Append(platform::Change(start, total, show).Over(seconds));
    counting.Append(ScaleTo(icon, 1.4).Over(0.1).With(Ease::OutQuad));
    counting.Append(ScaleTo(icon, 0.88).Over(0.1).With(Ease::OutCubic));
    counting.Append(ScaleTo(icon, 1.05).Over(0.1).With(Ease::OutCubic));
    counting.Append(ScaleTo(icon, 1).Over(0.1).With(Ease::InOutCubic));
    return counting.SetTarget(label).Play();
}

}  // namespace meta
