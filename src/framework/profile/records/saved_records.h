/*
 * Ties the keys of the saved text to the members of the game's records, with one table per record
 * for both writing and reading. ProfileV1 names the sections, and the records inside them have
 * tables of their own. The key belongs to the file format and the pointer to the code: a member
 * can be renamed freely, but a new key no longer matches older texts. The compiler does not
 * compare the two, so a key paired with the wrong member of the same type still builds. A type
 * without a table keeps the nullptr default and is no SavedRecord.
 */
#pragma once

#include "framework/profile/records/profile_v1.h"
#include "framework/profile/saved/saved_record.h"

// The game's records as the framework saves them. Their members are written in the order of older files.
namespace framework {

// All the members listed here are saved. A member added to the record without a line here is left
// out of the text, and nothing reports it.
template <>
inline constexpr auto SavedMembers<game::RoomSelectedItemModel> = std::tuple{
    SavedMember{"type", &game::RoomSelectedItemModel::type},
    SavedMember{"selectedItemIndex", &game::RoomSelectedItemModel::selectedItemIndex},
    SavedMember{"attempt", &game::RoomSelectedItemModel::attempt},
};
// The finish month and year are saved, but the five members marked Saved::No are not, so the
// object count and the double rewards have to be set again after loading. Texts in the shape of
// models::RoomModel lack both finish numbers.
template <>
inline constexpr auto SavedMembers<game::RoomModel> = std::tuple{
    SavedMember{"roomIndex", &game::RoomModel::roomIndex},
    SavedMember{"selectedItems", &game::RoomModel::selectedItems},
    SavedMember{"isFinished", &game::RoomModel::isFinished},
    SavedMember{"finishMonthNumber", &game::RoomModel::finishMonthNumber},
    SavedMember{"finishYearNumber", &game::RoomModel::finishYearNumber},
    SavedMember{"roomObjectsCount", &game::RoomModel::roomObjectsCount, Saved::No},
    SavedMember{"roomObjectsEventTime", &game::RoomModel::roomObjectsEventTime, Saved::No},
    SavedMember{"haveRoomCompleteDoubleReward", &game::RoomModel::haveRoomCompleteDoubleReward, Saved::No},
    SavedMember{"doubleObjectsEndTimestamp", &game::RoomModel::doubleObjectsEndTimestamp, Saved::No},
    SavedMember{"isCanShowClever", &game::RoomModel::isCanShowClever, Saved::No},
};
// The current room is saved as a bare index. If rooms were numbered anew, older texts would point
// at a different room.
template <>
inline constexpr auto SavedMembers<game::RoomsModel> = std::tuple{
    SavedMember{"currentRoomIndex", &game::RoomsModel::currentRoomIndex},
    SavedMember{"roomItems", &game::RoomsModel::roomItems},
};
// The member infinityLivesDate is named although it is not saved. The text has only the count and
// the date of the last increase, so unlimited lives do not come back from it.
template <>
inline constexpr auto SavedMembers<game::UserLivesModel> = std::tuple{
    SavedMember{"livesCount", &game::UserLivesModel::livesCount},
    SavedMember{"lastIncDate", &game::UserLivesModel::lastIncDate},
    SavedMember{"infinityLivesDate", &game::UserLivesModel::infinityLivesDate, Saved::No},
};
// The limit is saved along with the count. A new default for dailyMaxCount in the code therefore
// does not reach a record whose older limit is read from the text.
template <>
inline constexpr auto SavedMembers<game::UserRewardModel> = std::tuple{
    SavedMember{"dailyCount", &game::UserRewardModel::dailyCount},
    SavedMember{"dailyMaxCount", &game::UserRewardModel::dailyMaxCount},
    SavedMember{"lastAcquiringDate", &game::UserRewardModel::lastAcquiringDate},
};
// Only rewards is marked Written: its key stays in the text, but a loaded profile does not get its
// rewards from there. The members listed after it are in memory alone, so the total spent, the
// offer times and the push token are not restored either. The language is saved here as
// languageKey, while CoreModel saves its own under language. Keys such as coastCentsUSD and
// buyedInapps must keep their spelling even if the members are renamed.
template <>
inline constexpr auto SavedMembers<game::UserGeneralModel> = std::tuple{
    SavedMember{"lives", &game::UserGeneralModel::lives},
    SavedMember{"sessionsCount", &game::UserGeneralModel::sessionsCount},
    SavedMember{"coins", &game::UserGeneralModel::coins},
    SavedMember{"crystals", &game::UserGeneralModel::crystals},
    SavedMember{"stars", &game::UserGeneralModel::stars},
    SavedMember{"userName", &game::UserGeneralModel::userName},
    SavedMember{"userAvatar", &game::UserGeneralModel::userAvatar},
    SavedMember{"userTitle", &game::UserGeneralModel::userTitle},
    SavedMember{"idfa", &game::UserGeneralModel::idfa},
    SavedMember{"country", &game::UserGeneralModel::country},
    SavedMember{"campaign", &game::UserGeneralModel::campaign},
    SavedMember{"campaignId", &game::UserGeneralModel::campaignId},
    SavedMember{"mediaSource", &game::UserGeneralModel::mediaSource},
    SavedMember{"installTime", &game::UserGeneralModel::installTime},
    SavedMember{"clickCampaignTime", &game::UserGeneralModel::clickCampaignTime},
    SavedMember{"coastCentsUSD", &game::UserGeneralModel::coastCentsUSD},
    SavedMember{"retargetingConversionType", &game::UserGeneralModel::retargetingConversionType},
    SavedMember{"device", &game::UserGeneralModel::device},
    SavedMember{"policyAcceptBuildVersion", &game::UserGeneralModel::policyAcceptBuildVersion},
    SavedMember{"policyAcceptDate", &game::UserGeneralModel::policyAcceptDate},
    SavedMember{"lastPayDate", &game::UserGeneralModel::lastPayDate},
    SavedMember{"isUserDataRestored", &game::UserGeneralModel::isUserDataRestored},
    SavedMember{"prelooseBoosterBuyCount", &game::UserGeneralModel::prelooseBoosterBuyCount},
    SavedMember{"languageKey", &game::UserGeneralModel::languageKey},
    SavedMember{"callsGenerated", &game::UserGeneralModel::callsGenerated},
    SavedMember{"lastChangeDate", &game::UserGeneralModel::lastChangeDate},
    SavedMember{"needToRestoreDialogs", &game::UserGeneralModel::needToRestoreDialogs},
    SavedMember{"rewards", &game::UserGeneralModel::rewards, Saved::Written},
    SavedMember{"totalSpendUSD", &game::UserGeneralModel::totalSpendUSD, Saved::No},
    SavedMember{"buyedInapps", &game::UserGeneralModel::buyedInapps, Saved::No},
    SavedMember{"looseCountWithoutBuyTurns", &game::UserGeneralModel::looseCountWithoutBuyTurns, Saved::No},
    SavedMember{"turnsOfferEndTime", &game::UserGeneralModel::turnsOfferEndTime, Saved::No},
    SavedMember{"turnsOfferBuyOrCancelTime", &game::UserGeneralModel::turnsOfferBuyOrCancelTime, Saved::No},
    SavedMember{"looseCountInOneLevel", &game::UserGeneralModel::looseCountInOneLevel, Saved::No},
    SavedMember{"characterVariant", &game::UserGeneralModel::characterVariant, Saved::No},
    SavedMember{"pushToken", &game::UserGeneralModel::pushToken, Saved::No},
};
// The count has no meaning without its kind, so the two lines belong together.
template <>
inline constexpr auto SavedMembers<game::M3BoosterModel> = std::tuple{
    SavedMember{"kind", &game::M3BoosterModel::kind},
    SavedMember{"count", &game::M3BoosterModel::count},
};
// Much shorter than models::LevelsPathProgress, whose passedCount, passedIndexes and lotd members
// have no line here. A text of another build may hold those keys, but this table gives them no
// place to go.
template <>
inline constexpr auto SavedMembers<game::LevelsPathProgress> = std::tuple{
    SavedMember{"attemptsCount", &game::LevelsPathProgress::attemptsCount},
    SavedMember{"realAttemptsCount", &game::LevelsPathProgress::realAttemptsCount},
    SavedMember{"lastPlayedLevelIndex", &game::LevelsPathProgress::lastPlayedLevelIndex},
    SavedMember{"mLevelAd", &game::LevelsPathProgress::mLevelAd},
};
// The flag isLevelStarted is saved and levelStartedTimestamp is not. After a load a level can thus
// be marked as started without a start time from the text, and code that measures its length must
// allow for that. IsFirstLaunch begins with a capital letter, unlike its neighbours, and has to
// stay so to match older texts.
template <>
inline constexpr auto SavedMembers<game::M3ProgressModel> = std::tuple{
    SavedMember{"levelIndex", &game::M3ProgressModel::levelIndex},
    SavedMember{"cachedRewards", &game::M3ProgressModel::cachedRewards},
    SavedMember{"boosters", &game::M3ProgressModel::boosters},
    SavedMember{"preBonuses", &game::M3ProgressModel::preBonuses},
    SavedMember{"preBonusesInt", &game::M3ProgressModel::preBonusesInt},
    SavedMember{"preBonusesCount", &game::M3ProgressModel::preBonusesCount},
    SavedMember{"preBonusesOpenedState", &game::M3ProgressModel::preBonusesOpenedState},
    SavedMember{"isLevelStarted", &game::M3ProgressModel::isLevelStarted},
    SavedMember{"IsFirstLaunch", &game::M3ProgressModel::IsFirstLaunch},
    SavedMember{"levelsProgress", &game::M3ProgressModel::levelsProgress},
    SavedMember{"levelStartedTimestamp", &game::M3ProgressModel::levelStartedTimestamp, Saved::No},
    SavedMember{"flyingRewards", &game::M3ProgressModel::flyingRewards, Saved::No},
    SavedMember{"winStreakBonuses", &game::M3ProgressModel::winStreakBonuses, Saved::No},
    SavedMember{"isLevelLose", &game::M3ProgressModel::isLevelLose, Saved::No},
};
// The spelling sendedMessages is part of the file format. Correcting the key would cut older texts
// off from their lists of messages.
template <>
inline constexpr auto SavedMembers<game::DialogProgressModel> = std::tuple{
    SavedMember{"dialogId", &game::DialogProgressModel::dialogId},
    SavedMember{"lastDialogMessageId", &game::DialogProgressModel::lastDialogMessageId},
    SavedMember{"sendedMessages", &game::DialogProgressModel::sendedMessages},
};
// Links a message to the variant chosen for it: {"messageId":7,"selectedVariant":1} is variant 1
// of message 7.
template <>
inline constexpr auto SavedMembers<game::DialogSelectedMessage> = std::tuple{
    SavedMember{"messageId", &game::DialogSelectedMessage::messageId},
    SavedMember{"selectedVariant", &game::DialogSelectedMessage::selectedVariant},
};
// The choices that last are those under selectedVariants. Both dialogAnswers and dialogAnswersById
// are in memory only, so nothing that must survive a restart can rely on them.
template <>
inline constexpr auto SavedMembers<game::DialogsProgressModel> = std::tuple{
    SavedMember{"lastMessageId", &game::DialogsProgressModel::lastMessageId},
    SavedMember{"cachedMessageId", &game::DialogsProgressModel::cachedMessageId},
    SavedMember{"dialogs", &game::DialogsProgressModel::dialogs},
    SavedMember{"selectedVariants", &game::DialogsProgressModel::selectedVariants},
    SavedMember{"dialogAnswers", &game::DialogsProgressModel::dialogAnswers, Saved::No},
    SavedMember{"dialogAnswersById", &game::DialogsProgressModel::dialogAnswersById, Saved::No},
};
// Progress is kept per room: {"roomIndex":2,"tutorialStepId":5} is step 5 in room 2.
template <>
inline constexpr auto SavedMembers<game::TutorialRoomModel> = std::tuple{
    SavedMember{"roomIndex", &game::TutorialRoomModel::roomIndex},
    SavedMember{"tutorialStepId", &game::TutorialRoomModel::tutorialStepId},
};
// The flags are separate keys, not one step number, so any mix of them can be loaded, such as a
// restore tutorial that is started but not finished. The member rewardedLevels is not saved, so it
// can't tell after a restart which levels were rewarded before.
template <>
inline constexpr auto SavedMembers<game::TutorialUIModel> = std::tuple{
    SavedMember{"rooms", &game::TutorialUIModel::rooms},
    SavedMember{"isTutorialFinished", &game::TutorialUIModel::isTutorialFinished},
    SavedMember{"isInstagramViewed", &game::TutorialUIModel::isInstagramViewed},
    SavedMember{"needToGivePrebooster", &game::TutorialUIModel::needToGivePrebooster},
    SavedMember{"isRestoreDeliveryTutorialCompleted", &game::TutorialUIModel::isRestoreDeliveryTutorialCompleted},
    SavedMember{"isRestoreTutorialStarted", &game::TutorialUIModel::isRestoreTutorialStarted},
    SavedMember{"isRestoreTutorialFinished", &game::TutorialUIModel::isRestoreTutorialFinished},
    SavedMember{"isPomexyAlertViewed", &game::TutorialUIModel::isPomexyAlertViewed},
    SavedMember{"rewardedLevels", &game::TutorialUIModel::rewardedLevels, Saved::No},
};
// Only the name of the screenshot is saved. The picture has to be kept elsewhere, and may be gone
// when the post is loaded.
template <>
inline constexpr auto SavedMembers<game::UserInstagramPostModel> = std::tuple{
    SavedMember{"roomId", &game::UserInstagramPostModel::roomId},
    SavedMember{"screenshotName", &game::UserInstagramPostModel::screenshotName},
    SavedMember{"showDate", &game::UserInstagramPostModel::showDate},
    SavedMember{"isViewed", &game::UserInstagramPostModel::isViewed},
};
// The key showDate occurs here and in the posts as well. The two do not clash, since a post is an
// object of its own.
template <>
inline constexpr auto SavedMembers<game::UserInstagramModel> = std::tuple{
    SavedMember{"showDate", &game::UserInstagramModel::showDate},
    SavedMember{"posts", &game::UserInstagramModel::posts},
};
// Renaming rewardedOrderIds would make older texts load without the orders that were already
// rewarded, so take special care with this key and with purchases.
template <>
inline constexpr auto SavedMembers<game::Bonuses> = std::tuple{
    SavedMember{"hasReduceUnlockTime", &game::Bonuses::hasReduceUnlockTime},
    SavedMember{"hasTornadoBooster", &game::Bonuses::hasTornadoBooster},
    SavedMember{"piggyBankSaleCount", &game::Bonuses::piggyBankSaleCount},
    SavedMember{"piggyBankLastBuyTime", &game::Bonuses::piggyBankLastBuyTime},
    SavedMember{"purchases", &game::Bonuses::purchases},
    SavedMember{"rewardedOrderIds", &game::Bonuses::rewardedOrderIds},
};
// Has the same keys in the same order as the members of models::WeeklyModel, so a text in that
// shape fits this table too.
template <>
inline constexpr auto SavedMembers<game::WeeklyModel> = std::tuple{
    SavedMember{"year", &game::WeeklyModel::year},
    SavedMember{"month", &game::WeeklyModel::month},
    SavedMember{"week", &game::WeeklyModel::week},
    SavedMember{"cycle", &game::WeeklyModel::cycle},
    SavedMember{"usedBonuses", &game::WeeklyModel::usedBonuses},
};
// A record with a single list is still an object in the text, so in a profile the list is found
// under weeklyProgress and then weeklyBonuses.
template <>
inline constexpr auto SavedMembers<game::UserWeeklyProgress> = std::tuple{
    SavedMember{"weeklyBonuses", &game::UserWeeklyProgress::weeklyBonuses},
};
// The member isBought is not saved. An offer read back has its times, index and scores, but does
// not tell whether it was bought.
template <>
inline constexpr auto SavedMembers<game::UserOfferModel> = std::tuple{
    SavedMember{"type", &game::UserOfferModel::type},
    SavedMember{"startTime", &game::UserOfferModel::startTime},
    SavedMember{"reloadTime", &game::UserOfferModel::reloadTime},
    SavedMember{"itemIndex", &game::UserOfferModel::itemIndex},
    SavedMember{"scores", &game::UserOfferModel::scores},
    SavedMember{"isBought", &game::UserOfferModel::isBought, Saved::No},
};
// The current offer is saved only by its type, and its times are in the records under offers.
// Dropping either line would leave a loaded profile with half of that pair.
template <>
inline constexpr auto SavedMembers<game::UserOffers> = std::tuple{
    SavedMember{"curOfferType", &game::UserOffers::curOfferType},
    SavedMember{"lastOfferReloadTime", &game::UserOffers::lastOfferReloadTime},
    SavedMember{"offers", &game::UserOffers::offers},
    SavedMember{"isStarterOfferViewed", &game::UserOffers::isStarterOfferViewed},
    SavedMember{"isPomexyAvailableLastState", &game::UserOffers::isPomexyAvailableLastState, Saved::No},
};
// The levels of the streak and whether it has started are saved, but its end and the sale times
// are not. Code that runs after a load has to set those times again before it relies on them. Both
// the present and the previous level are kept, so a step from 2 to 3 can still be seen after a
// restart.
template <>
inline constexpr auto SavedMembers<game::UserWinStreakModel> = std::tuple{
    SavedMember{"userZodiakSign", &game::UserWinStreakModel::userZodiakSign},
    SavedMember{"winStreakLevel", &game::UserWinStreakModel::winStreakLevel},
    SavedMember{"winStreakPrevLevel", &game::UserWinStreakModel::winStreakPrevLevel},
    SavedMember{"winStreakStarted", &game::UserWinStreakModel::winStreakStarted},
    SavedMember{"isFree", &game::UserWinStreakModel::isFree, Saved::No},
    SavedMember{"winStreakSaleTimeEnd", &game::UserWinStreakModel::winStreakSaleTimeEnd, Saved::No},
    SavedMember{"winStreakSaleShowTime", &game::UserWinStreakModel::winStreakSaleShowTime, Saved::No},
    SavedMember{"winStreakTimeEnd", &game::UserWinStreakModel::winStreakTimeEnd, Saved::No},
};
// A saved group lets a player stay in it from one session to the next. This holds for the first
// two tests, while adPlacementsAbTest has to be set anew each time.
template <>
inline constexpr auto SavedMembers<game::UserABTests> = std::tuple{
    SavedMember{"userLevelsABTest", &game::UserABTests::userLevelsABTest},
    SavedMember{"match3SlideABTest", &game::UserABTests::match3SlideABTest},
    SavedMember{"adPlacementsAbTest", &game::UserABTests::adPlacementsAbTest, Saved::No},
};

// ---- The profile itself

template <>
inline constexpr auto SavedMembers<CoreModel> = std::tuple{
    SavedMember{"sessionsCount", &CoreModel::sessionsCount},
    SavedMember{"idfa", &CoreModel::idfa},
    SavedMember{"country", &CoreModel::country},
    SavedMember{"campaign", &CoreModel::campaign},
    SavedMember{"campaignId", &CoreModel::campaignId},
    SavedMember{"mediaSource", &CoreModel::mediaSource},
    SavedMember{"installTime", &CoreModel::installTime},
    SavedMember{"clickCampaignTime", &CoreModel::clickCampaignTime},
    SavedMember{"coastCentsUSD", &CoreModel::coastCentsUSD},
    SavedMember{"retargetingConversionType", &CoreModel::retargetingConversionType},
    SavedMember{"device", &CoreModel::device},
    SavedMember{"policyAcceptBuildVersion", &CoreModel::policyAcceptBuildVersion},
    SavedMember{"policyAcceptDate", &CoreModel::policyAcceptDate},
    SavedMember{"lastPayDate", &CoreModel::lastPayDate},
    SavedMember{"isUserDataRestored", &CoreModel::isUserDataRestored},
    SavedMember{"language", &CoreModel::language},
    SavedMember{"callsGenerated", &CoreModel::callsGenerated},
};
// Here core is in memory only, while ProfileV1 saves it. The tables are independent, so a change
// in this one does not alter how a ProfileV1 is written.
template <>
inline constexpr auto SavedMembers<BaseProfile> =
    std::tuple{SavedMember{"Version", &BaseProfile::Version}, SavedMember{"core", &BaseProfile::core, Saved::No}};
// A table does not take in the one of its base, so Version and core are listed again. Their
// pointers are to members of BaseProfile, which also work on a ProfileV1. Version stands after the
// eleven sections, so ReadSavedVersion has to pass over these to reach it. Many keys of CoreModel
// also occur in general, but the two are separate objects in the text. A new section needs a line
// here and, to be found by Part, another in its tuple.
template <>
inline constexpr auto SavedMembers<ProfileV1> = std::tuple{
    SavedMember{"rooms", &ProfileV1::rooms},         SavedMember{"general", &ProfileV1::general},
    SavedMember{"progress", &ProfileV1::progress},   SavedMember{"dialogs", &ProfileV1::dialogs},
    SavedMember{"tutorials", &ProfileV1::tutorials}, SavedMember{"instagram", &ProfileV1::instagram},
    SavedMember{"bonuses", &ProfileV1::bonuses},     SavedMember{"weeklyProgress", &ProfileV1::weeklyProgress},
    SavedMember{"offers", &ProfileV1::offers},       SavedMember{"winStreak", &ProfileV1::winStreak},
    SavedMember{"abTests", &ProfileV1::abTests},     SavedMember{"Version", &BaseProfile::Version},
    SavedMember{"core", &BaseProfile::core},
};

}  // namespace framework
