/*
 * Tells the time and the zone's offset, from the machine or from functions set in its place for
 * the whole program.
 */
#include "platform/wall_clock.h"

#include <ctime>

namespace platform {
namespace {

std::function<WallClock::Instant()> now;
std::function<std::chrono::seconds(WallClock::Instant)> zone;

}  // namespace

WallClock::Instant WallClock::Now() {
    if (now) return now();
    return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
}

std::chrono::year_month_day WallClock::LocalDate() {
    return std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(LocalNow()));
}

WallClock::Instant WallClock::ToInstant(LocalTime time) {
    const Instant asIfUtc(time.time_since_epoch());
    // The offset depends on the instant that is sought, so it is guessed first: 12:00 at +2 hours
    // gives 10:00, and the offset there decides. Near a clock change the two may differ.
    return asIfUtc - OffsetAt(asIfUtc - OffsetAt(asIfUtc));
}

std::chrono::seconds WallClock::OffsetAt(Instant instant) {
    if (zone) return zone(instant);
    const std::time_t seconds = std::chrono::floor<std::chrono::seconds>(instant).time_since_epoch().count();
    std::tm local{};
    // localtime_r alone need not notice a changed zone.
    tzset();  // the player may be on a journey
    localtime_r(&seconds, &local);
    return std::chrono::seconds(local.tm_gmtoff);
}

void WallClock::SetSource(std::function<Instant()> source) { now = std::move(source); }
void WallClock::SetZone(std::function<std::chrono::seconds(Instant)> offsetAt) { zone = std::move(offsetAt); }

}  // namespace platform
