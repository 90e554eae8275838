#pragma once

#include <chrono>
#include <cstdint>

#include "platform/wall_clock.h"

namespace framework {

// Dates and timestamps. A local timestamp counts from 1970 on the local wall clock, so it differs from the UTC one by
// how far local time is ahead.
struct TimeExtensions {
    using DateUtc = platform::WallClock::Instant;
    using DateLocal = platform::WallClock::LocalTime;

    static std::int64_t ToTsUtc(DateUtc date);
    static std::int64_t ToTsLocal(DateLocal date);
    static std::int64_t ToTsMillisecondsUtc(DateUtc date) { return date.time_since_epoch().count(); }
    static std::int64_t ToTsMillisecondsLocal(DateLocal date) { return date.time_since_epoch().count(); }

    // A timestamp outside the years 1 to 9999 gives their first or their last moment.
    static DateUtc ToDateUtc(std::int64_t seconds);
    static DateLocal ToDateLocal(std::int64_t seconds);
    static DateUtc ToDateMillisecondsUtc(std::int64_t milliseconds);
    static DateLocal ToDateMillisecondsLocal(std::int64_t milliseconds);

    template <typename Date>
    static bool IsDayOfWeek(Date date, std::chrono::weekday day) {
        return std::chrono::weekday(std::chrono::floor<std::chrono::days>(date)) == day;
    }
    static bool IsDayOfWeekUtc(std::int64_t seconds, std::chrono::weekday day) {
        return IsDayOfWeek(ToDateUtc(seconds), day);
    }
    static bool IsDayOfWeekLocal(std::int64_t seconds, std::chrono::weekday day) {
        return IsDayOfWeek(ToDateLocal(seconds), day);
    }
    template <typename Date>
    static bool IsWeekend(Date date) {
        return IsDayOfWeek(date, std::chrono::Saturday) || IsDayOfWeek(date, std::chrono::Sunday);
    }
    static bool IsWeekendUtc(std::int64_t seconds) { return IsWeekend(ToDateUtc(seconds)); }
    static bool IsWeekendLocal(std::int64_t seconds) { return IsWeekend(ToDateLocal(seconds)); }
};

}  // namespace framework
