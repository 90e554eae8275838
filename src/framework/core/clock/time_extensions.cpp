/*
 * Converts between timestamps and dates, which count milliseconds from 1970. Incoming timestamps
 * are first clamped to the years 1 to 9999, for UTC and local dates alike.
 */
#include "framework/core/clock/time_extensions.h"

#include <algorithm>

namespace framework {
namespace {

constexpr std::int64_t FirstSecond = -62135596800, LastSecond = 253402300799;  // of the years 1 to 9999

std::chrono::milliseconds FromSeconds(std::int64_t seconds) {
    // Clamped while still in seconds, so that the conversion to milliseconds can't overflow.
    return std::chrono::seconds(std::clamp(seconds, FirstSecond, LastSecond));
}
std::chrono::milliseconds FromMilliseconds(std::int64_t milliseconds) {
    // The 999 lets the last second of the year 9999 keep its milliseconds.
    return std::chrono::milliseconds(std::clamp(milliseconds, FirstSecond * 1000, LastSecond * 1000 + 999));
}
template <typename Date>
std::int64_t WholeSeconds(Date date) {
    // Rounds towards zero: 1500 ms give 1, and -1500 ms, a moment before 1970, give -1 rather than
    // -2.
    return std::chrono::duration_cast<std::chrono::seconds>(date.time_since_epoch()).count();
}

}  // namespace

std::int64_t TimeExtensions::ToTsUtc(DateUtc date) { return WholeSeconds(date); }
std::int64_t TimeExtensions::ToTsLocal(DateLocal date) { return WholeSeconds(date); }

TimeExtensions::DateUtc TimeExtensions::ToDateUtc(std::int64_t seconds) { return DateUtc(FromSeconds(seconds)); }
TimeExtensions::DateLocal TimeExtensions::ToDateLocal(std::int64_t seconds) { return DateLocal(FromSeconds(seconds)); }
TimeExtensions::DateUtc TimeExtensions::ToDateMillisecondsUtc(std::int64_t milliseconds) {
    return DateUtc(FromMilliseconds(milliseconds));
}
TimeExtensions::DateLocal TimeExtensions::ToDateMillisecondsLocal(std::int64_t milliseconds) {
    return DateLocal(FromMilliseconds(milliseconds));
}

}  // namespace framework
