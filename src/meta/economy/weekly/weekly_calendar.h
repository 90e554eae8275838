#pragma once

namespace meta {

// The presents of a week, one a day.
void AddWeeklyCalendar();
void RemindOfWeeklyBonus();  // every morning, but only while today's present still waits

}  // namespace meta
