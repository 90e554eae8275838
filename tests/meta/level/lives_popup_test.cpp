/*
 * Opens the lives popup for a player without lives and checks what each way out of it costs, gives
 * and reports. Open fills the profile and passes two callbacks, one counting successes and one
 * counting cancels; the tests then call the popup's operations by name. Lives come for crystals,
 * for a video whose end the test decides, or from elsewhere while the popup is open.
 */
#include "game/boot/timers_manager.h"
#include "game/profile/lives.h"
#include "game/profile/profile.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "meta/ports/ad_video_port.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/stage/text_view.h"

namespace meta {
namespace {

namespace UserData = game::UserData;

// Keeps the callback instead of calling it, so a test can end the video when and how it likes.
// Each new video replaces the callback of the one before.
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
    static std::string TextOf(std::string_view name) {
        const platform::Object* paper =
            UIManager::CreateLivesPopup.Current()->Child("Body")->Child("Card")->Child("Paper");
        const platform::Object* offer = paper->Child("For Crystals");
        // The price sits one level deeper than the other texts, under Refill.
        return (name == "Price" ? offer->Child("Refill") : offer)->Child(name)->Find<stage::TextView>()->Text();
    }
    static void Do(std::string_view operation) { UIManager::CreateLivesPopup.Call(operation); }

    int succeeded = 0, cancelled = 0;
};

TEST_F(LivesPopupTest, SellsAllLivesOnce) {
    Open(360);
    Do("OnBuyClicked");
    // 360 crystals would pay for two refills at 180, so the 180 left show that the second tap
    // wasn't charged.
    Do("OnBuyClicked");
    EXPECT_EQ(UserData::GetLivesCount(), UserData::MaxLives);
    EXPECT_EQ(UserData::CrystalsCount(), 180);
    EXPECT_EQ(succeeded, 1);
    EXPECT_EQ(cancelled, 0);
}

TEST_F(LivesPopupTest, SellsNothingThatHasComeBackMeanwhile) {
    game::TimersManager tick;
    // The texts below are compared in English.
    game::DataManager::Instance().localizationLanguage = "en";
    Open(360);
    EXPECT_EQ(TextOf("All"), "+5 lives");
    // Two of the five missing lives come back, so the offer falls to three. The tick after it lets
    // the open popup catch up.
    UserData::AddLives(2, true);
    tick.Update(0.5);
    EXPECT_EQ(TextOf("All"), "+3 lives");
    UserData::AddLives(3, false);
    tick.Update(0.5);
    EXPECT_EQ(TextOf("Price"), "Go on");
    // With all lives back the button costs nothing, yet still counts as a success.
    Do("OnBuyClicked");
    EXPECT_EQ(UserData::CrystalsCount(), 360);
    EXPECT_EQ(succeeded, 1);
}

TEST_F(LivesPopupTest, GoesToTheShopForWantOfACrystal) {
    // One crystal less than the price of 180.
    Open(179);
    Do("OnBuyClicked");
    EXPECT_TRUE(UIManager::CreateShopWindow.Current());
    // Going to the shop isn't a cancel yet; it becomes one when the shop is closed and nothing was
    // bought.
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
    // A failed video gives nothing and leaves the popup usable, so the next click can start
    // another.
    video.finish({.status = AdVideoPort::ResultStatus::Failed});
    EXPECT_EQ(UserData::GetLivesCount(), 0);
    Do("OnAdRewardClicked");
    video.finish({.status = AdVideoPort::ResultStatus::Rewarded});
    // A cancel after the reward must neither take the life back nor be reported beside the
    // success.
    Do("OnCancel");
    EXPECT_EQ(UserData::GetLivesCount(), 1);
    EXPECT_EQ(succeeded, 1);
    EXPECT_EQ(cancelled, 0);
}

}  // namespace
}  // namespace meta
