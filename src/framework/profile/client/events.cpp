/*
 * Keeps the state of the weekly calendar and of offers in the profile. The calendar finds or makes
 * the record of the current week and notes the days on which its bonus was used; offers are
 * records by type, made when first asked for. Changes are made in place and then reported through
 * OnUserDataChanged.
 */
#include <algorithm>

#include "framework/profile/client/user_data.h"
#include "game/records/balance.h"
#include "game/records/weeks.h"
#include "game/settings/game_settings.h"
#include "platform/random.h"

namespace framework::client {

using namespace game;

// ---- The weekly calendar

int UserData::GetDayOfWeek() {
    // The ISO number runs from Monday as 1 to Sunday as 7. Days before Sunday move down by one, so
    // 6 never comes out.
    const unsigned day = std::chrono::weekday(std::chrono::local_days(platform::WallClock::LocalDate())).iso_encoding();
    return static_cast<int>(day == 7 ? day : day - 1);
}

WeeklyModel* UserData::GetWeeklyBonus() {
    if (!HasProfile() || !Profile().weeklyProgress) return nullptr;
    const std::chrono::year_month_day today = platform::WallClock::LocalDate();
    const int year = static_cast<int>(today.year()), month = static_cast<int>(static_cast<unsigned>(today.month()));
    const int week = WeekOfYear(today);
    auto& weeks = Part<UserWeeklyProgress>().weeklyBonuses;
    // The month counts too, so a week that runs over the end of a month gets a second record with
    // its own used days.
    const auto isNow = [&](const WeeklyModel& known) {
        return known.year == year && known.month == month && known.week == week;
    };
    if (const auto known = std::ranges::find_if(weeks, isNow); known != weeks.end()) return &*known;
    constexpr int RewardTables = 3;
    // The reward table is drawn once and stored, so later calls in the same week see the same one.
    // Even the question IsHasWeeklyBonus can add and save this record.
    weeks.push_back({year, month, week, platform::Random::Shared().Below(RewardTables), {}});
    OnUserDataChanged();
    return &weeks.back();
}

bool UserData::IsHasWeeklyBonus() {
    const WeeklyModel* week = GetWeeklyBonus();
    return week && std::ranges::count(week->usedBonuses, GetDayOfWeek()) == 0;
}

void UserData::SetWeeklyBonusUsed() {
    WeeklyModel* week = GetWeeklyBonus();
    if (!week) return;
    week->usedBonuses.push_back(GetDayOfWeek());
    OnUserDataChanged();
}

// ---- Offers

UserOfferModel* UserData::GetOfferModelByType(OfferType type) {
    if (!HasProfile()) return nullptr;
    UserOfferModel& offer = Part<UserOffers>().offers.Ensure(type);
    offer.type = type;
    return &offer;
}

void UserData::SetCurrentOffer(const OfferItemModel& offer) {
    UserOfferModel& state = *GetOfferModelByType(offer.type);
    state.startTime = game::GameSettings::Timestamp();
    state.reloadTime = 0;
    state.scores = 0;
    Part<UserOffers>().lastOfferReloadTime = 0;
    CurrentOfferType = offer.type;
}

void UserData::SetRegularOfferItemIndex(int maxIndex) {
    UserOfferModel* offer = Part<UserOffers>().offers.Find(OfferType::Regular);
    if (!offer) return;
    // maxIndex is itself a valid index: with 2 the items go 0, 1, 2 and back to 0.
    offer->itemIndex = offer->itemIndex >= maxIndex ? 0 : offer->itemIndex + 1;
    OnUserDataChanged();
}

bool UserData::IncreasePomexyOffer(int count, int maxCount) {
    int& scores = GetOfferModelByType(OfferType::PomexyChest)->scores;
    if (scores >= maxCount) return false;
    // What goes beyond the limit is dropped: at 8 of 10, adding 5 gives 10 and true, and the next
    // call gives false.
    scores = std::min(AddToBalance(scores, count), maxCount);
    OnUserDataChanged();
    return true;
}

void UserData::ResetPomexyOffer() {
    GetOfferModelByType(OfferType::PomexyChest)->scores = 0;
    OnUserDataChanged();
}

}  // namespace framework::client
