/*
 * Checks that AdVideo shows one video at a time and reports each end once, with a reward only for
 * a watched one. World.Tell sets how the next video behaves, Watch starts it, and Play lets time
 * pass until the end arrives. The ends are collected from the public signal and the rewards from
 * the callback, so both ways of hearing are compared.
 */
#include "meta/economy/videos/ad_video.h"

#include "game/profile/user_data.h"
#include "meta_test.h"

namespace meta {
namespace {

using Place = AdVideoPort::Placement;
using testing::ElementsAre;

class AdVideoTest : public MetaTest {
protected:
    AdVideoTest() {
        // Init and a moment of play come first, because the tests call Watch at once and expect a
        // video to be there.
        videos.Init();
        Play(0.1);
        onFinished = AdVideoPort::VideoShowingFinished.Subscribe([this](const AdVideoPort::Result& result) {
            ends.push_back(AdVideo::GetPlacementName(result.placementType) + " " + std::to_string(int(result.status)));
        });
    }
    // Returns whether the video was accepted. The callback adds 1 for a reward and 0 otherwise.
    bool Watch(Place place) {
        return videos.ShowVideo([this](const auto& result) { rewards += result.IsRewarded(); }, place);
    }

    AdVideo videos;
    platform::Subscription onFinished;
    std::vector<std::string> ends;
    int rewards = 0;
};

TEST_F(AdVideoTest, ShowsOneAtATimeAndTellsOnceWhatCameOfIt) {
    EXPECT_TRUE(Watch(Place::Daily));
    EXPECT_FALSE(Watch(Place::Win));
    EXPECT_FALSE(game::UserData::NeedToRegisterNotifications);
    Play(1.2);
    EXPECT_THAT(ends, ElementsAre("daily 1"));
    EXPECT_EQ(rewards, 1);
    EXPECT_TRUE(game::UserData::NeedToRegisterNotifications);
    EXPECT_TRUE(videos.CanShowVideo());
}

TEST_F(AdVideoTest, WaitsAMomentForARewardThatIsLate) {
    std::size_t count = 0;
    // The seconds say when the end is due. For the late reward nothing may have ended after 2.9
    // seconds, and one end must be there after 3.2.
    for (const auto& [answer, seconds] : {std::pair(R"({"result": "watched", "late": 2})", 3.0),
                                          {R"({"result": "skipped"})", 4.0},
                                          {R"({"result": "failed"})", 0.1}}) {
        world.Tell("videos", answer);
        EXPECT_TRUE(Watch(Place::Win));
        Play(seconds - 0.1);
        EXPECT_EQ(ends.size(), count) << answer;
        Play(0.3);
        EXPECT_EQ(ends.size(), ++count) << answer;
    }
    EXPECT_THAT(ends, ElementsAre("win 1", "win -1", "win -1"));
    EXPECT_EQ(rewards, 1);
}

TEST_F(AdVideoTest, WhoHearsOfTheEndMayWatchTheNextOne) {
    // The outer callback counts no reward, so the single one below belongs to the second video.
    // That one is accepted only if the first no longer counts as showing when its callback runs.
    videos.ShowVideo([this](const auto&) { Watch(Place::OfferPopup); }, Place::PreLoose);
    Play(3);
    EXPECT_THAT(ends, ElementsAre("pre_lose 1", "offer_popup 1"));
    EXPECT_EQ(rewards, 1);
}

TEST_F(AdVideoTest, IsAskedForOnlyWhileThereIsOne) {
    // Begins as true, so that only the signal can turn it to false.
    bool isThere = true;
    const auto onChanged = AdVideoPort::VideoAvailabilityStatusChanged.Subscribe([&](bool is) { isThere = is; });
    world.Tell("videos", R"({"available": false})");
    Play(0.1);
    EXPECT_FALSE(isThere);
    EXPECT_FALSE(Watch(Place::OutOfLives));
    Play(5);
    EXPECT_THAT(ends, testing::IsEmpty());
}

}  // namespace
}  // namespace meta
