/*
 * Checks the weekly calendar, the win streak, the level rewards and the objects of a room while
 * the clock jumps ahead or back. The clock reads the fixture's now, so adding to it moves the time
 * for all code that asks WallClock. A test sets up the profile, moves now, lets the room run with
 * Settle where something has to be seen, and then looks at the profile, the windows or the
 * collected errors. Several tests call CheckWinStreak or OnRoomEntered right after a jump, because
 * that is the moment when stored times meet the new clock.
 */
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/profile.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/wallet.h"
#include "game/profile/weekly_calendar.h"
#include "game/profile/win_streak.h"
#include "game/registry/data_manager.h"
#include "game/shop/content_granting.h"
#include "game/shop/offer_catalogue.h"
#include "meta/economy/weekly/weekly_window.h"
#include "meta/economy/win_streak/winstreak_manager.h"
#include "meta/ports/room_guest.h"
#include "meta/ports/room_objects_port.h"
#include "meta/ports/story_port.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/room_rewards.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/templates.h"
#include "platform/wall_clock.h"
#include "room_test.h"

namespace meta {
namespace {

using namespace std::chrono_literals;
using platform::WallClock;

// A player who is past the first levels, on a day of our choice.
class Events : public RoomTest {
protected:
    Events() {
        WallClock::SetSource([this] { return now; });
        WallClock::SetZone([](auto) { return -8h; });
        game::ChangeProfile().progress.levelIndex = 30;
        Open(100);
        RoomManager::Instance().SetRoomEntered(true);
    }
    // The clock's source reads a member of this fixture, so it has to be dropped here; a later
    // reading would touch an object that is gone.
    ~Events() override {
        WallClock::SetSource({});
        WallClock::SetZone({});
    }
    static bool ShowsOneStarMore() {
        // Leaving a level is what brings up the flash popup. It is hidden again after the look, so
        // that the next call can't see the old one.
        WinstreakManager::Instance().OnLevelLeft();
        const bool isShown = UIManager::CreateWinStreakFlashPopup.Current();
        UIManager::CreateWinStreakFlashPopup.Hide();
        return isShown;
    }

    // With the zone of -8 hours this is 15:00 for the player. The nine days of the calendar test
    // run from here across the turn of the year.
    WallClock::Instant now = std::chrono::sys_days(std::chrono::year(2026) / 12 / 29) + 23h;
};

TEST_F(Events, CalendarGivesEachDayOnceWhateverTheClockDoes) {
    // Tells whether there was something to claim when the window opened. The window is told to
    // hide in either case, so the next call starts from a closed one.
    const auto claim = [this] {
        UIManager::CreateWeeklyBonusWindow(true);
        Settle(3);
        const bool isOpen = IsSeen("Claim");
        if (isOpen) Press("Claim");
        if (IsSeen("Claim")) Press("Claim");  // a finger that is too quick
        UIManager::CreateWeeklyBonusWindow.Call("OnHideClicked");
        Settle(8);
        return isOpen;
    };
    int days = 0;
    for (int day = 0; day < 9; ++day, now += 24h) {
        EXPECT_TRUE(claim()) << day;
        EXPECT_FALSE(claim()) << day;
        const auto& cycles = game::Profile().weeklyProgress.weeklyBonuses;
        // Cycles before the last count as 7 days each. On the ninth day two cycles with 2 used
        // bonuses in the last make 1 * 7 + 2 = 9. The counter rises once a day although claim runs
        // twice.
        EXPECT_EQ((cycles.size() - 1) * 7 + cycles.back().usedBonuses.size(), ++days);
    }
    // The first loop leaves now on a tenth day that nobody claimed. Stepping back before each
    // claim lands on the ninth day, then the eighth, down to the first, and all of them are used
    // up.
    for (int day = 0; day < 9; ++day) {
        now -= 24h;
        EXPECT_FALSE(claim()) << "the clock was put back";
    }
}

TEST_F(Events, CalendarNamesPresentsThatSomePlayersWouldNeverGet) {
    // The complaint comes when an object is made from the template, not when the template is
    // added, and it carries the template's name.
    platform::Templates::Add("Two Cycles", [](platform::Object& made) { made.Add<WeeklyWindow>().cycles.resize(2); });
    platform::Templates::Make("Two Cycles");
    EXPECT_THAT(errors, testing::Contains(testing::HasSubstr("Two Cycles: it has 2 cycles")));
}

TEST_F(Events, WindowsThatStayOpenTellTheTruth) {
    UserData::SetWeeklyBonusUsed();
    UIManager::CreateWeeklyBonusWindow(true);
    Settle(3);
    EXPECT_FALSE(IsSeen("Claim"));
    // The window is not opened again: it has to notice by itself that a new day makes the present
    // claimable.
    now += 24h;
    Settle(3);
    EXPECT_TRUE(IsSeen("Claim")) << "another day has begun";
    UIManager::CreateWeeklyBonusWindow.Call("OnHideClicked");

    UserData::StartWinStreak(2);
    UIManager::CreateWinStreakPopup();
    // The event gets 7200 seconds, which is 2 hours. The jump of 6 hours below is past the end of
    // all three windows, the starter offer being the longest with exactly 6.
    UserData::SetRoomObjectsTime(game::GameSettings::Timestamp() + 7200);
    UIManager::CreateM3RoomObjectEventPopup();
    UserData::SetCurrentOffer(game::OfferType::Starter, 0);
    UIManager::CreateOfferPopup(game::OfferType::Starter, {}, {});
    constexpr const char* Timed[]{"Win Streak Popup", "Room Objects Event Popup", "Offer Popup"};
    Settle(3);
    for (const char* window : Timed) EXPECT_TRUE(IsSeen(window)) << window;
    now += 6h;
    Settle(3);
    for (const char* window : Timed) EXPECT_FALSE(IsSeen(window)) << window << " is over";
}

TEST_F(Events, NobodyOffersToDoubleWhatIsOver) {
    UserData::SetRoomObjectsTime(game::GameSettings::Timestamp() + 7200);
    UserData::CanShowCleverInRoom = true;
    Parts().scene.hud.UpdateRoomUI();
    Settle(3);
    EXPECT_TRUE(IsSeen("Double Objects"));
    // The event had 2 hours left, so it is over now. UpdateRoomUI isn't called again; the button
    // has to go on its own.
    now += 3h;
    Settle(3);
    EXPECT_FALSE(IsSeen("Double Objects"));
}

TEST_F(Events, StarsOfAWonLevelGiveWayToWhatIsOpened) {
    UserData::StartWinStreak(2);
    WinstreakManager::Instance().OnLevelLeft();
    EXPECT_TRUE(UIManager::CreateWinStreakFlashPopup.Current());
    // Opening another window is enough to remove the stars; no time is played and nobody hides
    // them.
    UIManager::CreateMetaSettings();
    EXPECT_FALSE(UIManager::CreateWinStreakFlashPopup.Current());
}

TEST_F(Events, StreakGrowsWithWinsAndPaysAtTheNextLevel) {
    WinstreakManager& streak = WinstreakManager::Instance();
    // The first check opens a streak that is free. Taking it with OnWinstreakBuyed uses that up,
    // and later ones are no longer free.
    streak.CheckWinStreak(false);
    EXPECT_TRUE(UserData::WinStreakIsFree());
    streak.OnWinstreakBuyed(true);
    EXPECT_FALSE(UserData::WinStreakIsFree()) << "it is given once";
    // The fourth win leaves the level at 3, which is the top, and so there is no further star to
    // show below.
    for (const int level : {1, 2, 3, 3}) {
        streak.IncreaseWinStreak();
        EXPECT_EQ(UserData::WinStreakLevel(), level);
    }
    EXPECT_FALSE(ShowsOneStarMore());
    streak.ApplyWinStreakReward();
    for (const auto type : {game::PreBoosterType::Bomb, game::PreBoosterType::Spring, game::PreBoosterType::Lightning})
        EXPECT_TRUE(UserData::IsHaveWinStreak(type));
    now += 3h;  // the streak is over, though the night is still clear
    // Applying the reward after the streak has ended resets the level to 0 instead of paying,
    // while the offer of a streak stays active.
    streak.ApplyWinStreakReward();
    EXPECT_EQ(UserData::WinStreakLevel(), 0);
    EXPECT_TRUE(streak.IsWinstreakActive());
    // This is 71 hours after the first check, and the 2 hours added below make 73, so the 72 hours
    // of three days lie between the two checks.
    now += 68h;
    streak.CheckWinStreak(false);
    EXPECT_FALSE(streak.IsWinstreakActive()) << "three days lie between two clear nights";
    now += 2h;
    streak.CheckWinStreak(false);
    EXPECT_TRUE(streak.IsWinstreakActive());
    EXPECT_FALSE(UserData::WinStreakIsFree()) << "only the first one is";
    now -= 24h * 365;
    // The check at the earlier time has to bring the stored moment back to the new clock.
    // Otherwise it would lie a year ahead, and both the end of this night and the start of the
    // next would be that much further away.
    streak.CheckWinStreak(false);
    now += 73h;
    EXPECT_FALSE(streak.IsWinstreakActive()) << "no night is longer because the clock was put back";
    streak.CheckWinStreak(false);
    EXPECT_TRUE(streak.IsWinstreakActive()) << "nor further away";
}

TEST_F(Events, StreakCountsAndKeepsItsStarsHoweverLateItComes) {
    WinstreakManager& streak = WinstreakManager::Instance();
    streak.CheckWinStreak(false);
    now += 13h;  // its window has stood open all night
    streak.OnWinstreakBuyed(true);
    streak.IncreaseWinStreak();
    // One win has been counted so far, but the paid product brings the level straight to 3.
    game::GrantContent(game::OfferCatalogue::GetOfferByType(game::OfferType::WinStreakSale).product);
    EXPECT_EQ(UserData::WinStreakLevel(), 3) << "what is paid for comes with all its stars";

    now += 72h;
    streak.CheckWinStreak(false);
    // The streak is taken 11 hours into the new night and the first win still shows its star.
    // After 90 minutes more, 12.5 hours in, the night is over and another win shows none.
    now += 11h;
    streak.OnWinstreakBuyed(true);
    streak.IncreaseWinStreak();
    EXPECT_TRUE(ShowsOneStarMore());
    now += 90min;  // the night is over before the streak
    streak.IncreaseWinStreak();
    EXPECT_FALSE(ShowsOneStarMore());
}

TEST_F(Events, StreakThatWasPaidForGrowsToItsEndAfterALoss) {
    WinstreakManager& streak = WinstreakManager::Instance();
    streak.CheckWinStreak(false);
    now += 11h;
    // Same timing as in the test before, 11 hours and then 90 minutes, but this streak comes from
    // the shop. After the loss has reset it, a win past the end of the night must still bring a
    // star.
    game::GrantContent(game::OfferCatalogue::GetOfferByType(game::OfferType::WinStreakSale).product);
    now += 90min;  // the night would be over
    streak.ResetProgress();
    streak.IncreaseWinStreak();
    EXPECT_TRUE(ShowsOneStarMore());
}

TEST_F(Events, StreaksButtonBouncesAndBeatsOnWithAllStars) {
    WinstreakManager& streak = WinstreakManager::Instance();
    streak.CheckWinStreak(false);
    streak.OnWinstreakBuyed(true);
    Settle(1);
    const platform::Object& button = *Find("Win Streak Button");
    // The waits add up: the three readings of a round are taken 0.1, 0.4 and 2.9 seconds after the
    // bounce began.
    const auto scaleAfter = [&](double seconds) {
        Settle(seconds);
        return button.Scale().y;
    };
    // Without all stars the button comes to rest at its full size. With them it goes on beating,
    // and 2.9 seconds after the bounce it is found at 0.9.
    for (const bool hasAllStars : {false, true}) {
        if (hasAllStars) UserData::WinStreakLevel = WinstreakManager::MaxLevel;
        views::Operation::Call(button, "PomexyBounce");
        EXPECT_NEAR(scaleAfter(0.1), 1.2, 0.05);
        EXPECT_NEAR(scaleAfter(0.3), 1, 0.05);
        EXPECT_NEAR(scaleAfter(2.5), hasAllStars ? 0.9 : 1, 0.02);
    }
    // A bounce asked for during the beat must not swell the button, or the reading would be near
    // 1.2 as above.
    views::Operation::Call(button, "PomexyBounce");
    EXPECT_LE(scaleAfter(0.1), 1) << "it beats already";
}

TEST_F(Events, NoStreakIsSoldWhenNoLevelIsLeft) {
    // Level indexes start at 0, so an index equal to the count means that the last level is won.
    // One step back leaves exactly one level to play.
    UserData::SetLevelIndex(game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main));
    WinstreakManager::Instance().CheckWinStreak(false);
    EXPECT_FALSE(WinstreakManager::Instance().IsWinstreakActive());
    UserData::DecreaseLevelIndex();
    WinstreakManager::Instance().CheckWinStreak(false);
    EXPECT_TRUE(WinstreakManager::Instance().IsWinstreakActive()) << "one is";
}

TEST_F(Events, LevelsRewardsAreKeptBeforeTheyAreSeen) {
    // Added out of order on purpose: the levels are worked off in the order they were added, 11
    // first, then 5 and 22.
    for (const int level : {11, 5, 22}) UserData::AddRewardedLevel(level);
    UIManager::CreateRewardPopup();
    EXPECT_THAT(UserData::GetRewardedLevels(), testing::ElementsAre(5, 22));
    // The present of level 11 is in the cache as soon as the window is made, before anybody claims
    // it.
    EXPECT_EQ(UserData::GetCachedReward(game::RewardType::Hammer), 2);
    UIManager::CreateRewardPopup.Call("OnClaimClicked");
    // The second click must not pay again: the 2 cached hammers become 2 boosters of the kind
    // Shovel, not 4.
    UIManager::CreateRewardPopup.Call("OnClaimClicked");
    Settle(3);
    EXPECT_EQ(UserData::GetBoosterCountByKind(game::M3BoosterKind::Shovel), 2);
    UIManager::CreateRewardPopup();
    EXPECT_FALSE(IsSeen("Reward Popup")) << "level 5 has none";
    UIManager::CreateRewardPopup();
    EXPECT_EQ(UserData::GetCachedReward(game::RewardType::Cross), 2);
    // Nobody clicks the window of level 22. Its cached present is handed out from the room's side
    // instead.
    Parts().rewards.GiveCrossBoosterIfNeed();
    EXPECT_THAT(UserData::GetRewardedLevels(), testing::IsEmpty()) << "the game ended before it was claimed";
}

TEST_F(Events, AllObjectsOfARoomAreClaimedOnce) {
    for (RoomGuest* guest : RoomGuest::All()) guest->OnRoomEntered();
    const RoomObjectsPort& event = RoomObjectsPort::Current();
    EXPECT_TRUE(event.IsM3RoomObjectEventActive());
    // Five more than fit are added; reaching the maximum ends the event and leaves the double
    // reward of a complete room to be claimed.
    UserData::AddM3RoomObjects(event.GetM3RoomObjectMaxCount() + 5, event.GetM3RoomObjectMaxCount());
    EXPECT_FALSE(event.IsM3RoomObjectEventActive());
    EXPECT_TRUE(UserData::IsHaveRoomCompleteDoubleRewards());
    UIManager::CreateM3RoomObjectEventPopup();
    Settle(1);
    // The window can't be closed without claiming, so the reward isn't lost by a wrong click. The
    // second click on the claim comes half a second later and must do no harm.
    EXPECT_FALSE(IsSeen("Close"));
    UIManager::CreateM3RoomObjectEventPopup.Call("OnPlayClicked");
    Settle(0.5);
    UIManager::CreateM3RoomObjectEventPopup.Call("OnPlayClicked");
    Settle(5);
    EXPECT_FALSE(IsSeen("Room Objects Event Popup"));
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(Events, ObjectsOfANewRoomAreAnnouncedBehindItsFirstWords) {
    // A story with words at the very start of the room, before any choice. While they are still to
    // come, moving in must not announce the objects.
    struct Story : StoryPort {
        Story() { Connect(); }
        bool ContainsGameplayDialogAt(int choices) const override { return choices == 0; }
    } story;
    // Sends one moment to all guests of the room and tells whether the window of the event waits
    // in the queue afterwards.
    const auto tell = [](void (RoomGuest::*moment)()) {
        for (RoomGuest* guest : RoomGuest::All()) (guest->*moment)();
        return WindowQueueManager::Instance().IsWaiting(WindowKind::MetaM3RoomObjectsEventWindow);
    };
    UserData::SetRoomIndex(1);
    EXPECT_FALSE(tell(&RoomGuest::OnMovedIn));
    EXPECT_TRUE(tell(&RoomGuest::OnRoomEntered)) << "the game ended before they were said";
    // Cleared, so that a window found waiting after the next moment could come from a second
    // announcement alone.
    WindowQueueManager::Instance().ClearAllQueue();
    EXPECT_FALSE(tell(&RoomGuest::OnStoryTold)) << "once is enough";
}

TEST_F(Events, ObjectsCountTwiceWhenTheirLevelBeganInTime) {
    constexpr int Found = 8;
    game::GrantContent(game::OfferCatalogue::GetOfferByType(game::OfferType::Clever).product);
    // The first level starts while the doubling runs and ends 2 hours later: 8 objects count as
    // 16. The second starts after those 2 hours, so its 8 count once and the sum is 16 + 8 = 24.
    for (const int counted : {2 * Found, 3 * Found}) {  // the second level begins when the time is over
        UserData::IsLevelStarted = true;
        now += 2h;
        UserData::IsLevelStarted = false;
        UserData::CacheReward(game::RewardType::M3RoomObjects, Found, false);
        Parts().rewards.ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::M3Main, false);
        EXPECT_EQ(UserData::GetRoomResource(), counted);
    }
}

TEST_F(Events, ObjectsAreCollectedAtHomeAndNoLongerBecauseTheClockWasPutBack) {
    const auto& offer = game::OfferCatalogue::GetOfferByType(game::OfferType::Clever).product;
    for (RoomGuest* guest : RoomGuest::All()) guest->OnRoomEntered();
    // The product is granted while the player is in room -2 and has to work after the return to
    // room 0.
    UserData::SetRoomIndex(-2);
    game::GrantContent(offer);
    UserData::SetRoomIndex(0);
    EXPECT_TRUE(RoomObjectsPort::Current().IsHaveDoubleObjects());
    now -= 24h * 365;
    // Entering the room at the earlier time must pull the stored ends back. Then 2 hours finish
    // the doubling but not the event, and 7 days more finish the event too, although the old ends
    // lay a year ahead.
    for (RoomGuest* guest : RoomGuest::All()) guest->OnRoomEntered();
    now += 2h;
    EXPECT_FALSE(RoomObjectsPort::Current().IsHaveDoubleObjects());
    EXPECT_TRUE(RoomObjectsPort::Current().IsM3RoomObjectEventActive());
    now += 24h * 7;
    EXPECT_FALSE(RoomObjectsPort::Current().IsM3RoomObjectEventActive());
}

}  // namespace
}  // namespace meta
