#pragma once

#include <cstdint>

#include "game/records/user_progress_model.h"

// What is sold by the hour lasts until a moment on the clock. A clock that is behind would let it last for years, so
// nothing lasts longer there than the longest that is sold; the end that was paid for waits aside in the profile until
// the clock is right again.
namespace game {

// Answers whether anything has changed. Every save calls it before it notes its own date.
bool FollowClock(UserProgressModel& profile, std::int64_t now);

}  // namespace game

namespace game::UserData {

void FollowClock();

// When something that was bought begins: now, or at `end` when one of the same kind runs until then.
std::int64_t StartBehind(std::int64_t end);

// To be called before anything begins that is sold by the hour. What is left of it goes on when a clock that is behind
// is right again.
void NotePaidEnd(PaidTime of, std::int64_t end, int roomIndex = 0);

}  // namespace game::UserData
