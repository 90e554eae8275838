#pragma once

namespace meta {

// The presents of a week, one a day.
void AddWeeklyCalendar();
void RemindOfWeeklyBonus();  // every morning, as long as today's is still there

}  // namespace meta
