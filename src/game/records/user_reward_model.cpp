/*
 * Limits a rewarded video by local calendar day; the count goes back to 0 only when availability
 * is first asked on another day.
 */
#include <chrono>

#include "game/records/user_progress_model.h"
#include "platform/wall_clock.h"

namespace game {

bool UserRewardModel::IsInPastLastAcquiring() const {
    const std::chrono::year_month_day lastDay(std::chrono::floor<std::chrono::days>(lastAcquiringDate));
    return lastDay != platform::WallClock::LocalDate();
}

bool UserRewardModel::IsAvaiableReward() {
    if (IsInPastLastAcquiring()) CounterReset();
    // With a limit of 5 the fifth use passes as 4 < 5, and a sixth fails.
    return dailyMaxCount == -1 || dailyCount < dailyMaxCount;
}

bool UserRewardModel::UpdateRewardCounter() {
    if (!IsAvaiableReward()) return false;
    lastAcquiringDate = std::chrono::local_days(platform::WallClock::LocalDate());
    ++dailyCount;
    return true;
}

void UserRewardModel::CounterReset() { dailyCount = 0; }

}  // namespace game
