/*
 * Checks that local time is the source's instant plus the zone's offset at that instant.
 */
#include "platform/wall_clock.h"

#include <gtest/gtest.h>

namespace platform {
namespace {

TEST(WallClock, TellsTheTimeWhereThePlayerIs) {
    using namespace std::chrono_literals;
    const std::chrono::sys_days newYear = std::chrono::year(2027) / 1 / 1;
    const auto summerBegins = newYear + std::chrono::days(86);
    // This is 22:30 UTC on the last day of 2026; two hours more make it 00:30 on New Year's Day.
    WallClock::SetSource([=] { return newYear - 90min + 5ms; });
    WallClock::SetZone([=](auto instant) { return instant < summerBegins ? 2h : 3h; });
    EXPECT_EQ(WallClock::LocalDate(), std::chrono::year(2027) / 1 / 1);
    EXPECT_EQ(WallClock::LocalNow().time_since_epoch(), (newYear + 30min + 5ms).time_since_epoch());
    EXPECT_EQ(WallClock::OffsetAt(summerBegins), 3h);
    // Source and zone are shared by the whole program, so a later test would inherit them.
    WallClock::SetSource(nullptr);
    WallClock::SetZone(nullptr);
    EXPECT_GT(WallClock::Now(), newYear - std::chrono::days(365));
}

}  // namespace
}  // namespace platform
