#pragma once

#include <cstdint>

#include "game/records/user_progress_model.h"

// What is sold by the hour lasts until a moment on the clock. A clock that is behind would let it last for years, so
// nothing lasts longer there than the longest that is sold; the end that was paid for waits aside in the profile until
// the clock is right again.
namespace game {

// With every save, before it is stamped. Whether anything has changed.
bool FollowClock(UserProgressModel& profile, std::int64_t now);

}  // namespace game

namespace game::UserData {

void FollowClock();

// Where something begins that lasts as long as was paid for: behind its like, which runs until `end`.
std::int64_t StartBehind(std::int64_t end);

// For who is about to begin something. What is left of it goes on when a clock that is behind is right again.
void NotePaidEnd(PaidTime of, std::int64_t end, int roomIndex = 0);

}  // namespace game::UserData
