#pragma once

#include <cstdint>

#include "game/records/user_progress_model.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"

namespace meta {

// How many like a picture, and follow who has taken it. Both grow with the time since then.
struct FeedNumbers {
    int likes = 0;
    int followers = 0;

    static FeedNumbers Of(const game::UserInstagramPostModel& post);
    static FeedNumbers OfAll();
    static std::int64_t NewLikes(const game::UserInstagramPostModel& post);  // since it was taken
};

// Counts up to a number, beginning with this part of it missing; then its icon jumps.
platform::Tween CountUp(stage::TextView& label, int total, float missing, double seconds, platform::Object& icon);

}  // namespace meta
