#pragma once

#include "game/profile/profile_store.h"

namespace game {

// The calendar of daily rewards. A cycle ends when seven of its days are claimed, however long that takes.
class WeeklyCalendar {
public:
    static int GetDayOfWeek();  // names today: year, month and day written one after the other, without leading zeros
    static WeeklyModel* GetWeeklyBonus();  // the running cycle; a new one is made and saved when it is due
    static bool IsHasWeeklyBonus();
    static void SetWeeklyBonusUsed();
};

}  // namespace game
