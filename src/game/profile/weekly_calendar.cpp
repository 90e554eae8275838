#include "game/profile/weekly_calendar.h"

#include <fmt/core.h>

#include <algorithm>
#include <chrono>
#include <ranges>
#include <utility>

#include "game/profile/profile.h"
#include "game/records/weeks.h"
#include "game/settings/game_settings.h"
#include "platform/random.h"
#include "platform/wall_clock.h"

namespace game {
namespace {

constexpr std::size_t daysInCycle = 7;

bool HasRewards(const WeeklyModel& cycle) { return cycle.cycle >= 0 && cycle.cycle < UserData::WeeklyCycles; }

bool IsClaimedToday(const WeeklyModel& cycle) {
    return std::ranges::count(cycle.usedBonuses, UserData::GetDayOfWeek()) > 0;
}

std::chrono::year_month_day Today() {
    return std::chrono::floor<std::chrono::days>(GameSettings::StampToUnixDateTime(GameSettings::Timestamp()));
}

// Some days at the start of November and December have names of days in January: 2021111 is the 1st of November and the
// 11th of January. A cycle that began by then has them from there.
bool HasNamesFromJanuary(const WeeklyModel& cycle) {
    const std::chrono::year_month_day today = Today();
    return today.month() >= std::chrono::November &&
           std::pair(cycle.year, cycle.month) <= std::pair(static_cast<int>(today.year()), 1);
}

}  // namespace

int UserData::GetDayOfWeek() {
    const std::chrono::year_month_day today = Today();
    return std::stoi(fmt::format("{}{}{}", static_cast<int>(today.year()), static_cast<unsigned>(today.month()),
                                 static_cast<unsigned>(today.day())));
}

const WeeklyModel* UserData::GetWeeklyBonus() {
    if (!LoadedProfile()) return nullptr;
    const Records<WeeklyModel>& cycles = Profile().weeklyProgress.weeklyBonuses;
    if (!cycles.empty() && HasRewards(cycles.back()) &&
        (cycles.back().usedBonuses.size() < daysInCycle || IsClaimedToday(cycles.back())))
        return &cycles.back();

    const std::chrono::year_month_day today = platform::WallClock::LocalDate();
    WeeklyModel& cycle = ChangeProfile().weeklyProgress.weeklyBonuses.emplace_back();
    cycle.year = static_cast<int>(today.year());
    cycle.month = static_cast<int>(static_cast<unsigned>(today.month()));
    cycle.week = WeekOfYear(today);
    cycle.cycle = platform::Random::Shared().Below(WeeklyCycles);
    return &cycle;
}

// The latest cycles before count as well: a clock that is put back would bring their days again.
bool UserData::IsHasWeeklyBonus() {
    constexpr int Remembered = 5;
    const WeeklyModel* running = GetWeeklyBonus();
    if (!running) return false;
    return std::ranges::none_of(
        Profile().weeklyProgress.weeklyBonuses | std::views::reverse | std::views::take(Remembered),
        [&](const WeeklyModel& cycle) {
            return IsClaimedToday(cycle) && (&cycle == running || !HasNamesFromJanuary(cycle));
        });
}

void UserData::SetWeeklyBonusUsed() {
    if (GetWeeklyBonus()) ChangeProfile().weeklyProgress.weeklyBonuses.back().usedBonuses.push_back(GetDayOfWeek());
}

}  // namespace game
