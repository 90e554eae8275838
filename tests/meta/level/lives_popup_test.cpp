#include "game/profile/lives.h"
#include "game/profile/profile.h"
#include "game/profile/wallet.h"
#include "meta/ports/ad_video_port.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

struct OneVideo : AdVideoPort {
    OneVideo() { Connect(); }
    bool CanShowVideo() const override { return true; }
    bool ShowVideo(std::function<void(const Result&)> onFinished, Placement) override {
        finish = std::move(onFinished);
        return true;
    }
    std::function<void(const Result&)> finish;
};

class LivesPopupTest : public MetaTest {
protected:
    void Open(int crystals) {
        auto& player = game::ChangeProfile();
        player.general.crystals = crystals;
        player.general.lives.livesCount = 0;
        player.progress.levelIndex = 30;
        UIManager::CreateLivesPopup(
            {}, [this] { ++succeeded; }, [this] { ++cancelled; });
        Play(0.5);
    }
    static void Do(std::string_view operation) { UIManager::CreateLivesPopup.Call(operation); }

    int succeeded = 0, cancelled = 0;
};

TEST_F(LivesPopupTest, SellsAllLivesOnce) {
    Open(360);
    Do("OnBuyClicked");
    Do("OnBuyClicked");
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives);
    EXPECT_EQ(UserData::CrystalsCount(), 180);
    EXPECT_EQ(succeeded, 1);
    EXPECT_EQ(cancelled, 0);
}

TEST_F(LivesPopupTest, SellsNothingThatHasComeBackMeanwhile) {
    Open(360);
    UserData::AddLives(UserData::MaxLives, false);
    Do("OnBuyClicked");
    EXPECT_EQ(UserData::CrystalsCount(), 360);
    EXPECT_EQ(succeeded, 1);
}

TEST_F(LivesPopupTest, GoesToTheShopForWantOfACrystal) {
    Open(179);
    Do("OnBuyClicked");
    EXPECT_TRUE(UIManager::CreateShopWindow.Current());
    EXPECT_EQ(cancelled, 0);
    UIManager::CreateShopWindow.Call("OnHideClicked");
    EXPECT_EQ(UserData::GetLivesCount(), 0);
    EXPECT_EQ(UserData::CrystalsCount(), 179);
    EXPECT_EQ(succeeded, 0);
    EXPECT_EQ(cancelled, 1);
}

TEST_F(LivesPopupTest, GivesALifeForAVideoThatWasWatched) {
    OneVideo video;
    Open(0);
    Do("OnAdRewardClicked");
    video.finish({.status = AdVideoPort::ResultStatus::Failed});
    EXPECT_EQ(UserData::GetLivesCount(), 0);
    Do("OnAdRewardClicked");
    video.finish({.status = AdVideoPort::ResultStatus::Rewarded});
    Do("OnCancel");
    EXPECT_EQ(UserData::GetLivesCount(), 1);
    EXPECT_EQ(succeeded, 1);
    EXPECT_EQ(cancelled, 0);
}

}  // namespace
}  // namespace meta
