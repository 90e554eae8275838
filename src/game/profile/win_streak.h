#pragma once

#include "game/profile/saved_value.h"

namespace game {

// Levels won in a row, the sale that goes with them, and the player's sign of the zodiac.
class WinStreak {
    template <auto member>
    using Streak = SavedValue<&UserProgressModel::winStreak, member>;

public:
    static constexpr Streak<&UserWinStreakModel::userZodiakSign> UserZodiakSign{};
    static constexpr Streak<&UserWinStreakModel::winStreakLevel> WinStreakLevel{};
    static constexpr Streak<&UserWinStreakModel::winStreakPrevLevel> WinStreakPrevLevel{};
    static constexpr Streak<&UserWinStreakModel::winStreakStarted> WinStreakStarted{};
    static constexpr Streak<&UserWinStreakModel::isFree> WinStreakIsFree{};
    static constexpr Streak<&UserWinStreakModel::winStreakSaleTimeEnd> WinStreakSaleEndTime{};
    static constexpr Streak<&UserWinStreakModel::winStreakSaleShowTime> WinStreakSaleShowTime{};
    static constexpr Streak<&UserWinStreakModel::winStreakTimeEnd> WinStreakEndTime{};
};

}  // namespace game
