/*
 * Turns a profile into JSON text and back. The tables pair each key of the document with a member,
 * and a check during the build walks through them from UserProgressModel downwards, so that a
 * member without a key is noticed before the program runs. WriteProfile first moves rewards that
 * are still flying into the cached ones, on a copy. ReadProfile fills a new profile from the text
 * and then brings a few numbers back into their range; one form of it reports wrong values, the
 * other throws.
 */
#include "game/records/profile_document.h"

#include <fmt/core.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <utility>

#include "game/records/balance.h"
#include "platform/json_record.h"
#include "platform/wall_clock.h"

using platform::JsonMember;
using namespace game;

// A local date and time, with how far it was ahead of UTC. Read on another device, it is the same moment there.
template <>
struct platform::JsonText<std::chrono::local_seconds> {
    using Date = std::chrono::local_seconds;

    // Gives text such as 2024-03-05T07:08:09+02:00: the local time first, then how far it is ahead
    // of UTC. Read undoes it, and takes a few more forms than are written here.
    static std::string Write(const Date& date) {
        // Rounded down, not towards zero, so that the time of day is never negative. One second
        // before the start of 1970 is 23:59:59 on 1969-12-31.
        const auto day = std::chrono::floor<std::chrono::days>(date);
        const std::chrono::year_month_day ymd(day);
        const std::chrono::hh_mm_ss time(date - day);
        std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", static_cast<int>(ymd.year()),
                                       static_cast<unsigned>(ymd.month()), static_cast<unsigned>(ymd.day()),
                                       time.hours().count(), time.minutes().count(), time.seconds().count());
        // This date is a marker that is compared for equality. With an offset, a device in another
        // time zone would read it as a different moment, and it would no longer be equal. Without
        // one, Read returns it unchanged everywhere.
        if (date == UserRewardModel::neverAcquired) return text;
        // Where summer time begins at midnight, no clock shows that midnight. It is written with the offset before.
        const auto before = WallClock::ToInstant(date) - std::chrono::seconds(1);
        // The text has room for hours and minutes only, so seconds of an offset are dropped.
        const auto ahead = std::chrono::duration_cast<std::chrono::minutes>(WallClock::OffsetAt(before));
        // The sign comes from the whole offset and the parts are written without it. For -210
        // minutes that gives -03:30. For -30 the hours are 0 and could not carry the sign
        // themselves, yet the text is -00:30.
        return text + fmt::format("{}{:02}:{:02}", ahead.count() < 0 ? '-' : '+', std::abs(ahead.count()) / 60,
                                  std::abs(ahead.count()) % 60);
    }

    // Takes a date and time that is followed by nothing, by Z or by an offset, with or without a
    // fraction of a second. Text that doesn't fit gives no date instead of an exception.
    static std::optional<Date> Read(const std::string& text) {
        int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, length = 0;
        // The six are the numbers of the date and time. What %n stores, the count of characters
        // read so far, is not part of the result.
        if (std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d%n", &year, &month, &day, &hour, &minute, &second,
                        &length) != 6)
            return std::nullopt;
        const std::chrono::year_month_day ymd(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                              std::chrono::day(static_cast<unsigned>(day)));
        // Turns down days that the calendar lacks, such as the 30th of February, before they are
        // converted. The time of day isn't tested: it is added as a duration, so 23:59:60 becomes
        // the next midnight.
        if (!ymd.ok()) return std::nullopt;
        const Date date = std::chrono::local_days(ymd) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                          std::chrono::seconds(second);

        // Whatever follows the seconds; length was set by %n above.
        const char* rest = text.c_str() + length;
        // The record holds whole seconds, so a fraction is skipped: of ".1234567+03:00" only
        // "+03:00" is left to read.
        if (*rest == '.') rest += 1 + std::strspn(rest + 1, "0123456789");
        // Without an offset the time is taken as it stands, on whatever device it is read. The
        // marker for never acquired relies on this.
        if (*rest == '\0') return date;
        char sign = '+';
        // Hour and minute are used again, now for the offset. They have to be cleared first: with
        // Z nothing is read into them, and the time of day, which date already contains, would be
        // subtracted as if it were an offset.
        if (hour = minute = 0; *rest != 'Z' && std::sscanf(rest, "%c%2d:%2d", &sign, &hour, &minute) != 3)
            return std::nullopt;
        const auto ahead = (sign == '-' ? -1 : 1) * (std::chrono::hours(hour) + std::chrono::minutes(minute));
        // Subtracting the offset gives UTC, but the type still says local, so the number is
        // wrapped again as an instant. 12:00:00+03:00 is 09:00 in UTC, and a device that is five
        // hours ahead gets 14:00.
        return std::chrono::floor<std::chrono::seconds>(
            WallClock::ToLocal(WallClock::Instant((date - ahead).time_since_epoch())));
    }
};

// In this and the following tables the text is the key in the document and the pointer says which
// member it fills. The two need not be spelled alike, but a key that is changed no longer matches
// profiles that were saved under the old one.
template <>
constexpr auto platform::JsonMembers<RoomSelectedItemModel> = std::tuple{
    JsonMember{"type", &RoomSelectedItemModel::type},
    JsonMember{"selectedItemIndex", &RoomSelectedItemModel::selectedItemIndex},
    JsonMember{"attempt", &RoomSelectedItemModel::attempt},
};
template <>
constexpr auto platform::JsonMembers<RoomModel> = std::tuple{
    JsonMember{"roomIndex", &RoomModel::roomIndex},
    JsonMember{"selectedItems", &RoomModel::selectedItems},
    JsonMember{"isFinished", &RoomModel::isFinished},
    JsonMember{"finishMonthNumber", &RoomModel::finishMonthNumber},
    JsonMember{"finishYearNumber", &RoomModel::finishYearNumber},
    JsonMember{"roomObjectsCount", &RoomModel::roomObjectsCount},
    JsonMember{"roomObjectsEventTime", &RoomModel::roomObjectsEventTime},
    JsonMember{"haveRoomCompleteDoubleReward", &RoomModel::haveRoomCompleteDoubleReward},
    JsonMember{"doubleObjectsEndTimestamp", &RoomModel::doubleObjectsEndTimestamp},
    JsonMember{"isCanShowClever", &RoomModel::isCanShowClever},
};
template <>
constexpr auto platform::JsonMembers<RoomsModel> = std::tuple{
    JsonMember{"currentRoomIndex", &RoomsModel::currentRoomIndex},
    JsonMember{"roomItems", &RoomsModel::roomItems},
};
template <>
constexpr auto platform::JsonMembers<UserLivesModel> = std::tuple{
    JsonMember{"livesCount", &UserLivesModel::livesCount},
    JsonMember{"lastIncDate", &UserLivesModel::lastIncDate},
    JsonMember{"infinityLivesDate", &UserLivesModel::infinityLivesDate},
};
// The marker neverAcquired has no entry. It belongs to the type and not to a single record, so
// CountMembers doesn't count it either.
template <>
constexpr auto platform::JsonMembers<UserRewardModel> = std::tuple{
    JsonMember{"dailyCount", &UserRewardModel::dailyCount},
    JsonMember{"dailyMaxCount", &UserRewardModel::dailyMaxCount},
    JsonMember{"lastAcquiringDate", &UserRewardModel::lastAcquiringDate},
};
// The list buyedInapps may contain nulls among its ids, one for each purchase without an id. They
// matter to IsInappBuyed and GetLastInappId, so they have to survive writing and reading.
template <>
constexpr auto platform::JsonMembers<UserGeneralModel> = std::tuple{
    JsonMember{"lives", &UserGeneralModel::lives},
    JsonMember{"sessionsCount", &UserGeneralModel::sessionsCount},
    JsonMember{"coins", &UserGeneralModel::coins},
    JsonMember{"crystals", &UserGeneralModel::crystals},
    JsonMember{"stars", &UserGeneralModel::stars},
    JsonMember{"userName", &UserGeneralModel::userName},
    JsonMember{"userAvatar", &UserGeneralModel::userAvatar},
    JsonMember{"userTitle", &UserGeneralModel::userTitle},
    JsonMember{"idfa", &UserGeneralModel::idfa},
    JsonMember{"country", &UserGeneralModel::country},
    JsonMember{"campaign", &UserGeneralModel::campaign},
    JsonMember{"campaignId", &UserGeneralModel::campaignId},
    JsonMember{"mediaSource", &UserGeneralModel::mediaSource},
    JsonMember{"installTime", &UserGeneralModel::installTime},
    JsonMember{"clickCampaignTime", &UserGeneralModel::clickCampaignTime},
    JsonMember{"coastCentsUSD", &UserGeneralModel::coastCentsUSD},
    JsonMember{"retargetingConversionType", &UserGeneralModel::retargetingConversionType},
    JsonMember{"device", &UserGeneralModel::device},
    JsonMember{"policyAcceptBuildVersion", &UserGeneralModel::policyAcceptBuildVersion},
    JsonMember{"policyAcceptDate", &UserGeneralModel::policyAcceptDate},
    JsonMember{"lastPayDate", &UserGeneralModel::lastPayDate},
    JsonMember{"totalSpendUSD", &UserGeneralModel::totalSpendUSD},
    JsonMember{"buyedInapps", &UserGeneralModel::buyedInapps},
    JsonMember{"isUserDataRestored", &UserGeneralModel::isUserDataRestored},
    JsonMember{"prelooseBoosterBuyCount", &UserGeneralModel::prelooseBoosterBuyCount},
    JsonMember{"looseCountWithoutBuyTurns", &UserGeneralModel::looseCountWithoutBuyTurns},
    JsonMember{"turnsOfferEndTime", &UserGeneralModel::turnsOfferEndTime},
    JsonMember{"turnsOfferBuyOrCancelTime", &UserGeneralModel::turnsOfferBuyOrCancelTime},
    JsonMember{"looseCountInOneLevel", &UserGeneralModel::looseCountInOneLevel},
    JsonMember{"languageKey", &UserGeneralModel::languageKey},
    JsonMember{"callsGenerated", &UserGeneralModel::callsGenerated},
    JsonMember{"lastChangeDate", &UserGeneralModel::lastChangeDate},
    JsonMember{"needToRestoreDialogs", &UserGeneralModel::needToRestoreDialogs},
    JsonMember{"rewards", &UserGeneralModel::rewards},
    JsonMember{"characterVariant", &UserGeneralModel::characterVariant},
    JsonMember{"pushToken", &UserGeneralModel::pushToken},
};
// Three entries for four members: the fourth, mLevelAd, is accounted for by NotSaved below.
template <>
constexpr auto platform::JsonMembers<LevelsPathProgress> = std::tuple{
    JsonMember{"attemptsCount", &LevelsPathProgress::attemptsCount},
    JsonMember{"realAttemptsCount", &LevelsPathProgress::realAttemptsCount},
    JsonMember{"lastPlayedLevelIndex", &LevelsPathProgress::lastPlayedLevelIndex},
};
template <>
constexpr auto platform::JsonMembers<M3BoosterModel> = std::tuple{
    JsonMember{"kind", &M3BoosterModel::kind},
    JsonMember{"count", &M3BoosterModel::count},
};
// Thirteen entries for fourteen members. The one left out, flyingRewards, reaches the document as
// part of cachedRewards, where WriteProfile adds it.
template <>
constexpr auto platform::JsonMembers<M3ProgressModel> = std::tuple{
    JsonMember{"isLevelStarted", &M3ProgressModel::isLevelStarted},
    JsonMember{"levelStartedTimestamp", &M3ProgressModel::levelStartedTimestamp},
    JsonMember{"IsFirstLaunch", &M3ProgressModel::IsFirstLaunch},
    JsonMember{"levelsProgress", &M3ProgressModel::levelsProgress},
    JsonMember{"levelIndex", &M3ProgressModel::levelIndex},
    JsonMember{"cachedRewards", &M3ProgressModel::cachedRewards},
    JsonMember{"boosters", &M3ProgressModel::boosters},
    JsonMember{"preBonuses", &M3ProgressModel::preBonuses},
    JsonMember{"preBonusesInt", &M3ProgressModel::preBonusesInt},
    JsonMember{"winStreakBonuses", &M3ProgressModel::winStreakBonuses},
    JsonMember{"preBonusesCount", &M3ProgressModel::preBonusesCount},
    JsonMember{"preBonusesOpenedState", &M3ProgressModel::preBonusesOpenedState},
    JsonMember{"isLevelLose", &M3ProgressModel::isLevelLose},
};
template <>
constexpr auto platform::JsonMembers<DialogProgressModel> = std::tuple{
    JsonMember{"dialogId", &DialogProgressModel::dialogId},
    JsonMember{"lastDialogMessageId", &DialogProgressModel::lastDialogMessageId},
    JsonMember{"sendedMessages", &DialogProgressModel::sendedMessages},
};
template <>
constexpr auto platform::JsonMembers<DialogSelectedMessage> = std::tuple{
    JsonMember{"messageId", &DialogSelectedMessage::messageId},
    JsonMember{"selectedVariant", &DialogSelectedMessage::selectedVariant},
};
template <>
constexpr auto platform::JsonMembers<DialogsProgressModel> = std::tuple{
    JsonMember{"dialogAnswers", &DialogsProgressModel::dialogAnswers},
    JsonMember{"dialogAnswersById", &DialogsProgressModel::dialogAnswersById},
    JsonMember{"lastMessageId", &DialogsProgressModel::lastMessageId},
    JsonMember{"cachedMessageId", &DialogsProgressModel::cachedMessageId},
    JsonMember{"dialogs", &DialogsProgressModel::dialogs},
    JsonMember{"selectedVariants", &DialogsProgressModel::selectedVariants},
};
template <>
constexpr auto platform::JsonMembers<TutorialRoomModel> = std::tuple{
    JsonMember{"roomIndex", &TutorialRoomModel::roomIndex},
    JsonMember{"tutorialStepId", &TutorialRoomModel::tutorialStepId},
};
template <>
constexpr auto platform::JsonMembers<TutorialUIModel> = std::tuple{
    JsonMember{"rooms", &TutorialUIModel::rooms},
    JsonMember{"isTutorialFinished", &TutorialUIModel::isTutorialFinished},
    JsonMember{"isInstagramViewed", &TutorialUIModel::isInstagramViewed},
    JsonMember{"needToGivePrebooster", &TutorialUIModel::needToGivePrebooster},
    JsonMember{"rewardedLevels", &TutorialUIModel::rewardedLevels},
    JsonMember{"isRestoreDeliveryTutorialCompleted", &TutorialUIModel::isRestoreDeliveryTutorialCompleted},
    JsonMember{"isRestoreTutorialStarted", &TutorialUIModel::isRestoreTutorialStarted},
    JsonMember{"isRestoreTutorialFinished", &TutorialUIModel::isRestoreTutorialFinished},
    JsonMember{"isPomexyAlertViewed", &TutorialUIModel::isPomexyAlertViewed},
};
template <>
constexpr auto platform::JsonMembers<UserInstagramPostModel> = std::tuple{
    JsonMember{"roomId", &UserInstagramPostModel::roomId},
    JsonMember{"screenshotName", &UserInstagramPostModel::screenshotName},
    JsonMember{"showDate", &UserInstagramPostModel::showDate},
    JsonMember{"isViewed", &UserInstagramPostModel::isViewed},
};
template <>
constexpr auto platform::JsonMembers<UserInstagramModel> = std::tuple{
    JsonMember{"showDate", &UserInstagramModel::showDate},
    JsonMember{"posts", &UserInstagramModel::posts},
};
// The list rewardedOrderIds has only the ids of orders. The products that belong to them are in
// paidOrders, in the table of the whole profile.
template <>
constexpr auto platform::JsonMembers<Bonuses> = std::tuple{
    JsonMember{"hasReduceUnlockTime", &Bonuses::hasReduceUnlockTime},
    JsonMember{"hasTornadoBooster", &Bonuses::hasTornadoBooster},
    JsonMember{"piggyBankSaleCount", &Bonuses::piggyBankSaleCount},
    JsonMember{"piggyBankLastBuyTime", &Bonuses::piggyBankLastBuyTime},
    JsonMember{"purchases", &Bonuses::purchases},
    JsonMember{"rewardedOrderIds", &Bonuses::rewardedOrderIds},
};
// Each entry of usedBonuses is a day as GetDayOfWeek names it. A cycle outside the range of
// WeeklyCycles is not corrected on reading; GetWeeklyBonus begins a new one instead.
template <>
constexpr auto platform::JsonMembers<WeeklyModel> = std::tuple{
    JsonMember{"year", &WeeklyModel::year},
    JsonMember{"month", &WeeklyModel::month},
    JsonMember{"week", &WeeklyModel::week},
    JsonMember{"cycle", &WeeklyModel::cycle},
    JsonMember{"usedBonuses", &WeeklyModel::usedBonuses},
};
// The order of this list has a meaning: the last entry is the running cycle, and IsHasWeeklyBonus
// looks back over the last five.
template <>
constexpr auto platform::JsonMembers<UserWeeklyProgress> = std::tuple{
    JsonMember{"weeklyBonuses", &UserWeeklyProgress::weeklyBonuses},
};
template <>
constexpr auto platform::JsonMembers<UserOfferModel> = std::tuple{
    JsonMember{"type", &UserOfferModel::type},
    JsonMember{"startTime", &UserOfferModel::startTime},
    JsonMember{"reloadTime", &UserOfferModel::reloadTime},
    JsonMember{"itemIndex", &UserOfferModel::itemIndex},
    JsonMember{"scores", &UserOfferModel::scores},
    JsonMember{"isBought", &UserOfferModel::isBought},
};
template <>
constexpr auto platform::JsonMembers<UserOffers> = std::tuple{
    JsonMember{"curOfferType", &UserOffers::curOfferType},
    JsonMember{"lastOfferReloadTime", &UserOffers::lastOfferReloadTime},
    JsonMember{"offers", &UserOffers::offers},
    JsonMember{"isStarterOfferViewed", &UserOffers::isStarterOfferViewed},
    JsonMember{"isPomexyAvailableLastState", &UserOffers::isPomexyAvailableLastState},
};
// The streak and the sale have separate ends, because StartWinStreak moves the first each time but
// the second only under a condition. The level is forced into its range by ReadProfile.
template <>
constexpr auto platform::JsonMembers<UserWinStreakModel> = std::tuple{
    JsonMember{"userZodiakSign", &UserWinStreakModel::userZodiakSign},
    JsonMember{"winStreakLevel", &UserWinStreakModel::winStreakLevel},
    JsonMember{"winStreakPrevLevel", &UserWinStreakModel::winStreakPrevLevel},
    JsonMember{"winStreakStarted", &UserWinStreakModel::winStreakStarted},
    JsonMember{"isFree", &UserWinStreakModel::isFree},
    JsonMember{"winStreakSaleTimeEnd", &UserWinStreakModel::winStreakSaleTimeEnd},
    JsonMember{"winStreakSaleShowTime", &UserWinStreakModel::winStreakSaleShowTime},
    JsonMember{"winStreakTimeEnd", &UserWinStreakModel::winStreakTimeEnd},
};
template <>
constexpr auto platform::JsonMembers<UserABTests> = std::tuple{
    JsonMember{"userLevelsABTest", &UserABTests::userLevelsABTest},
    JsonMember{"match3SlideABTest", &UserABTests::match3SlideABTest},
    JsonMember{"adPlacementsAbTest", &UserABTests::adPlacementsAbTest},
};
template <>
constexpr auto platform::JsonMembers<UserEvents> = std::tuple{
    JsonMember{"passedSteps", &UserEvents::passedSteps},
    JsonMember{"lastMessageId", &UserEvents::lastMessageId},
    JsonMember{"isHeloweenFinished", &UserEvents::isHeloweenFinished},
    JsonMember{"isHeloweenStarted", &UserEvents::isHeloweenStarted},
    JsonMember{"isNeedToShowIterationButtons", &UserEvents::isNeedToShowIterationButtons},
    JsonMember{"eventMessageId", &UserEvents::eventMessageId},
    JsonMember{"paidRuns", &UserEvents::paidRuns, platform::JsonNeed::Passing},
};
template <>
constexpr auto platform::JsonMembers<PaidEndModel> = std::tuple{
    JsonMember{"of", &PaidEndModel::of},
    JsonMember{"roomIndex", &PaidEndModel::roomIndex},
    JsonMember{"start", &PaidEndModel::start},
    JsonMember{"end", &PaidEndModel::end},
    JsonMember{"isOnLateClock", &PaidEndModel::isOnLateClock},
};
template <>
constexpr auto platform::JsonMembers<LateClockModel> = std::tuple{
    JsonMember{"wasAt", &LateClockModel::wasAt},
    JsonMember{"endsAside", &LateClockModel::endsAside},
};
template <>
constexpr auto platform::JsonMembers<ReachedModel> = std::tuple{
    JsonMember{"levelIndex", &ReachedModel::levelIndex},
    JsonMember{"roomIndex", &ReachedModel::roomIndex},
    JsonMember{"choices", &ReachedModel::choices},
};
// The root of the document, where the check of the keys begins. A record that is reached from here
// needs a table of its own, or its members are not looked at. The optional paidOrders stays empty
// until AddRewardedOrderId is first given a product.
template <>
constexpr auto platform::JsonMembers<UserProgressModel> = std::tuple{
    JsonMember{"rooms", &UserProgressModel::rooms},
    JsonMember{"general", &UserProgressModel::general},
    JsonMember{"progress", &UserProgressModel::progress},
    JsonMember{"dialogs", &UserProgressModel::dialogs},
    JsonMember{"tutorials", &UserProgressModel::tutorials},
    JsonMember{"instagram", &UserProgressModel::instagram},
    JsonMember{"bonuses", &UserProgressModel::bonuses},
    JsonMember{"weeklyProgress", &UserProgressModel::weeklyProgress},
    JsonMember{"offers", &UserProgressModel::offers},
    JsonMember{"winStreak", &UserProgressModel::winStreak},
    JsonMember{"abTests", &UserProgressModel::abTests},
    JsonMember{"UserEvents", &UserProgressModel::UserEvents},
    JsonMember{"lateClock", &UserProgressModel::lateClock, platform::JsonNeed::Passing},
    JsonMember{"takenProgress", &UserProgressModel::takenProgress, platform::JsonNeed::Passing},
    JsonMember{"paidOrders", &UserProgressModel::paidOrders, platform::JsonNeed::Passing},
};

namespace game {
namespace {

// What has no key above is forgotten when the program ends, so every member has one, but for these.
template <typename Record>
constexpr std::size_t NotSaved = 0;
// The number is added to the entries of the table in HasAllKeys. A member counted here has its
// initial value again after ReadProfile, which starts from a new profile.
template <>
constexpr std::size_t NotSaved<LevelsPathProgress> = 1;  // mLevelAd
template <>
constexpr std::size_t NotSaved<M3ProgressModel> = 1;  // flyingRewards, which are written as cached ones

// Stands for a value of whatever type a member has. The conversion needs no body, since it is only
// named inside a requires expression and is never called.
struct AnyMember {
    template <typename T>
    operator T() const;
};

// Finds how many members a record has by trying to initialize it with one more placeholder each
// time, until that no longer compiles. PaidEndModel accepts one to five of them and refuses six,
// so the result is 5. It works for records that can be initialized with a plain list in braces.
template <typename Record, typename... Found>
consteval std::size_t CountMembers() {
    // Inside a template, an initialization that doesn't compile makes this false instead of
    // stopping the build, and that ends the recursion.
    if constexpr (requires { Record{Found()..., AnyMember()}; })
        return CountMembers<Record, Found..., AnyMember>();
    else
        return sizeof...(Found);
}

// Declared ahead because HasAllKeys and IsSavedWhole call each other.
template <typename T>
consteval bool IsSavedWhole();

// Only the type of the table matters here: the types of the members are deduced from its entries,
// and the argument itself is not read.
template <typename Record, typename... Values>
consteval bool HasAllKeys(const std::tuple<JsonMember<Record, Values>...>&) {
    // Compares numbers, not names: LevelsPathProgress passes with 4 == 3 + 1. A new member raises
    // the left side, and the build stops until the member gets an entry or is counted in NotSaved.
    static_assert(CountMembers<Record>() == sizeof...(Values) + NotSaved<Record>, "a member has no key above");
    // Goes on into the type of each entry, so records inside records are checked as well.
    return (IsSavedWhole<Values>() && ...);
}

// Follows a type down to the records in it: through the values of a map, the elements of a list or
// the content of an optional. Types with nothing further inside, such as numbers, count as whole.
template <typename T>
consteval bool IsSavedWhole() {
    // The order of the cases matters. A map has a value_type as well, but that is a pair of key
    // and value, which has no table. If it were asked for first, the records in a map would pass
    // without a check.
    if constexpr (platform::JsonRecord<T>)
        return HasAllKeys(platform::JsonMembers<T>);
    else if constexpr (requires { typename T::mapped_type; })
        return IsSavedWhole<typename T::mapped_type>();
    else if constexpr (requires { typename T::value_type; })
        return IsSavedWhole<typename T::value_type>();
    else
        return true;
}
// Has to stay below all tables and the numbers of NotSaved, since a specialization must be
// declared before it is first used.
static_assert(IsSavedWhole<UserProgressModel>());

}  // namespace

// The profile passed in is not changed, so rewards in flight go on flying in the game while the
// document already counts them as cached. With 2 cached and 3 flying of a type, the document says
// 5, and the profile in memory still has 2 and 3.
std::string WriteProfile(const UserProgressModel& profile) {
    if (profile.progress.flyingRewards.empty()) return platform::WriteJson(profile, platform::JsonStyle::Whole);
    UserProgressModel landed = profile;
    // The exchange empties the list in the copy and hands over its old content, which lives until
    // the loop ends.
    for (const auto& [type, count] : std::exchange(landed.progress.flyingRewards, {})) {
        int& cached = landed.progress.cachedRewards.Ensure(type);
        // Stops at the largest int if the sum would go beyond it.
        cached = AddToBalance(cached, count);
    }
    // The copy has nothing in flight any more, so this second call writes it at once and goes no
    // deeper.
    return WriteProfile(landed);
}

// The strict form, for callers that would rather have no profile than one with something missing.
// It lets the other form do the work, then throws for the first wrong value and drops what was
// read. Numbers that are merely out of range don't count as wrong here: they are corrected without
// an error.
UserProgressModel ReadProfile(const std::string& document) {
    platform::JsonFaults leftOut;
    UserProgressModel profile = ReadProfile(document, leftOut);
    if (!leftOut.wrongValues.empty()) throw platform::JsonError(leftOut.wrongValues.front());
    return profile;
}

// Nobody owes coins, there is no level before the first, and a streak has no fourth star.
UserProgressModel ReadProfile(const std::string& document, platform::JsonFaults& leftOut) {
    UserProgressModel profile;
    // Replaces what leftOut held before, so faults of an earlier document don't mix with those of
    // this one.
    leftOut = platform::RepairJson(document, profile);
    // Comes after the reading, which fills these members. Coins of -5 become 0, and numbers from 0
    // upwards stay as they are. Nothing is added to leftOut for it.
    for (int* balance : {&profile.general.coins, &profile.general.crystals, &profile.progress.levelIndex})
        *balance = std::max(*balance, 0);
    // A level of 7 becomes 3 and one of -1 becomes 0. The upper bound equals MostWinStreakLevel in
    // win_streak.h, and the two have to change together, or higher levels would be cut down at the
    // next reading.
    profile.winStreak.winStreakLevel = std::clamp(profile.winStreak.winStreakLevel, 0, 3);
    return profile;
}

}  // namespace game
