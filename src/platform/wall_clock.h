#pragma once

#include <chrono>
#include <functional>

namespace platform {

// The date and the time of day, where the player is.
class WallClock {
public:
    using Instant = std::chrono::sys_time<std::chrono::milliseconds>;
    using LocalTime = std::chrono::local_time<std::chrono::milliseconds>;

    static Instant Now();
    static LocalTime LocalNow() { return ToLocal(Now()); }
    static std::chrono::year_month_day LocalDate();
    static LocalTime ToLocal(Instant instant) { return LocalTime(instant.time_since_epoch() + OffsetAt(instant)); }
    static Instant ToInstant(LocalTime time);
    static std::chrono::seconds OffsetAt(Instant instant);  // how far local time is ahead of UTC then

    // Take the place of the machine's clock and time zone; an empty function gives them back.
    static void SetSource(std::function<Instant()> source);
    static void SetZone(std::function<std::chrono::seconds(Instant)> offsetAt);
};

}  // namespace platform
