/*
 * Covers the parts of the profile that depend on the date or on an event: the weekly bonus, the
 * offers and the season with its paid runs. The bonus tests set the calendar day before each step,
 * as the bonus is looked up by the current date. Rooms with a negative index belong to the season
 * here, and the current room decides which steps are seen. Several tests reach into Profile() or
 * ChangeProfile() to check or prepare records directly.
 */
#include "game/game_test.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/season.h"
#include "game/profile/weekly_calendar.h"

// The weekly calendar, offers and the season.
namespace game {
namespace {

using testing::ElementsAre;

class LiveEvents : public GameTest {
protected:
    LiveEvents() { StartGame(); }
};

TEST_F(LiveEvents, GiveABonusADayInCyclesOfSeven) {
    // Year, month and day are set side by side without padding: 2021, 3 and 7. Such a number is
    // not unique, which matters for 1 November below.
    EXPECT_EQ(UserData::GetDayOfWeek(), 202137);
    // Asking creates the record of the current cycle, hence the one save.
    EXPECT_EQ(SavesOf([] { EXPECT_TRUE(UserData::IsHasWeeklyBonus()); }), 1);
    EXPECT_EQ(UserData::GetWeeklyBonus()->year, 2021);
    EXPECT_EQ(UserData::GetWeeklyBonus()->month, 3);
    EXPECT_EQ(UserData::GetWeeklyBonus()->week, 10);
    // Seven bonuses fill one record however many days lie between them, so the gaps do not start a
    // new cycle. The eighth, on 31 March, does.
    for (const int day : {7, 8, 9, 12, 20, 21, 30}) {
        SetTime(2021, 3, day);
        EXPECT_TRUE(UserData::IsHasWeeklyBonus());
        UserData::SetWeeklyBonusUsed();
        EXPECT_FALSE(UserData::IsHasWeeklyBonus());
        EXPECT_EQ(Profile().weeklyProgress.weeklyBonuses.size(), 1) << day;
    }
    SetTime(2021, 3, 31);
    EXPECT_TRUE(UserData::IsHasWeeklyBonus());
    EXPECT_EQ(Profile().weeklyProgress.weeklyBonuses.size(), 2);
    // A cycle beyond the rewards known here has to be brought back into range when it is read.
    ChangeProfile().weeklyProgress.weeklyBonuses.back().cycle = 3;  // of a later build, with more rewards
    EXPECT_LT(UserData::GetWeeklyBonus()->cycle, 3);
}

TEST_F(LiveEvents, GiveNoBonusAgainWhenTheClockIsPutBack) {
    // These 29 days are four full cycles and the first day of a fifth.
    for (int day = 1; day <= 29; ++day) {
        SetTime(2021, 3, day);
        UserData::SetWeeklyBonusUsed();
    }
    // All three days lie in cycles that are already complete, so it is not enough to look at the
    // latest record.
    for (const int day : {1, 14, 28}) {
        SetTime(2021, 3, day);
        EXPECT_FALSE(UserData::IsHasWeeklyBonus()) << day;
    }
    ChangeProfile().weeklyProgress.weeklyBonuses.clear();
    // Eight days, so that 11 January ends up in a completed cycle. Its number, 2021111, is also
    // that of 1 November, which must still get its bonus.
    for (int day = 11; day <= 18; ++day) {
        SetTime(2021, 1, day);
        UserData::SetWeeklyBonusUsed();
    }
    SetTime(2021, 11, 1);
    EXPECT_TRUE(UserData::IsHasWeeklyBonus()) << "it only has the name of 11 January";
}

TEST_F(LiveEvents, CountWeeksFromTheFirstOfJanuaryAndFromMonday) {
    // 1 January 2021 is a Friday, so week 1 ends on Sunday the 3rd and Monday the 4th opens week
    // 2. ISO 8601 would count the 3rd to the last week of 2020.
    for (const auto& [day, week] : std::vector<std::pair<int, int>>{{3, 1}, {4, 2}, {11, 3}}) {
        SetTime(2021, 1, day);
        // Without this the record of the day before would be returned with its old week.
        ChangeProfile().weeklyProgress.weeklyBonuses.clear();
        EXPECT_EQ(UserData::GetWeeklyBonus()->week, week) << day;
    }
}

TEST_F(LiveEvents, RunOneOfferAfterTheOther) {
    UserOfferModel* regular = UserData::ChangeOfferModelByType(OfferType::Regular);
    // The argument is not stored as the index: 0 stays 0, and an index that has come up to 2 goes
    // back to 0.
    UserData::SetRegularOfferItemIndex(2);
    EXPECT_EQ(regular->itemIndex, 0);
    regular->itemIndex = 2;
    UserData::SetRegularOfferItemIndex(2);
    EXPECT_EQ(regular->itemIndex, 0);

    UserData::SetCurrentOffer(OfferType::Regular, 600);
    EXPECT_EQ(UserData::CurrentOfferType(), OfferType::Regular);
    EXPECT_EQ(regular->reloadTime, GameSettings::Timestamp() + 600);
    EXPECT_EQ(regular->scores, 0);
    EXPECT_EQ(Profile().offers.lastOfferReloadTime, regular->reloadTime);

    UserData::LooseCountInOneLevel = 9;
    UserData::LooseCountWithoutBuyTurns = 9;
    UserData::TurnsOfferEndTime = 9;
    // This empties the list of offers, so the pointer regular must not be used from here on.
    UserData::ResetOffers();
    EXPECT_EQ(UserData::LooseCountInOneLevel() + UserData::LooseCountWithoutBuyTurns(), 0);
    EXPECT_EQ(UserData::TurnsOfferEndTime(), 0);
    EXPECT_TRUE(Profile().offers.offers.empty());
    EXPECT_EQ(UserData::CurrentOfferType(), OfferType::Unknown);
    EXPECT_THAT(host.calls, ElementsAre("update room"));
}

TEST_F(LiveEvents, FillTheMascotsSuitcase) {
    // The first 3 leave a score of 2. Another 9 would make 11 and are cut to the limit of 10; once
    // it is full, the call returns false.
    EXPECT_TRUE(UserData::IncreasePomexyOffer(3, 10));
    EXPECT_EQ(UserData::GetOfferModelByType(OfferType::PomexyChest)->scores, 2);
    EXPECT_TRUE(UserData::IncreasePomexyOffer(9, 10));
    EXPECT_EQ(UserData::GetOfferModelByType(OfferType::PomexyChest)->scores, 10);
    EXPECT_FALSE(UserData::IncreasePomexyOffer(1, 10));
}

TEST_F(LiveEvents, KeepTheStepsOfEachRoom) {
    UserData::SetRoomIndex(-2);
    EXPECT_EQ(UserData::GetLastEventPassedStep(), -1);
    // The last step is the one passed most recently, not the highest, so the repeated 4 wins over
    // 7.
    for (const int step : {4, 7, 4}) UserData::AddEventPassedStep(step);
    EXPECT_EQ(UserData::GetLastEventPassedStep(), 4);
    EXPECT_TRUE(UserData::IsEventStepPassed(7));
    UserData::SetRoomIndex(0);
    EXPECT_FALSE(UserData::IsEventStepPassed(7));
    // Called from room 0, this also removes the steps of room -2.
    UserData::ClearPassedSteps();
    EXPECT_TRUE(Profile().UserEvents.passedSteps.empty());
}

// What was paid while a run goes on is for the next one.
TEST_F(LiveEvents, BeginTheSeasonAnewAsOftenAsWasPaid) {
    // Plays one run to its end in the given room and tells whether the season is still finished
    // afterwards. For a negative room it also leaves, which is when a paid run is used up.
    const auto isOver = [](int room) {
        UserData::SetRoomIndex(room);
        UserData::IsHeloweenFinished = true;
        if (room < 0) UserData::LeaveEventRoom();
        return UserData::IsHeloweenFinished();
    };
    EXPECT_TRUE(isOver(0));
    // The season is over and the player is in an ordinary room, so the paid run begins at once.
    UserData::AddPaidRun();
    EXPECT_FALSE(UserData::IsHeloweenFinished());
    UserData::SetRoomIndex(-2);
    UserData::AddEventPassedStep(4);
    // One run is paid while this one goes on and one after its end but before the room is left.
    // Both wait, so leaving restarts the season twice and the third time it stays finished.
    UserData::AddPaidRun();
    UserData::IsHeloweenFinished = true;
    UserData::AddPaidRun();
    EXPECT_TRUE(UserData::IsEventStepPassed(4)) << "the ending is still to be seen";
    EXPECT_FALSE(isOver(-2));
    EXPECT_FALSE(isOver(-2));
    EXPECT_TRUE(isOver(-2));
}

}  // namespace
}  // namespace game
