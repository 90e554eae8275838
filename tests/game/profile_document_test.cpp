/*
 * Pins down the JSON in which a profile is kept: its members, how values are written, and what is
 * read when members are lacking, unknown or of a wrong kind. WriteProfile and ReadProfile are
 * called directly, so the expectations are about text and model, without a database in between.
 * Members that a document lacks keep the defaults of the model, whereas a value of a wrong kind
 * makes ReadProfile throw. Dates also depend on the time zone, which the last test replaces with
 * its own.
 */
#include "game/records/profile_document.h"

#include "game/game_test.h"
#include "platform/json_error.h"

namespace game {
namespace {

using testing::HasSubstr;
using Placement = AdVideoCfg::PlacementType;

// Players have this on their devices and in the cloud: a member that is renamed here is a member that they lose.
constexpr const char* newProfile =
    R"({"rooms":{"currentRoomIndex":0,"roomItems":[]},"general":{"lives":{"livesCount":5,)"
    R"("lastIncDate":-1,"infinityLivesDate":-1},"sessionsCount":0,"coins":0,"crystals":750,"stars":0,)"
    R"("userName":null,"userAvatar":0,"userTitle":0,"idfa":"","country":"","campaign":"",)"
    R"("campaignId":-1,"mediaSource":"","installTime":-1,"clickCampaignTime":-1,"coastCentsUSD":-1.0,)"
    R"("retargetingConversionType":"","device":"","policyAcceptBuildVersion":"","policyAcceptDate":-1,)"
    R"("lastPayDate":-1,"totalSpendUSD":-1.0,"buyedInapps":[],"isUserDataRestored":false,)"
    R"("prelooseBoosterBuyCount":0,"looseCountWithoutBuyTurns":0,"turnsOfferEndTime":0,)"
    R"("turnsOfferBuyOrCancelTime":0,"looseCountInOneLevel":0,"languageKey":"","callsGenerated":0,)"
    R"("lastChangeDate":0,"needToRestoreDialogs":false,"rewards":{"Default":{"dailyCount":0,)"
    R"("dailyMaxCount":-1,"lastAcquiringDate":"0001-01-01T00:00:00"},"OutOfLives":{"dailyCount":0,)"
    R"("dailyMaxCount":5,"lastAcquiringDate":"0001-01-01T00:00:00"},"PreLoose":{"dailyCount":0,)"
    R"("dailyMaxCount":-1,"lastAcquiringDate":"0001-01-01T00:00:00"},"OfferPopup":{"dailyCount":0,)"
    R"("dailyMaxCount":-1,"lastAcquiringDate":"0001-01-01T00:00:00"},"Win":{"dailyCount":0,)"
    R"("dailyMaxCount":3,"lastAcquiringDate":"0001-01-01T00:00:00"},"Daily":{"dailyCount":0,)"
    R"("dailyMaxCount":1,"lastAcquiringDate":"0001-01-01T00:00:00"}},"characterVariant":0,)"
    R"("pushToken":null},"progress":{"isLevelStarted":false,"levelStartedTimestamp":-1,)"
    R"("IsFirstLaunch":true,"levelsProgress":{},"levelIndex":0,"cachedRewards":{},"boosters":[],)"
    R"("preBonuses":{"Lightning":false,"DoubleKite":false,"KitePlusBomb":false,"Bomb":false,)"
    R"("Spring":false},"preBonusesInt":{"Bomb":0,"Spring":0},"winStreakBonuses":{},)"
    R"("preBonusesCount":{},"preBonusesOpenedState":{"Lightning":false,"DoubleKite":false,)"
    R"("KitePlusBomb":false},"isLevelLose":false},"dialogs":{"dialogAnswers":{},)"
    R"("dialogAnswersById":{},"lastMessageId":-1,"cachedMessageId":-1,"dialogs":[],)"
    R"("selectedVariants":[]},"tutorials":{"rooms":[],"isTutorialFinished":false,)"
    R"("isInstagramViewed":false,"needToGivePrebooster":false,"rewardedLevels":[],)"
    R"("isRestoreDeliveryTutorialCompleted":false,"isRestoreTutorialStarted":false,)"
    R"("isRestoreTutorialFinished":false,"isPomexyAlertViewed":false},"instagram":{"showDate":0,)"
    R"("posts":[]},"bonuses":{"hasReduceUnlockTime":false,"hasTornadoBooster":false,)"
    R"("piggyBankSaleCount":0,"piggyBankLastBuyTime":0,"purchases":{},"rewardedOrderIds":[]},)"
    R"("weeklyProgress":{"weeklyBonuses":[]},"offers":{"curOfferType":0,"lastOfferReloadTime":-1,)"
    R"("offers":{},"isStarterOfferViewed":false,"isPomexyAvailableLastState":false},)"
    R"("winStreak":{"userZodiakSign":0,"winStreakLevel":0,"winStreakPrevLevel":0,)"
    R"("winStreakStarted":false,"isFree":false,"winStreakSaleTimeEnd":0,"winStreakSaleShowTime":0,)"
    R"("winStreakTimeEnd":0},"abTests":{"userLevelsABTest":0,"match3SlideABTest":0,)"
    R"("adPlacementsAbTest":0},"UserEvents":{"passedSteps":{},"lastMessageId":0,)"
    R"("isHeloweenFinished":false,"isHeloweenStarted":false,"isNeedToShowIterationButtons":false,)"
    R"("eventMessageId":-1}})";

class ProfileDocument : public GameTest {};

// Whole strings are compared, so the order of members, their defaults and the form of numbers
// count as well, such as -1.0 for a float. A member that is added to the model has to be added to
// newProfile, too.
TEST_F(ProfileDocument, HoldsEveryMemberOfANewProfile) { EXPECT_EQ(WriteProfile({}), newProfile); }

TEST_F(ProfileDocument, IsReadBackAsItWasWritten) {
    UserProgressModel profile;
    // Enum values that are members are written as numbers, z35 as 34. Those that are keys of a map
    // are written by name, like LevelOfTheDay below.
    profile.rooms.roomItems.push_back({.roomIndex = -2, .selectedItems = {{RoomObjectType::z35, 2, 3}}});
    // The quote and the line break must be escaped in the document, while the Cyrillic letters
    // stay as they are.
    profile.general.userName = "Аня \"\n";
    // A lacking id and an empty one are different entries: the first becomes null, the second an
    // empty string.
    profile.general.buyedInapps = {"pack", std::nullopt, ""};
    // The nearest float is about 4.98999977, so the writer has to find the short form that reads
    // back as the same float.
    profile.general.coastCentsUSD = 4.99F;
    // This needs more than 32 bits, so neither the writer nor the reader may narrow it.
    profile.general.callsGenerated = 5'000'000'000;
    profile.general.rewards.Ensure(Placement::Win).dailyCount = 2;
    profile.progress.levelsProgress.Ensure(M3LevelKind::LevelOfTheDay).attemptsCount = 7;
    profile.progress.cachedRewards.Ensure(RewardType::Prebooster_Bomb_Line) = 1;
    profile.progress.boosters.push_back({M3BoosterKind::Cross, 4});
    profile.dialogs.dialogAnswers.Ensure("d1") = 2;
    profile.offers.offers.Ensure(OfferType::PomexyChest).scores = 3;
    // The key becomes a string, as JSON has no other keys; the steps keep their order and the
    // repeated 4.
    profile.UserEvents.passedSteps.Ensure(-2) = {4, 7, 4};
    const std::string document = WriteProfile(profile);
    for (const char* part :
         {R"("roomItems":[{"roomIndex":-2,"selectedItems":[{"type":34,"selectedItemIndex":2,"attempt":3}],)",
          R"("userName":"Аня \"\n",)", R"("buyedInapps":["pack",null,""],)", R"("coastCentsUSD":4.99,)",
          R"("callsGenerated":5000000000,)",
          R"("levelsProgress":{"LevelOfTheDay":{"attemptsCount":7,"realAttemptsCount":1,"lastPlayedLevelIndex":-1}})",
          R"("cachedRewards":{"Prebooster_Bomb_Line":1},"boosters":[{"kind":4,"count":4}])",
          R"("offers":{"PomexyChest":{"type":0,)", R"("passedSteps":{"-2":[4,7,4]})"})
        EXPECT_THAT(document, HasSubstr(part));
    // The second pass also covers members that no fragment above names: what the reader drops or
    // changes would differ here.
    EXPECT_EQ(WriteProfile(ReadProfile(document)), document);
}

TEST_F(ProfileDocument, KeepsWhatAnOlderDocumentLacks) {
    // Null depends on the member: the object offers keeps its defaults, the optional country
    // becomes nullopt, and a plain number is refused, as the next test shows.
    const UserProgressModel profile = ReadProfile(R"({"unknown":[{"a":1}],"offers":null,"tutorials":{"rooms":null},
        "general":{"coins":12,"country":null,"lives":{"livesCount":2},"rewards":{"Win":{"dailyMaxCount":10},"4":null}},
        "progress":{"preBonusesInt":{"Lightning":2},"cachedRewards":{"0":750}}})");
    EXPECT_EQ(profile.general.coins, 12);
    EXPECT_EQ(profile.general.crystals, 750);
    EXPECT_EQ(profile.general.country, std::nullopt);
    EXPECT_EQ(profile.general.lives.livesCount, 2);
    EXPECT_EQ(profile.general.lives.lastIncDate, -1);
    // The stored entry for Win is merged into the defaults, so the other placements keep their
    // maximums of 5 and 1.
    EXPECT_EQ(profile.general.rewards.Get(Placement::Win).dailyMaxCount, 10);
    EXPECT_EQ(profile.general.rewards.Get(Placement::OutOfLives).dailyMaxCount, 5);
    EXPECT_EQ(profile.general.rewards.Get(Placement::Daily).dailyMaxCount, 1);
    EXPECT_EQ(profile.progress.preBonusesInt, (platform::OrderedMap<PreBoosterType, int>{
                                                  {PreBoosterType::Bomb, 0},
                                                  {PreBoosterType::Spring, 0},
                                                  {PreBoosterType::Lightning, 2},
                                              }));
    // A key may also be the number of an enum value: 0 is read as Coin.
    EXPECT_EQ(profile.progress.cachedRewards.Get(RewardType::Coin), 750);
    EXPECT_EQ(profile.progress.preBonusesOpenedState.size(), 3);
    EXPECT_EQ(profile.offers.lastOfferReloadTime, -1);
}

// 3000000000 is more than the 2147483647 that an int holds, and 30 February has the right form but
// is no day. A start of the game is more lenient than ReadProfile: it leaves out the value that is
// wrong and keeps the rest.
TEST_F(ProfileDocument, IsRefusedWhenSomethingIsOfAWrongKind) {
    for (const char* document :
         {"", "null", "[]", R"({"general":{"coins":"12"}})", R"({"general":{"coins":null}})", R"({"general":[]})",
          R"({"general":{"coins":3000000000}})", R"({"general":{"rewards":{"Win":{"lastAcquiringDate":"today"}}}})",
          R"({"general":{"rewards":{"Win":{"lastAcquiringDate":"2021-02-30T00:00:00"}}}})"})
        EXPECT_THROW(ReadProfile(document), platform::JsonError) << document;
}

TEST_F(ProfileDocument, KeepsDatesAsLocalTimeWithItsOffset) {
    const auto read = [](const std::string& date) {
        return ReadProfile(R"({"general":{"rewards":{"Win":{"lastAcquiringDate":")" + date + "\"}}}}");
    };
    // Local time is three hours ahead of UTC here. 12:00 at -09:30 is 21:30 UTC and so 00:30 on
    // the next day. A date without an offset is taken as local time, and fractions of a second are
    // dropped. The date of a new profile, in year 1, stays without an offset.
    for (const auto& [stored, here] : std::vector<std::pair<std::string, std::string>>{
             {"2021-01-11T00:00:00+03:00", "2021-01-11T00:00:00+03:00"},
             {"2021-01-11T00:00:00", "2021-01-11T00:00:00+03:00"},
             {"2021-01-10T23:30:05.1234567Z", "2021-01-11T02:30:05+03:00"},
             {"2021-01-10T12:00:00-09:30", "2021-01-11T00:30:00+03:00"},
             {"0001-01-01T00:00:00", "0001-01-01T00:00:00"},
         })
        EXPECT_THAT(WriteProfile(read(stored)), HasSubstr("\"lastAcquiringDate\":\"" + here + "\"")) << stored;
}

// That day has no midnight. If it were lost, what may be had once a day would be there again at each start.
TEST_F(ProfileDocument, KeepsTheDayWhenSummerTimeBeginsAtMidnight) {
    using std::chrono::hours;
    constexpr std::chrono::sys_days Day(std::chrono::year(2021) / 3 / 28);
    for (const int zone : {2, -5}) {
        // The clock jumps at local midnight, for zone 2 at 22:00 UTC on the 27th. Midnight taken
        // with the new offset of 3 would be 21:00 UTC, an hour before the jump, and would be read
        // as 23:00 on the 27th: the day would be lost.
        platform::WallClock::SetZone([=](auto time) { return hours(time < Day - hours(zone) ? zone : zone + 1); });
        UserProgressModel profile;
        profile.general.rewards.Ensure(Placement::Daily).lastAcquiringDate =
            std::chrono::local_days(Day.time_since_epoch());
        const auto kept = ReadProfile(WriteProfile(profile)).general.rewards.Get(Placement::Daily).lastAcquiringDate;
        // Only the day is compared; the hour may differ, as 00:00 doesn't exist on it.
        EXPECT_EQ(std::chrono::floor<std::chrono::days>(kept).time_since_epoch(), Day.time_since_epoch()) << zone;
    }
}

}  // namespace
}  // namespace game
