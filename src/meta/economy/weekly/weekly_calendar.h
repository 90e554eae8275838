#pragma once

namespace meta {

// The presents of a week, one a day.
void AddWeeklyCalendar();

}  // namespace meta
