#include "game/profile/win_streak.h"

#include "game/profile/paid_time.h"
#include "game/profile/user_data.h"
#include "game/settings/game_settings.h"

void game::UserData::StartWinStreak(int level) {
    const SavePause together;
    const std::int64_t now = GameSettings::Timestamp();
    WinStreakLevel = level;
    WinStreakEndTime = now + WinStreakActiveTime;
    NotePaidEnd(PaidTime::WinStreak, WinStreakEndTime());
    if (WinStreakSaleEndTime() <= now) WinStreakSaleEndTime = WinStreakEndTime();
}
