/*
 * Clicks through the daily reward window by sending it named operations and counts the crystals
 * that come out. The fixture takes the place of RewardsPort, so what is handed over lands in its
 * crystals and places. Play lets time run between the clicks; without it two clicks fall into the
 * same moment. Each test starts with a window that the constructor has opened through the queue.
 */
#include "game/profile/ad_limits.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/profile.h"
#include "meta/economy/daily_reward/daily_reward_popup.h"
#include "meta/economy/videos/ad_video.h"
#include "meta/ports/rewards_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_queue_models.h"
#include "meta_test.h"

namespace meta {
namespace {

using game::TAnalyticsResourceFlowPlace;
namespace UserData = game::UserData;
using testing::ElementsAre;

class DailyRewardTest : public MetaTest, RewardsPort {
protected:
    DailyRewardTest() {
        Connect();
        game::ChangeProfile().progress.levelIndex = 30;
        game::ChangeProfile().general.sessionsCount = 1;
        videos.Init();
        onFinished = AdVideoPort::VideoShowingFinished.Subscribe(
            [](const auto& result) { UserData::UpdateRewardInfo(result.placementType); });
        // Opened through the queue, so that IsQueueFree can tell whether closing the window has
        // released it.
        WindowQueueManager::Open(CrystalsPopupModel());
        Play(0.5);
    }
    void ApplyCachedRewards(TAnalyticsResourceFlowPlace place, bool) override {
        // A call with no crystals cached leaves no entry in places. The cache is emptied
        // afterwards, or the next call would count the same crystals again.
        if (UserData::GetCachedReward(game::RewardType::Crystal) > 0) places.push_back(place);
        crystals += UserData::GetCachedReward(game::RewardType::Crystal);
        UserData::RemoveCachedReward();
    }
    static void Do(std::string_view operation) { UIManager::CreateDailyRewardPopup.Call(operation); }
    static bool IsQueueFree() { return !WindowQueueManager::Instance().CurrentPopup(); }

    AdVideo videos;
    platform::Subscription onFinished;
    std::vector<TAnalyticsResourceFlowPlace> places;
    int crystals = 0;
};

TEST_F(DailyRewardTest, GivesCrystalsForOneVideoADay) {
    Do("OnDailyrewardClicked");
    Do("OnDailyrewardClicked");
    Play(2);
    EXPECT_THAT(places, ElementsAre(TAnalyticsResourceFlowPlace::DailyReward));
    EXPECT_TRUE(IsQueueFree());
    // The second window of the day is made past the queue, and its click must add nothing to the
    // crystals of the first.
    UIManager::CreateDailyRewardPopup();
    Do("OnDailyrewardClicked");
    Play(2);
    EXPECT_EQ(crystals, DailyRewardPopup::kDailyRewardCrystals);
    EXPECT_FALSE(UserData::IsAvailableReward(AdVideoPort::Placement::Daily));
}

TEST_F(DailyRewardTest, LetsTheNextWindowComeHoweverItIsClosed) {
    Do("OnClaimClicked");
    Do("OnClaimClicked");
    Play(1);
    EXPECT_TRUE(IsQueueFree());
    EXPECT_EQ(crystals, 0);
}

TEST_F(DailyRewardTest, GivesTheCrystalsAlsoToWhoHasClosedItBeforeTheyCame) {
    // The video's answer is held back by 2, so the window closed after 1.5 is gone before the
    // crystals arrive.
    world.Tell("videos", R"({"late": 2})");
    Do("OnDailyrewardClicked");
    Play(1.5);
    Do("OnClaimClicked");
    Play(3);
    EXPECT_EQ(crystals, DailyRewardPopup::kDailyRewardCrystals);
    EXPECT_TRUE(videos.CanShowVideo());
}

}  // namespace
}  // namespace meta
