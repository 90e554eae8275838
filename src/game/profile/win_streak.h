#pragma once

#include "game/profile/saved_value.h"

// Levels won in a row, the sale that goes with them, and the player's sign of the zodiac.
namespace game::UserData {

inline constexpr SavedValue<&UserWinStreakModel::userZodiakSign> UserZodiakSign{};
inline constexpr SavedValue<&UserWinStreakModel::winStreakLevel> WinStreakLevel{};
inline constexpr SavedValue<&UserWinStreakModel::winStreakPrevLevel> WinStreakPrevLevel{};
inline constexpr SavedValue<&UserWinStreakModel::winStreakStarted> WinStreakStarted{};
inline constexpr SavedValue<&UserWinStreakModel::isFree> WinStreakIsFree{};
inline constexpr SavedValue<&UserWinStreakModel::winStreakSaleTimeEnd> WinStreakSaleEndTime{};
inline constexpr SavedValue<&UserWinStreakModel::winStreakSaleShowTime> WinStreakSaleShowTime{};
inline constexpr SavedValue<&UserWinStreakModel::winStreakTimeEnd> WinStreakEndTime{};

inline constexpr std::int64_t WinStreakActiveTime = 7200;  // in seconds
inline constexpr int MostWinStreakLevel = 3;
// Begins behind one that still runs. Wins count only until WinStreakSaleEndTime. It is put off to the end of a streak
// that was paid for, or that begins after it.
void StartWinStreak(int level);

}  // namespace game::UserData
