/*
 * Lays down how the game's records are saved, and counts the rewards that a player takes in a day.
 * Each SavedMembers table pairs keys with pointers to members, and the IS_SAVED lines further down
 * instantiate WriteSaved and ReadSaved for the same records. The tables have to stand above those
 * lines, because a template must be specialized before its first use. In UserRewardModel, asking
 * for a reward first deals with a change of day, and taking one stamps today's date and raises the
 * count.
 */
#include "framework/profile/records/models.h"

#include "framework/profile/saved/saved_record.h"
#include "platform/log.h"
#include "platform/wall_clock.h"

using namespace framework::models;
using framework::Saved;
using framework::SavedMember;

// The string is the name in the saved text, and the pointer says which member it belongs to. The
// C++ member can therefore be renamed freely, while a changed key no longer matches what earlier
// saves hold. The type of the value is deduced from the pointer.
template <>
constexpr auto framework::SavedMembers<RoomSelectedItemModel> = std::tuple{
    SavedMember{"type", &RoomSelectedItemModel::type},
    SavedMember{"selectedItemIndex", &RoomSelectedItemModel::selectedItemIndex},
    SavedMember{"attempt", &RoomSelectedItemModel::attempt},
};
template <>
constexpr auto framework::SavedMembers<RoomModel> = std::tuple{
    SavedMember{"roomIndex", &RoomModel::roomIndex},
    SavedMember{"selectedItems", &RoomModel::selectedItems},
    SavedMember{"isFinished", &RoomModel::isFinished},
};
// Keys have to differ within one table: the lookup by name in Steal stops at the first match, so
// the second of two equal keys would never be filled. Different tables may share a key, as
// RoomModel and TutorialRoomModel do with roomIndex.
template <>
constexpr auto framework::SavedMembers<RoomsModel> = std::tuple{
    SavedMember{"currentRoomIndex", &RoomsModel::currentRoomIndex},
    SavedMember{"roomItems", &RoomsModel::roomItems},
};
template <>
constexpr auto framework::SavedMembers<UserLivesModel> = std::tuple{
    SavedMember{"livesCount", &UserLivesModel::livesCount},
    SavedMember{"lastIncDate", &UserLivesModel::lastIncDate},
};
// The count, the limit and the date are saved together, because the count means nothing without
// the day it belongs to. The methods at the end of the file decide from these three whether a
// reward is left.
template <>
constexpr auto framework::SavedMembers<UserRewardModel> = std::tuple{
    SavedMember{"dailyCount", &UserRewardModel::dailyCount},
    SavedMember{"dailyMaxCount", &UserRewardModel::dailyMaxCount},
    SavedMember{"lastAcquiringDate", &UserRewardModel::lastAcquiringDate},
};
// Has a key for every member of CoreModel, next to the game's own such as lives and coins. Equal
// names alone don't move a value between the two: Steal compares the members of one record with
// those of its counterpart, so a value that changes its record needs a migration action.
template <>
constexpr auto framework::SavedMembers<UserGeneralModel> = std::tuple{
    SavedMember{"lives", &UserGeneralModel::lives},
    SavedMember{"sessionsCount", &UserGeneralModel::sessionsCount},
    SavedMember{"coins", &UserGeneralModel::coins},
    SavedMember{"crystals", &UserGeneralModel::crystals},
    SavedMember{"stars", &UserGeneralModel::stars},
    SavedMember{"userName", &UserGeneralModel::userName},
    SavedMember{"userAvatar", &UserGeneralModel::userAvatar},
    SavedMember{"userTitle", &UserGeneralModel::userTitle},
    SavedMember{"idfa", &UserGeneralModel::idfa},
    SavedMember{"country", &UserGeneralModel::country},
    SavedMember{"campaign", &UserGeneralModel::campaign},
    SavedMember{"campaignId", &UserGeneralModel::campaignId},
    SavedMember{"mediaSource", &UserGeneralModel::mediaSource},
    SavedMember{"installTime", &UserGeneralModel::installTime},
    SavedMember{"clickCampaignTime", &UserGeneralModel::clickCampaignTime},
    SavedMember{"coastCentsUSD", &UserGeneralModel::coastCentsUSD},
    SavedMember{"retargetingConversionType", &UserGeneralModel::retargetingConversionType},
    SavedMember{"device", &UserGeneralModel::device},
    SavedMember{"policyAcceptBuildVersion", &UserGeneralModel::policyAcceptBuildVersion},
    SavedMember{"policyAcceptDate", &UserGeneralModel::policyAcceptDate},
    SavedMember{"lastPayDate", &UserGeneralModel::lastPayDate},
    SavedMember{"isUserDataRestored", &UserGeneralModel::isUserDataRestored},
    SavedMember{"languageKey", &UserGeneralModel::languageKey},
    SavedMember{"language", &UserGeneralModel::language},
    SavedMember{"callsGenerated", &UserGeneralModel::callsGenerated},
};
template <>
constexpr auto framework::SavedMembers<M3BoosterModel> = std::tuple{
    SavedMember{"kind", &M3BoosterModel::kind},
    SavedMember{"count", &M3BoosterModel::count},
};
// Spellings such as nextRandomedIndex and mLevelAd belong to the saved format by now. Tidying up a
// key here would cut it off from the text that is already saved.
template <>
constexpr auto framework::SavedMembers<LevelsPathProgress> = std::tuple{
    SavedMember{"nextRandomedIndex", &LevelsPathProgress::nextRandomedIndex},
    SavedMember{"randomedIndexDate", &LevelsPathProgress::randomedIndexDate},
    SavedMember{"passedCount", &LevelsPathProgress::passedCount},
    SavedMember{"passedIndexes", &LevelsPathProgress::passedIndexes},
    SavedMember{"attemptsCount", &LevelsPathProgress::attemptsCount},
    SavedMember{"realAttemptsCount", &LevelsPathProgress::realAttemptsCount},
    SavedMember{"lastPassedIndex", &LevelsPathProgress::lastPassedIndex},
    SavedMember{"lastPlayedLevelIndex", &LevelsPathProgress::lastPlayedLevelIndex},
    SavedMember{"customLevelIsViewed", &LevelsPathProgress::customLevelIsViewed},
    SavedMember{"loopAttempt", &LevelsPathProgress::loopAttempt},
    SavedMember{"maxPassedIndex", &LevelsPathProgress::maxPassedIndex},
    SavedMember{"infLivesLoseStreak", &LevelsPathProgress::infLivesLoseStreak},
    SavedMember{"lotdNextPrice", &LevelsPathProgress::lotdNextPrice},
    SavedMember{"lotdFreeAttemptsUsed", &LevelsPathProgress::lotdFreeAttemptsUsed},
    SavedMember{"lotdRandomedReward", &LevelsPathProgress::lotdRandomedReward},
    SavedMember{"mLevelAd", &LevelsPathProgress::mLevelAd},
};
// IsFirstLaunch keeps its capital letter, since names are compared exactly when a newer class
// takes over a record. For the same reason preBonuses and preBonusesInt are never mixed up.
template <>
constexpr auto framework::SavedMembers<M3ProgressModel> = std::tuple{
    SavedMember{"levelIndex", &M3ProgressModel::levelIndex},
    SavedMember{"cachedRewards", &M3ProgressModel::cachedRewards},
    SavedMember{"boosters", &M3ProgressModel::boosters},
    SavedMember{"preBonuses", &M3ProgressModel::preBonuses},
    SavedMember{"preBonusesInt", &M3ProgressModel::preBonusesInt},
    SavedMember{"preBonusesCount", &M3ProgressModel::preBonusesCount},
    SavedMember{"preBonusesOpenedState", &M3ProgressModel::preBonusesOpenedState},
    SavedMember{"IsFirstLaunch", &M3ProgressModel::IsFirstLaunch},
    SavedMember{"levelsProgress", &M3ProgressModel::levelsProgress},
};
template <>
constexpr auto framework::SavedMembers<DialogProgressModel> = std::tuple{
    SavedMember{"dialogId", &DialogProgressModel::dialogId},
    SavedMember{"lastDialogMessageId", &DialogProgressModel::lastDialogMessageId},
    SavedMember{"sendedMessages", &DialogProgressModel::sendedMessages},
};
template <>
constexpr auto framework::SavedMembers<DialogSelectedMessage> = std::tuple{
    SavedMember{"messageId", &DialogSelectedMessage::messageId},
    SavedMember{"selectedVariant", &DialogSelectedMessage::selectedVariant},
};
template <>
constexpr auto framework::SavedMembers<DialogsProgressModel> = std::tuple{
    SavedMember{"lastMessageId", &DialogsProgressModel::lastMessageId},
    SavedMember{"cachedMessageId", &DialogsProgressModel::cachedMessageId},
    SavedMember{"dialogs", &DialogsProgressModel::dialogs},
    SavedMember{"selectedVariants", &DialogsProgressModel::selectedVariants},
};
template <>
constexpr auto framework::SavedMembers<TutorialRoomModel> = std::tuple{
    SavedMember{"roomIndex", &TutorialRoomModel::roomIndex},
    SavedMember{"tutorialStepId", &TutorialRoomModel::tutorialStepId},
};
template <>
constexpr auto framework::SavedMembers<TutorialUIModel> = std::tuple{
    SavedMember{"rooms", &TutorialUIModel::rooms},
    SavedMember{"isTutorialFinished", &TutorialUIModel::isTutorialFinished},
    SavedMember{"isInstagramViewed", &TutorialUIModel::isInstagramViewed},
    SavedMember{"needToGivePrebooster", &TutorialUIModel::needToGivePrebooster},
    SavedMember{"isRestoreDeliveryTutorialCompleted", &TutorialUIModel::isRestoreDeliveryTutorialCompleted},
    SavedMember{"isRestoreTutorialStarted", &TutorialUIModel::isRestoreTutorialStarted},
    SavedMember{"isRestoreTutorialFinished", &TutorialUIModel::isRestoreTutorialFinished},
    SavedMember{"isPomexyAlertViewed", &TutorialUIModel::isPomexyAlertViewed},
};
template <>
constexpr auto framework::SavedMembers<UserInstagramPostModel> = std::tuple{
    SavedMember{"roomId", &UserInstagramPostModel::roomId},
    SavedMember{"screenshotName", &UserInstagramPostModel::screenshotName},
    SavedMember{"showDate", &UserInstagramPostModel::showDate},
    SavedMember{"isViewed", &UserInstagramPostModel::isViewed},
};
template <>
constexpr auto framework::SavedMembers<UserInstagramModel> = std::tuple{
    SavedMember{"showDate", &UserInstagramModel::showDate},
    SavedMember{"posts", &UserInstagramModel::posts},
};
template <>
constexpr auto framework::SavedMembers<Bonuses> = std::tuple{
    SavedMember{"hasReduceUnlockTime", &Bonuses::hasReduceUnlockTime},
    SavedMember{"hasTornadoBooster", &Bonuses::hasTornadoBooster},
    SavedMember{"piggyBankSaleCount", &Bonuses::piggyBankSaleCount},
    SavedMember{"piggyBankLastBuyTime", &Bonuses::piggyBankLastBuyTime},
    SavedMember{"purchases", &Bonuses::purchases},
    SavedMember{"rewardedOrderIds", &Bonuses::rewardedOrderIds},
};
template <>
constexpr auto framework::SavedMembers<WeeklyModel> = std::tuple{
    SavedMember{"year", &WeeklyModel::year},
    SavedMember{"month", &WeeklyModel::month},
    SavedMember{"week", &WeeklyModel::week},
    SavedMember{"cycle", &WeeklyModel::cycle},
    SavedMember{"usedBonuses", &WeeklyModel::usedBonuses},
};
// A single member still needs the tuple, because PlacesOf unpacks the table with std::apply.
template <>
constexpr auto framework::SavedMembers<UserWeeklyProgress> = std::tuple{
    SavedMember{"weeklyBonuses", &UserWeeklyProgress::weeklyBonuses},
};
// Should a newer class of a record change the type of a member under the same key, say from int to
// std::int64_t, Steal doesn't copy it, as it wants equal types. The action of that version has to
// convert the value.
template <>
constexpr auto framework::SavedMembers<UserOfferModel> = std::tuple{
    SavedMember{"type", &UserOfferModel::type},
    SavedMember{"startTime", &UserOfferModel::startTime},
    SavedMember{"reloadTime", &UserOfferModel::reloadTime},
    SavedMember{"itemIndex", &UserOfferModel::itemIndex},
    SavedMember{"scores", &UserOfferModel::scores},
};
template <>
constexpr auto framework::SavedMembers<UserOffers> = std::tuple{
    SavedMember{"curOfferType", &UserOffers::curOfferType},
    SavedMember{"lastOfferReloadTime", &UserOffers::lastOfferReloadTime},
    SavedMember{"offers", &UserOffers::offers},
    SavedMember{"isStarterOfferViewed", &UserOffers::isStarterOfferViewed},
};
template <>
constexpr auto framework::SavedMembers<UserWinStreakModel> = std::tuple{
    SavedMember{"userZodiakSign", &UserWinStreakModel::userZodiakSign},
    SavedMember{"winStreakLevel", &UserWinStreakModel::winStreakLevel},
    SavedMember{"winStreakPrevLevel", &UserWinStreakModel::winStreakPrevLevel},
    SavedMember{"winStreakStarted", &UserWinStreakModel::winStreakStarted},
};
template <>
constexpr auto framework::SavedMembers<UserABTests> = std::tuple{
    SavedMember{"userLevelsABTest", &UserABTests::userLevelsABTest},
};

namespace framework {

// Makes the compiler generate both functions for a record here, where its table is visible. A new
// record needs its table above and a line below. The last declaration has no semicolon, so each
// use supplies it.
#define IS_SAVED(Record)                            \
    template std::string WriteSaved(const Record&); \
    template std::optional<Record> ReadSaved<Record>(std::string_view)
IS_SAVED(RoomSelectedItemModel);
IS_SAVED(RoomModel);
IS_SAVED(RoomsModel);
IS_SAVED(UserLivesModel);
IS_SAVED(UserRewardModel);
IS_SAVED(UserGeneralModel);
IS_SAVED(M3BoosterModel);
IS_SAVED(LevelsPathProgress);
IS_SAVED(M3ProgressModel);
IS_SAVED(DialogProgressModel);
IS_SAVED(DialogSelectedMessage);
IS_SAVED(DialogsProgressModel);
IS_SAVED(TutorialRoomModel);
IS_SAVED(TutorialUIModel);
IS_SAVED(UserInstagramPostModel);
IS_SAVED(UserInstagramModel);
IS_SAVED(Bonuses);
IS_SAVED(WeeklyModel);
IS_SAVED(UserWeeklyProgress);
IS_SAVED(UserOfferModel);
IS_SAVED(UserOffers);
IS_SAVED(UserWinStreakModel);
IS_SAVED(UserABTests);
#undef IS_SAVED

namespace models {

// Compares calendar days, not elapsed hours. A reward at 23:50 counts as another day's at 00:10,
// twenty minutes later, while one at 00:05 is still today's at 23:55. A last day that lies ahead,
// after the clock was set back, gives true as well.
bool UserRewardModel::IsInPastLastAcquiring() const {
    // Cuts off the time of day, which year_month_day can't hold. Unlike a plain cast, floor also
    // goes to the earlier day for times before the epoch.
    const std::chrono::year_month_day lastDay(std::chrono::floor<std::chrono::days>(lastAcquiringDate));
    const std::chrono::year_month_day today = platform::WallClock::LocalDate();
    platform::LogInfo("lastAcquiringDate={};Now={}", WriteSavedDate(lastAcquiringDate),
                      WriteSavedDate(std::chrono::local_days(today)));
    return lastDay != today;
}

// Not const, because a question asked on another day than that of the last reward resets the
// counter first. Comparing before the reset would hold yesterday's count against today's limit.
bool UserRewardModel::IsAvaiableReward() {
    if (IsInPastLastAcquiring()) CounterReset();
    // A limit of -1 means no limit. With a limit of 3, counts of 0, 1 and 2 leave a reward, and 3
    // doesn't.
    return dailyMaxCount == -1 || dailyCount < dailyMaxCount;
}

// Takes one reward if there is one left, and returns whether it did. With a limit of 3 and a count
// of 2, a call on the same day returns true and leaves 3, and the next returns false.
bool UserRewardModel::UpdateRewardCounter() {
    if (!IsAvaiableReward()) return false;
    // Has to follow the check above: with today's date set first, the day would no longer look
    // changed and the old count would stay. From here on, further calls on this local day add to
    // the same count.
    lastAcquiringDate = std::chrono::local_days(platform::WallClock::LocalDate());
    // Counts without a limit too, so the number is right if a limit is set later that day.
    ++dailyCount;
    return true;
}

}  // namespace models
}  // namespace framework
