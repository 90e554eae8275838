#pragma once

#include "game/records/user_progress_model.h"

// The calendar of daily rewards. A cycle ends when seven of its days are claimed, however long that takes.
namespace game::UserData {

inline constexpr int WeeklyCycles = 3;  // weeks of presents, of which each cycle draws one

int GetDayOfWeek();  // names the day in UTC: year, month and day one after the other, without leading zeros
const WeeklyModel* GetWeeklyBonus();  // the running cycle; a new one is made and saved when it is due
bool IsHasWeeklyBonus();
void SetWeeklyBonusUsed();

}  // namespace game::UserData
