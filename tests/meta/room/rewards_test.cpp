/*
 * Follows rewards from the cache to the counters: how they fly, when they count, and what has to
 * wait for them. The tests cache rewards, call Apply and then stop at chosen moments, comparing
 * the profile with the text on the counter, since the two differ while something is in the air.
 * Windows from the queue and the loading screen are brought in to see that flights keep their
 * place among them.
 */
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/level_progress.h"
#include "game/profile/lives.h"
#include "game/profile/user_data.h"
#include "game/profile/wallet.h"
#include "game/records/reward_traits.h"
#include "meta/room/hud/room_hud.h"
#include "meta/room/room_rewards.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "platform/stage/canvas.h"
#include "room_test.h"

namespace meta {
namespace {

using game::RewardType;

// The room is open and entered before a test body starts, with 100 coins in a new profile. The
// totals below rest on that: 250 coins more make 350.
class Rewards : public RoomTest {
protected:
    Rewards() {
        Open(100);
        Enter();
    }
    void Apply() { Parts().rewards.ApplyCachedRewards(game::TAnalyticsResourceFlowPlace::M3Main, false); }
};

TEST_F(Rewards, LetCoinsArriveBeforeTheyCount) {
    UserData::CacheReward(RewardType::Coin, 250, false);
    Apply();
    // Long enough for the flights to start, short enough that they are still near the button.
    Settle(0.05);
    const platform::Object& flights = Parts().scene.flightsParent;
    ASSERT_FALSE(flights.Children().empty());
    const platform::Vector2 way = flights.Children().front()->WorldPosition() - Find("Play Corner")->WorldPosition();
    EXPECT_LT(way.Length(), 300) << "they fly from the play button";
    Settle(0.8);
    EXPECT_EQ(UserData::CoinsCount(), 100);
    // The counter runs ahead of the profile: it shows 200 after the first flight, while the purse
    // still holds 100 and the cache is already empty.
    EXPECT_EQ(TextOf("Coins"), "200") << "the first of two has arrived";
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), 0);

    // Reads the profile again in the middle of the flight. Wherever the 250 are then, in the purse
    // or back in the cache, the sum must be 100 + 250 = 350.
    game::UserData::Config();  // the game was killed, and starts again
    EXPECT_EQ(UserData::CoinsCount() + UserData::GetCachedReward(RewardType::Coin), 350);
}

TEST_F(Rewards, ComeInTheirOrder) {
    const int crystals = UserData::CrystalsCount();
    UserData::CacheReward(RewardType::Coin, 50, false);  // too few to fly
    UserData::CacheReward(RewardType::Crystal, 25, false);
    UserData::CacheReward(RewardType::Hammer, 2, false);
    UserData::CacheReward(RewardType::InfinityLives, 600, false);
    // Entering the room has left its own actions here, which would spoil the check for
    // onRewardsApplied.
    actions.clear();
    Apply();
    // Crystals are in the profile at once, but their counter keeps the old number until they land.
    EXPECT_EQ(UserData::CrystalsCount(), crystals + 25);
    EXPECT_EQ(TextOf("Crystals"), std::to_string(crystals));
    EXPECT_EQ(UserData::GetBoosterCountByKind(game::M3BoosterKind::Shovel), 2);
    EXPECT_TRUE(UserData::IsHaveInfinityLives());
    Settle(0.1);
    EXPECT_EQ(UserData::CoinsCount(), 150);
    Settle(4.6);
    // By now 4.7 seconds have passed since Apply. The report must wait for the last reward in the
    // row, and comes within the next 0.4.
    EXPECT_THAT(actions, testing::Not(testing::Contains("onRewardsApplied")));
    Settle(0.4);
    EXPECT_THAT(actions, testing::Contains("onRewardsApplied"));
    EXPECT_EQ(TextOf("Crystals"), std::to_string(crystals + 25));
}

// For example on the booster that the crystals were bought for.
TEST_F(Rewards, ShowNoMoreCrystalsThanThereAreWhenSomeAreSpentOnTheirWay) {
    const int crystals = UserData::CrystalsCount();
    UserData::CacheReward(RewardType::Crystal, 1000, false);
    Apply();
    // The profile now holds 1000 - 150 = 850 more than at first. UpdateCounters comes in the
    // middle of the flight, and the counter must neither forget the spending nor rise above that
    // number.
    UserData::SpendCrystals(150, game::CoinsSpendTargetKind::BuyPrebooster);
    Parts().scene.hud.UpdateCounters();
    Settle(1.5);
    EXPECT_TRUE(Parts().rewards.AreFlying());
    EXPECT_EQ(TextOf("Crystals"), std::to_string(crystals + 850));
}

TEST_F(Rewards, ArriveSoonHoweverManyThereAre) {
    // Eighty times the coins of the first test, yet the flights have to end within about two
    // seconds: 100 + 20000 = 20100 is reached after 2.1.
    UserData::CacheReward(RewardType::Coin, 20000, false);
    Apply();
    Settle(1.8);
    EXPECT_GT(std::stoi(TextOf("Coins")), 15000) << "the counter has kept up";
    Settle(0.3);
    EXPECT_EQ(TextOf("Coins"), "20100");
    EXPECT_FALSE(Parts().rewards.AreFlying());
    UserData::CacheReward(RewardType::Hammer, 50, false);
    Apply();
    Settle(2.1);
    EXPECT_FALSE(Parts().rewards.AreFlying());
}

TEST_F(Rewards, LandBeforeAWindowComesThatNobodyAskedFor) {
    UserData::CacheReward(RewardType::Coin, 250, false);
    // Queued before Apply, so the window is already waiting when the coins take off. The second
    // Apply finds an empty cache and must not let it through early.
    WindowQueueManager::Instance().EnqueueWindow(UpdateAppPopupModel());
    Apply();
    Apply();  // nothing more has come
    Settle(0.5);
    EXPECT_FALSE(UIManager::CreateUpdateAppWindow.Current());
    UIManager::CreateMetaSettings();
    Settle(5);
    EXPECT_FALSE(UIManager::CreateUpdateAppWindow.Current()) << "the player has opened another one";
    // The menu opens before the settings close, so there is no moment without a window in which
    // the queue could move on.
    UIManager::CreateSideMenu({});
    UIManager::CreateMetaSettings.Hide();
    Settle(1);
    EXPECT_FALSE(UIManager::CreateUpdateAppWindow.Current()) << "nor over the menu";
    UIManager::CreateSideMenu.Call("Hide");
    Settle(1);
    EXPECT_TRUE(UIManager::CreateUpdateAppWindow.Current());
}

TEST_F(Rewards, StayBehindTheCurtainAndInTheRoom) {
    UserData::CacheReward(RewardType::Coin, 250, false);
    Apply();
    Settle(0.3);
    platform::Object& flights = Parts().scene.flightsParent;
    // A higher order is drawn later and so lies on top.
    const auto liesOver = [&flights](const platform::Object& canvas) {
        return flights.Find<stage::Canvas>()->Order() > canvas.Find<stage::Canvas>()->Order();
    };
    EXPECT_TRUE(liesOver(Parts().scene.windowsParent));
    UIManager::Instance().CreateLoadingScreen().Show();
    Settle(0.1);
    // While the curtain is shown, the flights sink below the windows but stay above the room.
    EXPECT_FALSE(liesOver(Parts().scene.windowsParent));
    EXPECT_TRUE(liesOver(*Find("Room Screen")));
    UIManager::Instance().SetUIState(false);  // as a level does
    Settle(0.1);
    EXPECT_FALSE(flights.IsActive());
    // The flights are hidden, yet their coins must still arrive: 100 + 250.
    Settle(3);
    EXPECT_EQ(UserData::CoinsCount(), 350);
}

TEST_F(Rewards, AreAllCredited) {
    for (const game::RewardTraits& reward : game::AllRewards()) {
        // A text here names a reason why this type can't be given, so it is passed over. The
        // others are cached one at a time, and the type's name is printed if crediting leaves it
        // out.
        if (!game::FaultOfGift(reward.type).empty()) continue;
        UserData::CacheReward(reward.type, 1, false);
        const auto credited = UserData::CreditCachedRewards(game::TAnalyticsResourceFlowPlace::None, {});
        EXPECT_TRUE(credited.counts.Has(reward.type)) << platform::NameOf(reward.type);
    }
}

// A level that was running when the game ended is lost, and costs a life unless that would be back by now.
TEST_F(RoomTest, CountsAnInterruptedLevelAsLost) {
    // Has to be set before the room opens. That is why this test uses RoomTest: the constructor of
    // Rewards would have entered the room already.
    UserData::IsLevelStarted = true;
    Open();
    Enter();
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives - 1);
    EXPECT_FALSE(UserData::IsLevelStarted());
    EXPECT_TRUE(UserData::LevelLoseState());
}

}  // namespace
}  // namespace meta
