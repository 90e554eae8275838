/*
 * Both readers scan with sscanf and compare the position that %n stores with the length of the
 * text. It stays 0 unless the whole pattern matched, so a broken text fails, and so does one with
 * something after its end.
 */
#include "gamelab/lab_options.h"

#include <cstdio>
#include <stdexcept>

namespace gamelab {

platform::WallClock::Instant ReadClock(const std::string& text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, length = 0;
    std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2dZ%n", &year, &month, &day, &hour, &minute, &second, &length);
    const std::chrono::year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day)));
    // An empty text has the length 0 too, but then month and day are still 0 and date.ok() fails,
    // as it does for February 30.
    if (length != static_cast<int>(text.size()) || !date.ok())
        throw std::runtime_error("a clock is as in 2021-03-07T12:00:00Z, not " + text);
    return std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
           std::chrono::seconds(second);
}

std::chrono::minutes ReadZone(const std::string& text) {
    char sign = 0;
    int hour = 0, minute = 0, length = 0;
    std::sscanf(text.c_str(), "%c%2d:%2d%n", &sign, &hour, &minute, &length);
    if (length != static_cast<int>(text.size()) || (sign != '+' && sign != '-'))
        throw std::runtime_error("a zone is as in +03:00, not " + text);
    const std::chrono::minutes ahead = std::chrono::hours(hour) + std::chrono::minutes(minute);
    // The sign covers hours and minutes together: "-03:30" gives -210 minutes.
    return sign == '-' ? -ahead : ahead;
}

}  // namespace gamelab
