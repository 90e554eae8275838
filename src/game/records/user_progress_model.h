#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/records/records.h"
#include "game/settings/vocabulary.h"
#include "platform/ordered_map.h"

// The saved profile. Its members are written under their own names, so these never change. Times are whole seconds
// since 1970 on the game's clock, -1 or 0 when they are not set.
namespace game {

using Text = std::optional<std::string>;

// The variant that was chosen for a slot.
struct RoomSelectedItemModel {
    RoomObjectType type = RoomObjectType::z1;
    int selectedItemIndex = -1;
    int attempt = 0;  // how often one was chosen
};

struct RoomModel {
    int roomIndex = -1;
    Records<RoomSelectedItemModel> selectedItems;
    bool isFinished = false;
    int finishMonthNumber = 0;
    int finishYearNumber = 0;
    int roomObjectsCount = 0;  // collected in the event of this room, which lasts until roomObjectsEventTime
    std::int64_t roomObjectsEventTime = 0;
    bool haveRoomCompleteDoubleReward = false;
    std::int64_t doubleObjectsEndTimestamp = 0;
    bool isCanShowClever = false;  // the clever offer was made here
};

struct RoomsModel {
    int currentRoomIndex = 0;  // -2 is the season's room
    Records<RoomModel> roomItems;
};

struct UserLivesModel {
    static constexpr int Most = 5;
    int livesCount = Most;
    std::int64_t lastIncDate = -1;  // the next life comes back a while after this; on the clock that no cheat shifts
    std::int64_t infinityLivesDate = -1;  // until then lives are endless
};

// How often the rewarded video of one placement was used on one day.
struct UserRewardModel {
    std::int16_t dailyCount = 0;
    std::int16_t dailyMaxCount = 0;                                // -1: as often as the player likes
    std::chrono::local_seconds lastAcquiringDate = neverAcquired;  // only its day counts

    static constexpr std::chrono::local_seconds neverAcquired = std::chrono::local_days(std::chrono::year(1) / 1 / 1);

    bool IsInPastLastAcquiring() const;  // on an earlier or later day than today
    bool IsAvaiableReward();
    bool UpdateRewardCounter();  // counts one use when there is one left
    void CounterReset();
};

struct UserGeneralModel {
    UserLivesModel lives;
    int sessionsCount = 0;
    int coins = 0;
    int crystals = 750;
    int stars = 0;
    Text userName;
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
    float totalSpendUSD = -1;                             // prices are added to the -1
    std::vector<std::optional<std::string>> buyedInapps;  // null: an offer that has no id of its own
    bool isUserDataRestored = false;                      // a copy that has just taken the place of this device's own
    int prelooseBoosterBuyCount = 0;
    int looseCountWithoutBuyTurns = 0;
    std::int64_t turnsOfferEndTime = 0;
    std::int64_t turnsOfferBuyOrCancelTime = 0;
    int looseCountInOneLevel = 0;
    Text languageKey = "";
    std::int64_t callsGenerated = 0;
    std::int64_t lastChangeDate = 0;  // of the last save
    bool needToRestoreDialogs = false;
    platform::OrderedMap<AdVideoCfg::PlacementType, UserRewardModel> rewards{
        {AdVideoCfg::PlacementType::Default, {.dailyMaxCount = -1}},
        {AdVideoCfg::PlacementType::OutOfLives, {.dailyMaxCount = 5}},
        {AdVideoCfg::PlacementType::PreLoose, {.dailyMaxCount = -1}},
        {AdVideoCfg::PlacementType::OfferPopup, {.dailyMaxCount = -1}},
        {AdVideoCfg::PlacementType::Win, {.dailyMaxCount = 3}},
        {AdVideoCfg::PlacementType::Daily, {.dailyMaxCount = 1}},
    };
    MainAuthorEmotionsVariants characterVariant = MainAuthorEmotionsVariants::TypeA;
    Text pushToken;
};

// The level of one kind that was played last, and the attempts at it.
struct LevelsPathProgress {
    int attemptsCount = 1;
    int realAttemptsCount = 1;
    int lastPlayedLevelIndex = -1;
    platform::OrderedMap<int, bool> mLevelAd;  // levels whose video for extra moves was watched; never stored
};

struct M3BoosterModel {
    M3BoosterKind kind = M3BoosterKind::None;
    int count = 0;
};

struct M3ProgressModel {
    bool isLevelStarted = false;
    std::int64_t levelStartedTimestamp = -1;
    bool IsFirstLaunch = true;  // until the game goes to the background
    platform::OrderedMap<M3LevelKind, LevelsPathProgress> levelsProgress;
    int levelIndex = 0;
    platform::OrderedMap<RewardType, int> cachedRewards;  // won or bought, and not yet credited in the room
    // Rewards on their way to a counter, and what comes back when the running level breaks off. Stored as cached ones.
    platform::OrderedMap<RewardType, int> flyingRewards;
    Records<M3BoosterModel> boosters;

    // Pre-boosters: armed ones as older profiles keep them, armed ones, those that the win streak or a lesson gave,
    // owned ones, and the types that the player has had.
    platform::OrderedMap<PreBoosterType, bool> preBonuses{{PreBoosterType::Lightning, false},
                                                          {PreBoosterType::DoubleKite, false},
                                                          {PreBoosterType::KitePlusBomb, false},
                                                          {PreBoosterType::Bomb, false},
                                                          {PreBoosterType::Spring, false}};
    platform::OrderedMap<PreBoosterType, int> preBonusesInt{{PreBoosterType::Bomb, 0}, {PreBoosterType::Spring, 0}};
    platform::OrderedMap<PreBoosterType, bool> winStreakBonuses;
    platform::OrderedMap<PreBoosterType, int> preBonusesCount;
    platform::OrderedMap<PreBoosterType, bool> preBonusesOpenedState{
        {PreBoosterType::Lightning, false}, {PreBoosterType::DoubleKite, false}, {PreBoosterType::KitePlusBomb, false}};

    bool isLevelLose = false;
};

// One dialog, with all its chats and talks.
struct DialogProgressModel {
    int dialogId = 0;
    int lastDialogMessageId = -1;
    std::vector<int> sendedMessages;  // shown or skipped, in order; -100 marks where it was last closed
};

// The answer that was chosen for a question.
struct DialogSelectedMessage {
    int messageId = 0;
    int selectedVariant = 0;
};

struct DialogsProgressModel {
    platform::OrderedMap<std::string, int> dialogAnswers;  // by "room_choices_question", until analytics know them
    platform::OrderedMap<int, int> dialogAnswersById;      // by question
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
    std::vector<int> rewardedLevels;  // whose reward is still to be shown
    bool isRestoreDeliveryTutorialCompleted = false;
    bool isRestoreTutorialStarted = false;
    bool isRestoreTutorialFinished = false;
    bool isPomexyAlertViewed = false;
};

// A finished room in the picture feed.
struct UserInstagramPostModel {
    int roomId = 0;
    Text screenshotName;
    std::int64_t showDate = 0;
    bool isViewed = false;
};

struct UserInstagramModel {
    std::int64_t showDate = 0;
    Records<UserInstagramPostModel> posts;
};

// Only rewardedOrderIds is in use: the orders whose content was granted. The rest is kept for older profiles.
struct Bonuses {
    bool hasReduceUnlockTime = false;
    bool hasTornadoBooster = false;
    int piggyBankSaleCount = 0;
    std::int64_t piggyBankLastBuyTime = 0;
    platform::OrderedMap<std::string, bool> purchases;
    std::vector<std::string> rewardedOrderIds;
};

// A cycle of the weekly calendar. The last one runs.
struct WeeklyModel {
    int year = -1;
    int month = -1;
    int week = 1;
    int cycle = -1;
    std::vector<int> usedBonuses;  // the days that were claimed, as GetDayOfWeek names them
};

struct UserWeeklyProgress {
    Records<WeeklyModel> weeklyBonuses;
};

struct UserOfferModel {
    OfferType type = OfferType::Unknown;
    std::int64_t startTime = -1;
    std::int64_t reloadTime = -1;
    int itemIndex = -1;
    int scores = -1;  // collected for the mascot's suitcase
    bool isBought = false;
};

struct UserOffers {
    OfferType curOfferType = OfferType::Unknown;
    std::int64_t lastOfferReloadTime = -1;
    platform::OrderedMap<OfferType, UserOfferModel> offers;
    bool isStarterOfferViewed = false;
    bool isPomexyAvailableLastState = false;
};

struct UserWinStreakModel {
    int userZodiakSign = 0;
    int winStreakLevel = 0;
    int winStreakPrevLevel = 0;
    bool winStreakStarted = false;
    bool isFree = false;
    std::int64_t winStreakSaleTimeEnd = 0;
    std::int64_t winStreakSaleShowTime = 0;
    std::int64_t winStreakTimeEnd = 0;
};

// Groups of players who get different variants.
struct UserABTests {
    UserLevelsABTests userLevelsABTest = UserLevelsABTests::Old;
    Match3SlideABTests match3SlideABTest = Match3SlideABTests::Disable;
    AdPlacementsABTest adPlacementsAbTest = AdPlacementsABTest::Enable;
};

// The season.
struct UserEvents {
    platform::OrderedMap<int, std::vector<int>> passedSteps;  // by room
    int lastMessageId = 0;                                    // where the story waits while the player is in the event
    bool isHeloweenFinished = false;
    bool isHeloweenStarted = false;
    bool isNeedToShowIterationButtons = false;
    int eventMessageId = -1;      // where the season's own story is
    std::optional<int> paidRuns;  // which begin when the present one is over
};

// Until when something lasts that was paid for, put aside for the time when the clock is right again.
struct PaidEndModel {
    PaidTime of = PaidTime::InfinityLives;
    int roomIndex = 0;  // whose objects are doubled
    std::int64_t end = 0;
    bool isOnLateClock = false;  // it was bought on the clock that is behind, and begins and ends there
    std::int64_t start = 0;

    bool operator==(const PaidEndModel&) const = default;
};

struct LateClockModel {
    std::int64_t wasAt = 0;  // the clock before it was put back
    Records<PaidEndModel> endsAside;

    bool operator==(const LateClockModel&) const = default;
};

// How far somebody is.
struct ReachedModel {
    int levelIndex = 0;
    int roomIndex = 0;  // the last one, whichever is the present one
    int choices = 0;    // in that room

    bool operator==(const ReachedModel&) const = default;
};

// The whole saved profile.
struct UserProgressModel {
    RoomsModel rooms;
    UserGeneralModel general;
    M3ProgressModel progress;
    DialogsProgressModel dialogs;
    TutorialUIModel tutorials;
    UserInstagramModel instagram;
    Bonuses bonuses;
    UserWeeklyProgress weeklyProgress;
    UserOffers offers;
    UserWinStreakModel winStreak;
    UserABTests abTests;
    game::UserEvents UserEvents;
    std::optional<LateClockModel> lateClock;    // while the clock is behind or endsAside holds something
    std::optional<ReachedModel> takenProgress;  // taken away by a developer, until the copy in the cloud knows

    // What was bought with each order, also on another device of the player. Its content is still to be given where
    // Bonuses::rewardedOrderIds lacks the order.
    std::optional<platform::OrderedMap<std::string, std::string>> paidOrders;
};

}  // namespace game
