/*
 * Turns frame time into half-second ticks; on each tick it gives back lives that are due and then
 * raises the event that countdowns listen to. Lives are reckoned from one stamp in the profile,
 * which both the tick and the catch-up on load read through WaitingSince and move on as lives
 * return. The rest is arithmetic on seconds: the time to the end of the week, and two label
 * formats that share Span.
 */
#include "game/boot/timers_manager.h"

#include <fmt/core.h>

#include <algorithm>

#include "game/profile/lives.h"
#include "game/profile/paid_time.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_clock.h"
#include "game/settings/game_settings.h"
#include "platform/asked_names.h"
#include "platform/log.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

constexpr double period = 0.5;
constexpr double sameTime = 1e-6;  // frames of a 60th add up to a little less than half a second

// Since when the next life is on its way. A stamp in the future is one of a clock that was put back.
std::int64_t WaitingSince(std::int64_t now) {
    // Without this, a stamp an hour ahead of the clock would add an hour to the wait for the next
    // life.
    if (UserData::LastLivesIncrementDate() > now) UserData::CacheLastIncLiveDate(now);
    return UserData::LastLivesIncrementDate();
}

// Each part but the days stays below the next unit: 93784 gives 1 day, 2 hours, 3 minutes and 4
// seconds. Callers raise negative numbers to 0 first, as the remainder of a negative number is
// negative too.
struct Span {
    std::int64_t days, hours, minutes, seconds;

    explicit Span(std::int64_t all)
        : days(all / 86400), hours(all / 3600 % 24), minutes(all / 60 % 60), seconds(all % 60) {}
};

// The letters after the numbers, as the d in "1d".
constexpr const char* ForDays = "time_format_letter_day"_text;
constexpr const char* ForHours = "time_format_letter_hour"_text;
constexpr const char* ForMinutes = "time_format_letter_min"_text;
constexpr const char* ForSeconds = "time_format_letter_sec"_text;

std::string Letter(const char* unit) { return DataManager::GetUILocalization(unit); }

}  // namespace

TimersManager::TimersManager() { current = this; }

TimersManager::~TimersManager() {
    // A newer manager may have taken the place by now, and the end of an older one must not clear
    // it.
    if (current == this) current = nullptr;
}

std::int64_t TimersManager::Timestamp() { return PlainTimestamp(); }

void TimersManager::Update(double elapsed) {
    untilTick -= elapsed;
    // The countdown starts at 0, so the first frame ticks at once.
    if (untilTick > sameTime) return;
    UserData::FollowClock();
    CheckLives();
    OnTimerUpdate.Raise(period);
    // The overshoot is dropped: after a frame of 2 seconds listeners still hear of 0.5, and the
    // next tick is again half a second away.
    untilTick = period;
}

// If a life took 1800 seconds and 4000 had passed, the stamp would move to 400 seconds ago, which
// leaves 1400 to wait for the next one.
void TimersManager::CheckLives() {
    if (UserData::GetLivesCount() >= UserData::MaxLives) return;
    const std::int64_t now = Timestamp(), since = WaitingSince(now);
    if (now < since + UserData::TimeToResetLive) return;
    platform::LogInfo("Restored 1 live");
    const std::int64_t count = (GameSettings::Timestamp() - since) / UserData::TimeToResetLive;
    // Several lives may be due when the machine has slept. The time that has passed for the next one counts.
    UserData::CacheLastIncLiveDate(now - (now - since) % UserData::TimeToResetLive);
    UserData::AddLives(static_cast<int>(std::clamp<std::int64_t>(count, 0, UserData::MaxLives)), false);
}

void TimersManager::ConfigTimers() {
    const std::int64_t missing = UserData::MaxLives - UserData::GetLivesCount();
    if (missing <= 0) return;
    const std::int64_t since = WaitingSince(Timestamp());
    // Only whole lives count, and no more than are missing, however long the game was away.
    const std::int64_t regained = std::min(missing, (Timestamp() - since) / UserData::TimeToResetLive);
    if (regained <= 0) return;
    UserData::AddLives(static_cast<int>(regained), false);
    platform::LogInfo("Restored {} lives on load", regained);
    // The stamp moves by whole lives only, so a part already waited for is kept: after two and a
    // half waits with three lives missing, two return and half a wait remains.
    if (regained < missing) UserData::CacheLastIncLiveDate(since + regained * UserData::TimeToResetLive);
}

std::int64_t TimersManager::TimeToSunday() {
    using platform::WallClock;
    const std::int64_t now = GameSettings::Timestamp();
    const auto today = std::chrono::floor<std::chrono::days>(GameSettings::StampToLocalDateTime(now));
    // The difference of weekdays wraps around and is 0 to 6 days: 4 on a Wednesday, 0 on a Sunday.
    const std::chrono::days untilSunday = std::chrono::Sunday - std::chrono::weekday(today);
    const WallClock::Instant over =
        WallClock::ToInstant(today + untilSunday + std::chrono::days(1) + std::chrono::minutes(1));
    return (over - GameSettings::StampToUnixDateTime(now)) / std::chrono::seconds(1);
}

std::string TimersManager::FormatTimerForLabel(std::int64_t seconds, bool toMinutes, bool withLetters) {
    const Span span(std::max<std::int64_t>(seconds, 0));
    // Takes all the minutes, not the remainder in Span, so 3725 becomes 62. Below 60 seconds the
    // usual format follows.
    if (toMinutes && seconds >= 60) return fmt::format("{}{}", seconds / 60, Letter(ForMinutes));
    if (span.days > 0) return fmt::format("{}{} {:02}{}", span.days, Letter(ForDays), span.hours, Letter(ForHours));
    const auto part = [&](std::int64_t number, const char* unit) {
        return fmt::format("{:02}{}", number, withLetters ? Letter(unit) : "");
    };
    const char* gap = withLetters ? " " : "";
    if (span.hours > 0) return part(span.hours, ForHours) + gap + part(span.minutes, ForMinutes);
    return (span.minutes > 0 ? part(span.minutes, ForMinutes) + gap : "") + part(span.seconds, ForSeconds);
}

std::string TimersManager::FormatTimerFullForLabel(std::int64_t seconds, bool toMinutes, bool withLetters) {
    const Span span(std::max<std::int64_t>(seconds, 0));
    if (toMinutes && seconds >= 60) return fmt::format("{}{}", seconds / 60, Letter(ForMinutes));
    std::string text = span.days > 0 ? fmt::format("{}{} ", span.days, Letter(ForDays)) : "";
    // With neither hours nor minutes the seconds stand bare, after the days if there are any:
    // 86407 gives "1d 7".
    if (span.hours == 0 && span.minutes == 0) return text + std::to_string(span.seconds);
    const auto add = [&](std::int64_t number, const char* unit) {
        text += fmt::format("{:02}{}", number, withLetters ? Letter(unit) : "");
    };
    if (span.hours > 0) add(span.hours, ForHours);
    // Minutes are written even when they are 0, which happens here only after hours: 3605 gives
    // "01h00m05s".
    add(span.minutes, ForMinutes);
    add(span.seconds, ForSeconds);
    return text;
}

}  // namespace game
