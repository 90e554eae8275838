/*
 * Starts a streak of two hours and writes its level, its end and the sale's end as one save.
 */
#include "game/profile/win_streak.h"

#include <algorithm>

#include "game/profile/paid_time.h"
#include "game/profile/user_data.h"

void game::UserData::StartWinStreak(int level) {
    const SavePause together;
    // Taken before WinStreakEndTime is overwritten below: the old end decides where this streak
    // begins.
    const std::int64_t start = StartBehind(WinStreakEndTime());
    NotePaidEnd(PaidTime::WinStreak, start + WinStreakActiveTime);
    WinStreakLevel = level;
    WinStreakEndTime = start + WinStreakActiveTime;
    const bool isPaidFor = level > 0;  // those begin with stars
    if (isPaidFor || WinStreakSaleEndTime() <= start)
        WinStreakSaleEndTime = std::max(WinStreakSaleEndTime(), WinStreakEndTime());
}
