/*
 * Turns texts and dates into their saved form and reads dates back. WriteSavedDate and
 * ReadSavedDate share one layout, from year to second without a time zone, so a change to one
 * needs the same change to the other.
 */
#include "framework/profile/saved/saved_record.h"

#include <cstdio>

namespace framework {

void AppendSavedText(std::string& out, std::string_view text) {
    // The two strings run in step: a newline is at place 4 of Escaped and Signs[4] is n, so it
    // goes out as a backslash and n.
    constexpr std::string_view Escaped = "\"\\\b\t\n\f\r", Signs = "\"\\btnfr";
    out += '"';
    for (const char letter : text) {
        const std::size_t place = Escaped.find(letter);
        if (place != Escaped.npos) out += '\\';
        out += place == Escaped.npos ? letter : Signs[place];
    }
    out += '"';
}

std::string WriteSavedDate(std::chrono::local_seconds date) {
    // floor rounds down even before the epoch, so the time of day left over is never negative.
    const auto day = std::chrono::floor<std::chrono::days>(date);
    const std::chrono::year_month_day ymd(day);
    const std::chrono::hh_mm_ss time(date - day);
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", static_cast<int>(ymd.year()),
                       static_cast<unsigned>(ymd.month()), static_cast<unsigned>(ymd.day()), time.hours().count(),
                       time.minutes().count(), time.seconds().count());
}

std::optional<std::chrono::local_seconds> ReadSavedDate(std::string_view text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    // sscanf needs a closing zero, which a string_view may lack, hence the copy.
    if (std::sscanf(std::string(text).c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute,
                    &second) != 6)
        return std::nullopt;
    const std::chrono::year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day)));
    // The pattern alone would let 30 February through.
    if (!date.ok()) return std::nullopt;
    return std::chrono::local_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
           std::chrono::seconds(second);
}

}  // namespace framework
