/*
 * Holds plain data records, most with defaults for a new player, nested from small items up to
 * whole sections of a profile. The names match those in game, but the types here are separate ones
 * in framework::models, so a value of one can't stand in for the other. Sections such as
 * RoomsModel, M3ProgressModel and UserOffers hold lists or maps of the smaller records. Almost
 * nothing here has behaviour: the daily counter of UserRewardModel is the exception. Many numbers
 * start at -1, to tell a value that was never set from a real 0.
 */
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "framework/core/texts/language.h"
#include "game/records/records.h"
#include "game/settings/vocabulary.h"
#include "platform/ordered_map.h"

// Copies of the game's records with members of their own, as other builds save them. No profile of this build has any.
namespace framework::models {

using game::M3BoosterKind;
using game::M3LevelKind;
using game::OfferType;
using game::PreBoosterType;
using game::Records;
using game::RoomObjectType;
using platform::OrderedMap;
using Text = std::optional<std::string>;

// The numbers are written out, so a name put in between can't shift the others. M3ProgressModel
// uses these values as the keys of cachedRewards.
NAMED_ENUM(RewardType, Coin = 0, Crystal = 1, Brush = 2, Vacuum = 3, Hammer = 4, Prebooster_DoubleKite = 5,
           Prebooster_Bomb_Line = 6, Prebooster_Lightning = 7);
NAMED_ENUM(UserLevelsABTests, Old = 0, New = 1);

// ---- Rooms

struct RoomSelectedItemModel {
    RoomObjectType type = RoomObjectType::z1;
    // Starts below the first possible index, so that a choice of item 0 can be told from no
    // choice.
    int selectedItemIndex = -1;
    int attempt = 0;
};
struct RoomModel {
    int roomIndex = -1;
    Records<RoomSelectedItemModel> selectedItems;
    bool isFinished = false;
};
struct RoomsModel {
    // Starts at 0, while a new RoomModel has -1. A default RoomModel therefore does not match the
    // current room until its roomIndex is set.
    int currentRoomIndex = 0;
    Records<RoomModel> roomItems;
};

// ---- The player

struct UserLivesModel {
    int livesCount = 5;
    std::int64_t lastIncDate = -1;
};

// How often something was used on one day, and how often it may be: -1 is as often as the player likes.
struct UserRewardModel {
    std::int16_t dailyCount = 0;
    std::int16_t dailyMaxCount = 0;
    // Midnight of 1 January of year 1, which is -62135596800 seconds from 1970, so a record that
    // was never used falls on another day than today. Local time carries no zone: compare it with
    // the local clock, not with system time.
    std::chrono::local_seconds lastAcquiringDate = std::chrono::local_days(std::chrono::year(1) / 1 / 1);

    bool IsInPastLastAcquiring() const;  // it was on another day than today
    bool IsAvaiableReward();
    bool UpdateRewardCounter();  // counts one use; false when there is none left
    // Sets back the count alone. The limit and lastAcquiringDate stay as they were, so a reset
    // does not make the last use look older.
    void CounterReset() { dailyCount = 0; }
};

// The texts start with a value rather than none, although their type allows none. The dates,
// campaignId and coastCentsUSD start at -1, so a 0 in them counts as set.
struct UserGeneralModel {
    UserLivesModel lives;
    int sessionsCount = 0;
    int coins = 0;
    int crystals = 750;
    int stars = 0;
    Text userName = "";
    int userAvatar = 0;
    int userTitle = 0;
    Text idfa = "";
    Text country = "";
    Text campaign = "";
    int campaignId = -1;
    Text mediaSource = "";
    std::int64_t installTime = -1;
    std::int64_t clickCampaignTime = -1;
    float coastCentsUSD = -1;
    Text retargetingConversionType = "";
    Text device = "";
    Text policyAcceptBuildVersion = "";
    std::int64_t policyAcceptDate = -1;
    std::int64_t lastPayDate = -1;
    bool isUserDataRestored = false;
    Text languageKey = "";
    // Kept beside languageKey. Neither is worked out from the other here, so setting one leaves
    // the other as it was.
    Language language = Language::Unknown;
    std::int64_t callsGenerated = 0;
};

// ---- Levels

struct M3BoosterModel {
    M3BoosterKind kind = M3BoosterKind::None;
    int count = 0;
};
// Progress along one path of levels. M3ProgressModel keeps a record for each M3LevelKind, so the
// counts and indexes of one kind do not mix with those of another.
struct LevelsPathProgress {
    int nextRandomedIndex = 0;
    std::int64_t randomedIndexDate = 0;
    int passedCount = 0;
    OrderedMap<int, bool> passedIndexes;
    // Starts at 1, as realAttemptsCount and loopAttempt do: the attempt under way is counted from
    // the start, whereas passedCount begins at 0.
    int attemptsCount = 1;
    int realAttemptsCount = 1;
    int lastPassedIndex = -1;
    int lastPlayedLevelIndex = -1;
    bool customLevelIsViewed = false;
    int loopAttempt = 1;
    // Lower than any real index, so even passing level 0 raises it.
    int maxPassedIndex = -1;
    int infLivesLoseStreak = 0;
    int lotdNextPrice = 0;  // of the next attempt at the level of the day
    int lotdFreeAttemptsUsed = 0;
    int lotdRandomedReward = -1;
    OrderedMap<int, bool> mLevelAd;
};
struct M3ProgressModel {
    int levelIndex = 0;
    OrderedMap<RewardType, int> cachedRewards;
    Records<M3BoosterModel> boosters;
    // These five kinds have entries from the start, here and in preBonusesInt, so a lookup finds
    // false or 0 rather than a missing key.
    OrderedMap<PreBoosterType, bool> preBonuses{{PreBoosterType::Lightning, false},
                                                {PreBoosterType::DoubleKite, false},
                                                {PreBoosterType::KitePlusBomb, false},
                                                {PreBoosterType::Bomb, false},
                                                {PreBoosterType::Spring, false}};
    OrderedMap<PreBoosterType, int> preBonusesInt{{PreBoosterType::Lightning, 0},
                                                  {PreBoosterType::DoubleKite, 0},
                                                  {PreBoosterType::KitePlusBomb, 0},
                                                  {PreBoosterType::Bomb, 0},
                                                  {PreBoosterType::Spring, 0}};
    // Has entries for three kinds only. Bomb and Spring, which the two maps above contain, are
    // missing, so code that goes through all kinds must allow for an absent key here and in
    // preBonusesOpenedState.
    OrderedMap<PreBoosterType, int> preBonusesCount{
        {PreBoosterType::Lightning, 0}, {PreBoosterType::DoubleKite, 0}, {PreBoosterType::KitePlusBomb, 0}};
    OrderedMap<PreBoosterType, bool> preBonusesOpenedState{
        {PreBoosterType::Lightning, false}, {PreBoosterType::DoubleKite, false}, {PreBoosterType::KitePlusBomb, false}};
    bool IsFirstLaunch = true;
    OrderedMap<M3LevelKind, LevelsPathProgress> levelsProgress;
};

// ---- The story and tutorials

struct DialogProgressModel {
    int dialogId = 0;
    int lastDialogMessageId = -1;
    std::vector<int> sendedMessages;
};
struct DialogSelectedMessage {
    int messageId = 0;
    int selectedVariant = 0;
};
// Both message ids start at -1. The progress of a dialog and the variants chosen in it are
// separate lists, so a change to one does not update the other.
struct DialogsProgressModel {
    int lastMessageId = -1;
    int cachedMessageId = -1;
    Records<DialogProgressModel> dialogs;
    Records<DialogSelectedMessage> selectedVariants;
};
struct TutorialRoomModel {
    int roomIndex = -1;
    int tutorialStepId = -1;
};
struct TutorialUIModel {
    Records<TutorialRoomModel> rooms;
    bool isTutorialFinished = false;
    bool isInstagramViewed = false;
    bool needToGivePrebooster = false;
    bool isRestoreDeliveryTutorialCompleted = false;
    bool isRestoreTutorialStarted = false;
    bool isRestoreTutorialFinished = false;
    bool isPomexyAlertViewed = false;
};
struct UserInstagramPostModel {
    int roomId = 0;
    // Starts as none, unlike the texts of UserGeneralModel, so readers have to check it before
    // use.
    Text screenshotName;
    std::int64_t showDate = 0;
    bool isViewed = false;
};
struct UserInstagramModel {
    std::int64_t showDate = 0;
    Records<UserInstagramPostModel> posts;
};

// ---- Purchases, events and test groups

struct Bonuses {
    bool hasReduceUnlockTime = false;
    bool hasTornadoBooster = false;
    int piggyBankSaleCount = 0;
    std::int64_t piggyBankLastBuyTime = 0;
    OrderedMap<std::string, bool> purchases;
    // A vector keeps duplicates, so code that adds an order has to look for it first.
    std::vector<std::string> rewardedOrderIds;
};
// The week starts at 1, but year, month and cycle start at -1. Only those three can show that a
// record has not been filled in.
struct WeeklyModel {
    int year = -1;
    int month = -1;
    int week = 1;
    int cycle = -1;
    std::vector<int> usedBonuses;
};
struct UserWeeklyProgress {
    Records<WeeklyModel> weeklyBonuses;
};
struct UserOfferModel {
    OfferType type = OfferType::Unknown;
    std::int64_t startTime = -1;
    std::int64_t reloadTime = -1;
    int itemIndex = -1;
    int scores = -1;
};
struct UserOffers {
    OfferType curOfferType = OfferType::Unknown;
    std::int64_t lastOfferReloadTime = -1;
    // The type is held twice, as the key and inside the record. A record made by default has
    // Unknown in it whatever its key is, so set both.
    OrderedMap<OfferType, UserOfferModel> offers;
    bool isStarterOfferViewed = false;
};
struct UserWinStreakModel {
    int userZodiakSign = 0;
    int winStreakLevel = 0;
    int winStreakPrevLevel = 0;
    bool winStreakStarted = false;
};
struct UserABTests {
    // A player without an assigned group counts as Old, the value 0.
    UserLevelsABTests userLevelsABTest = UserLevelsABTests::Old;
};

}  // namespace framework::models
