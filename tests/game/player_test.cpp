/*
 * Checks what the profile knows of the player: coins, crystals, boosters, purchases, ids, watched
 * videos and the paths of pictures. The tests work through UserData on a game that the fixture's
 * constructor has started, and read the outcome back there, in the profile or in what was recorded
 * as calls to the host and as errors. Where something has to outlive a restart, the game is
 * started a second time.
 */
#include <limits>

#include "game/game_test.h"
#include "game/profile/ad_limits.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/wallet.h"
#include "game/settings/player_folders.h"
#include "platform/device.h"

// Who the player is, and what the player owns.
namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Placement = AdVideoCfg::PlacementType;
using Place = TAnalyticsResourceFlowPlace;
using Target = CoinsSpendTargetKind;

class Player : public GameTest {
protected:
    Player() { StartGame(); }
};

// A new profile has 750 crystals, so the first spending takes them all and the next, of 1, is
// refused. What is refused changes no balance and makes no call to the host, hence two calls for
// four attempts.
TEST_F(Player, SpendsOnlyWhatIsThere) {
    EXPECT_TRUE(UserData::SpendCrystals(750, Target::RestoreLives));
    EXPECT_FALSE(UserData::SpendCrystals(1, Target::Shop));
    UserData::AddCoins(40, Place::M3Main);
    EXPECT_FALSE(UserData::SpendCoins(41, Target::BuyItemMeta));
    EXPECT_EQ(UserData::CoinsCount(), 40);
    EXPECT_EQ(UserData::CrystalsCount(), 0);
    EXPECT_THAT(host.calls, ElementsAre("-750 of 2 for 15", "+40 of 1 at 70"));
}

TEST_F(Player, OwnsNoMoreThanANumberCanHold) {
    constexpr int most = std::numeric_limits<int>::max();
    // The second round adds to values that are at the limit already, where a plain sum would
    // overflow.
    for (int i = 0; i < 2; ++i) {
        UserData::AddCoins(most, Place::Shop);
        UserData::AddBoosterCount(M3BoosterKind::UFO, most, Place::Shop);
        UserData::AddPreBoosterCount(PreBoosterType::Bomb, most);
        UserData::CacheReward(RewardType::Coin, most, false);
    }
    EXPECT_EQ(UserData::CoinsCount(), most);
    EXPECT_EQ(UserData::GetBoosterCountByKind(M3BoosterKind::UFO), most);
    EXPECT_EQ(UserData::GetPreBoosterCountByType(PreBoosterType::Bomb), most);
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), most);
    // The lowest int has no positive counterpart, and taking a negative amount away would add
    // coins; the balance has to stay as it is.
    UserData::SpendCoins(std::numeric_limits<int>::min(), Target::Cheats);
    EXPECT_EQ(UserData::CoinsCount(), most);
}

TEST_F(Player, PaysWithRealMoney) {
    EXPECT_FALSE(UserData::IsDonater());
    EXPECT_EQ(UserData::GetLastInappId(), "");
    UserData::CacheSpendUSD(4.99F);
    UserData::CacheSpendUSD(1);
    EXPECT_FLOAT_EQ(UserData::TotalSpendUSD(), 4.99F);  // the total begins at -1
    // The pack is in the list already when it is bought again, yet it must become the last one.
    for (const char* product : {"pack", "coins", "pack"}) UserData::CacheBuyedInapp(product);
    EXPECT_EQ(UserData::GetLastInappId(), "pack");
    EXPECT_TRUE(UserData::IsInappBuyed("coins"));
    EXPECT_FALSE(UserData::IsInappBuyed(""));
    UserData::CacheBuyedInapp("");  // an offer of several products has no id of its own
    EXPECT_TRUE(UserData::IsInappBuyed(""));
    EXPECT_EQ(UserData::GetLastInappId(), "");

    UserData::CacheLastPayDateNow();
    // After 191 hours the payment still counts; one more makes it 8 full days, and it no longer
    // does.
    Pass(std::chrono::hours(7 * 24 + 23));
    EXPECT_TRUE(UserData::IsDonater());
    Pass(std::chrono::hours(1));
    EXPECT_FALSE(UserData::IsDonater());
}

// SavesOf counts the saves that an assignment causes; setting the value that is already there must
// cause none.
TEST_F(Player, IsSavedWhenAnIdChanges) {
    EXPECT_EQ(SavesOf([] { UserData::AdvertisingIdentifier = "a"; }), 1);
    EXPECT_EQ(SavesOf([] { UserData::AdvertisingIdentifier = "a"; }), 0);
    EXPECT_EQ(SavesOf([] { UserData::ServerId = "player 7"; }), 1);
    EXPECT_EQ(SavesOf([] { UserData::ServerId = "player 7"; }), 0);
    UserData::CacheLoginIdentifier();
    StartGame();
    EXPECT_EQ(UserData::bdUserData()->idfa, "a");
    EXPECT_EQ(GameSettings::UserID(), "player 7");
    EXPECT_EQ(UserData::AdvertisingIdentifier(), "a");
    EXPECT_EQ(SavesOf([] { UserData::IsFirstLaunch = false; }), 0);
}

TEST_F(Player, WatchesSoManyVideosADay) {
    SetTime(2021, 3, 5, 23);
    // Win has a daily maximum of 3, so two of the five videos aren't counted. PreLoose has a count
    // of its own and isn't touched.
    for (int i = 0; i < 5; ++i) UserData::UpdateRewardInfo(Placement::Win);
    EXPECT_EQ(Profile().general.rewards.Get(Placement::Win).dailyCount, 3);
    EXPECT_FALSE(UserData::IsAvailableReward(Placement::Win));
    EXPECT_TRUE(UserData::IsAvailableReward(Placement::PreLoose));
    // If the count were lost here, a restart would bring the videos back on the same day.
    StartGame();
    EXPECT_FALSE(UserData::IsAvailableReward(Placement::Win));
    SetTime(2021, 4, 5, 0);  // the same day of another month
    EXPECT_TRUE(UserData::IsAvailableReward(Placement::Win));

    EXPECT_TRUE(UserData::IsAvailableDailyReward());
    UserData::UpdateDailyRewardInfo();
    EXPECT_FALSE(UserData::IsAvailableDailyReward());
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_FALSE(UserData::IsAvailableReward(static_cast<Placement>(9)));
    EXPECT_THAT(errors, ElementsAre("CheckAvailableReward(...): unsupported placement '9'"));
}

TEST_F(Player, SeesNoVideosAsABeginner) {
    UserData::IncSessionsCount();
    EXPECT_THAT(host.calls, ElementsAre("session"));
    // At index 18 there are no videos yet; one step on, at 19, there are.
    UserData::SetLevelIndex(18);
    EXPECT_FALSE(UserData::IsAdsAvailable());
    UserData::IncreaseLevelIndex();
    EXPECT_TRUE(UserData::IsAdsAvailable());
}

TEST_F(Player, HasPicturesOnlyInItsOwnFolder) {
    const std::string pictures = data.string() + "/hotels//screenshots/";
    EXPECT_EQ(UserData::ScreenshotRoomPath(3), pictures + "Room_3.png");
    EXPECT_EQ(UserData::ScreenshotCustomRoomPath("Room_3.png"), pictures + "Room_3.png");
    // Each of these could name something other than a file in this folder, so the answer is an
    // empty path.
    for (const char* name : {"", ".", "..", "../../preferences.json", "a/b.png", "\\\\share"})
        EXPECT_EQ(UserData::ScreenshotCustomRoomPath(name), "") << name;
}

}  // namespace
}  // namespace game
