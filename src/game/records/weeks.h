#pragma once

#include <chrono>

namespace game {

// Week 1 holds 1 January, and weeks start on Monday.
inline int WeekOfYear(std::chrono::year_month_day date) {
    const std::chrono::local_days newYear(date.year() / std::chrono::January / 1);
    const int daysBefore = static_cast<int>(std::chrono::weekday(newYear).iso_encoding()) - 1;
    return static_cast<int>((std::chrono::local_days(date) - newYear).count() + daysBefore) / 7 + 1;
}

}  // namespace game
