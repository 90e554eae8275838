/*
 * Checks what playing levels does to the profile: lives lost and regained, attempts, boosters, and
 * rewards that wait to be paid out. Each test starts from a fresh profile and moves the clock by
 * hand, so the expected dates are exact. Calling StartGame a second time stands for a new process
 * and shows which values survive it. Reports to the rest of the game are compared through
 * host.calls.
 */
#include "game/profile/level_progress.h"
#include "game/game_test.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/lives.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/wallet.h"

// Lives, levels, boosters, and what was won.
namespace game {
namespace {

using testing::ElementsAre;
using Place = TAnalyticsResourceFlowPlace;
using Type = PreBoosterType;

class Levels : public GameTest {
protected:
    Levels() { StartGame(); }
};

TEST_F(Levels, CostAndBringBackLives) {
    struct Case {
        int before, change;
        bool isStamped;
        int after;
        bool stamps;
    };
    int changes = 0;
    const platform::Subscription onChange = UserData::OnLivesChanged().Subscribe([&] { ++changes; });
    GameSettings::addTime = 3600;  // the stamp is on the clock that no cheat shifts
    // The count stays between 0 and 5: 4 + 3 ends at 5 and 2 - 9 at 0. The date is stamped when
    // the count leaves 5, when it reaches 5, or when the caller asks for it, as in the last case.
    for (const Case& c : std::vector<Case>{{5, -1, false, 4, true},
                                           {3, -1, false, 2, false},
                                           {4, +3, false, 5, true},
                                           {2, -9, false, 0, false},
                                           {2, +1, true, 3, true}}) {
        // Assigning the whole structure also returns the date to -1, so a stamp from the case
        // before cannot pass for a new one.
        ChangeProfile().general.lives = {.livesCount = c.before};
        UserData::AddLives(c.change, c.isStamped);
        EXPECT_EQ(UserData::GetLivesCount(), c.after) << c.before << c.change;
        EXPECT_EQ(UserData::LastLivesIncrementDate(), c.stamps ? GameSettings::Timestamp() - 3600 : -1);
    }
    // One event for each AddLives; the direct writes to the profile raise none.
    EXPECT_EQ(changes, 5);
}

TEST_F(Levels, CostNothingWhileLivesAreInfinite) {
    UserData::AddInfinityLives(-1);
    Pass(std::chrono::seconds(100));
    UserData::AddInfinityLives(-1);
    // The end lies 7200 s after the second call, so the time left from the first is not added on
    // top.
    EXPECT_EQ(UserData::GetInfinityLivesDate(), GameSettings::Timestamp() + 7200);
    // The loss costs no life here, but it still counts as a loss and breaks the win streak.
    UserData::OnLevelLose(true);
    EXPECT_EQ(UserData::GetLivesCount(), 5);
    EXPECT_TRUE(UserData::LevelLoseState());
    EXPECT_THAT(host.calls, ElementsAre("reset win streak"));
    // This lands exactly on the end date, which is already outside the infinite time, so the next
    // loss takes a life.
    Pass(std::chrono::seconds(7200));
    UserData::OnLevelLose(true);
    EXPECT_EQ(UserData::GetLivesCount(), 4);
}

TEST_F(Levels, RememberTheirAttemptsAndThatOneRuns) {
    // Counting starts at 1 for a kind that was never played, which is why a single increment of
    // Main gives 2 below.
    EXPECT_EQ(UserData::AttemptCountForM3LevelKind(M3LevelKind::Puzzle), 1);
    UserData::IncAttemptCountForM3LevelKind(M3LevelKind::Main);
    UserData::SetRealAttemptCountForM3LevelKind(M3LevelKind::Main, 7);
    UserData::SetLastPlayedLevelIndexForM3LevelKind(M3LevelKind::Main, 12);
    EXPECT_FALSE(UserData::IsCurrentLevelAdUsed(12));
    UserData::SetCurrentLevelAdUsage(12, true);
    EXPECT_TRUE(UserData::IsCurrentLevelAdUsed(12));
    UserData::IsLevelStarted = true;
    // Written by hand so that the second start finds these values in the database.
    store->Write();

    StartGame();  // the process had ended inside the level
    EXPECT_TRUE(UserData::IsLevelStarted());
    EXPECT_EQ(UserData::LevelStartTimestamp(), GameSettings::Timestamp());
    EXPECT_EQ(UserData::AttemptCountForM3LevelKind(M3LevelKind::Main), 2);
    EXPECT_EQ(UserData::RealAttemptCountForM3LevelKind(M3LevelKind::Main), 7);
    EXPECT_EQ(UserData::GetLastPlayedLevelIndexForM3LevelKind(M3LevelKind::Main), 12);
    // Unlike the attempts and the last level, the use of an ad is forgotten with the process.
    EXPECT_FALSE(UserData::IsCurrentLevelAdUsed(12));
}

TEST_F(Levels, AreEasierWithBoosters) {
    EXPECT_FALSE(UserData::BoosterIsViewed(M3BoosterKind::Tornado));
    UserData::AddBoosterCount(M3BoosterKind::Tornado, 2, Place::Shop);
    // Taking one away lowers the count to 1 but is not reported: the calls below hold the two
    // gains alone.
    UserData::AddBoosterCount(M3BoosterKind::Tornado, -1, Place::None);
    UserData::AddBoosterCount(M3BoosterKind::Lightning, 1, Place::Shop);
    EXPECT_TRUE(UserData::BoosterIsViewed(M3BoosterKind::Tornado));
    EXPECT_EQ(UserData::GetBoosterCountByKind(M3BoosterKind::Tornado), 1);
    EXPECT_THAT(host.calls, ElementsAre("+2 of 5 at 0", "+1 of 0 at 0"));
}

TEST_F(Levels, AreEasierWithPreBoosters) {
    // A negative change does not open the pre-booster. The 3 added further down do, and take the
    // count from -1 to 2.
    UserData::AddPreBoosterCount(Type::Lightning, -1);
    EXPECT_EQ(UserData::GetPreBoosterCountByType(Type::Lightning), 0);
    EXPECT_FALSE(UserData::IsPreBoosterOpenedByType(Type::Lightning));
    UserData::AddPreBoosterCount(Type::Lightning, -1);
    EXPECT_EQ(UserData::GetPreBoosterCountByType(Type::Lightning), -1);
    UserData::AddPreBoosterCount(Type::Lightning, 3);
    EXPECT_TRUE(UserData::IsPreBoosterOpenedByType(Type::Lightning));

    UserData::AddPreBonusByType(Type::Bomb, 2);
    UserData::AddWinStreakBooster(Type::Bomb, 1);
    // Despite its name this returns a number, the bonuses and the win streak boosters together: 2
    // + 1.
    EXPECT_EQ(UserData::IsHavePreBonusByType(Type::Bomb), 3);
    EXPECT_TRUE(UserData::IsHaveWinStreak(Type::Bomb));
    // Zero is not added but clears the type, including the part from the win streak.
    UserData::AddPreBonusByType(Type::Bomb, 0);
    EXPECT_EQ(UserData::IsHavePreBonusByType(Type::Bomb), 0);
    // The first question about a type already changes the profile; the second finds everything in
    // place.
    EXPECT_EQ(SavesOf([] { UserData::IsPreBoosterOpenedByType(Type::Spring); }), 1);
    EXPECT_EQ(SavesOf([] { UserData::IsPreBoosterOpenedByType(Type::Spring); }), 0);
}

TEST_F(Levels, KeepTheirRewardsForTheRoom) {
    // With false the amount is added to what waits, 750 + 30; with true it replaces it, so 780
    // becomes 10.
    UserData::CacheReward(RewardType::Coin, 750, false);
    UserData::CacheReward(RewardType::Coin, 30, false);
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), 780);
    UserData::CacheReward(RewardType::Coin, 10, true);
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), 10);
    UserData::RemoveCachedReward(RewardType::Coin);
    EXPECT_TRUE(UserData::GetCachedReward().empty());
    // With nothing left to remove, the host is not told of a change.
    EXPECT_EQ(SavesOf([] { UserData::RemoveCachedReward(); }), 0);
}

TEST_F(Levels, KeepRewardsOnTheirWayUntilTheyHaveArrived) {
    UserData::CacheReward(RewardType::Coin, 750, false);
    // Sending empties the cache but the profile still remembers the 750 as under way. The restart
    // below puts them back beside the 30 cached since, which makes 780.
    EXPECT_EQ(UserData::SendCachedReward(RewardType::Coin), 750);
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), 0);
    UserData::CacheReward(RewardType::Coin, 30, false);
    StartGame();  // again, before they have arrived
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), 780);
    UserData::AddCoins(UserData::SendCachedReward(RewardType::Coin), Place::M3Main);
    UserData::CacheReward(RewardType::Coin, 20, false);
    UserData::SendCachedReward(RewardType::Coin);
    // Only the first flight has landed, so 780 are struck off and 20 stay under way. Without this
    // call the restart would bring back coins that have already been added to the wallet.
    UserData::EndRewardFlight(RewardType::Coin, 780);
    StartGame();  // while the second flight is on its way
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Coin), 20);
    EXPECT_EQ(UserData::CoinsCount(), 780);
}

}  // namespace
}  // namespace game
