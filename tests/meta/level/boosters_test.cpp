/*
 * Drives the booster bar and the buy popup as a player would and checks what is shown, paid and
 * credited. The fixture serves one bar with fixed tutorial answers and a callback that records
 * each kind handed back. A rewards port stands between purchase and profile: it turns the cached
 * reward into owned boosters. Tests that buy set the crystals first, open the popup and let it
 * play for a moment before they tap.
 */
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/profile.h"
#include "game/profile/wallet.h"
#include "meta/level/boosters/booster_bar.h"
#include "meta/level/boosters/level_boosters.h"
#include "meta/ports/rewards_port.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/templates.h"

namespace meta {
namespace {

using testing::ElementsAre;
namespace UserData = game::UserData;

// Cross is the one kind the player can't use yet and Tornado the one that is free, so a single bar
// shows both exceptions beside the ordinary UFO.
struct Lessons : engine::MatchTutorialsBase {
    bool CheckIsBoosterAvailable(M3BoosterKind kind) const override { return kind != M3BoosterKind::Cross; }
    bool IsBoosterFree(M3BoosterKind kind) const override { return kind == M3BoosterKind::Tornado; }
};

struct Crediting : RewardsPort {
    Crediting() { Connect(); }
    void ApplyCachedRewards(game::TAnalyticsResourceFlowPlace place, bool) override {
        // The amount has to be read before the cache is removed on the next line.
        UserData::AddBoosterCount(M3BoosterKind::UFO, UserData::GetCachedReward(game::RewardType::Vacuum), place);
        UserData::RemoveCachedReward();
    }
};

class BoostersTest : public MetaTest {
protected:
    BoostersTest() {
        bar.Serve(lessons, [this](M3BoosterKind kind) { clicked.push_back(kind); });
        bar.UpdateBoosterButtons();
    }
    bool Shows(M3BoosterKind kind, std::string_view part) const {
        return bar.GetBoosterButtonByKind(kind)->GetObject().Child("Mark")->Child(part)->IsActive();
    }

    Lessons lessons;
    Crediting crediting;
    std::vector<M3BoosterKind> clicked;
    // Declared last, so lessons, crediting and clicked exist before the bar is made and before the
    // constructor hands them to it.
    BoosterBar& bar = platform::Templates::Make<BoosterBar>("Booster Bar", &UIManager::Instance().WindowsParent());
};

TEST_F(BoostersTest, ShowWhatThePlayerHasAndWhatIsFree) {
    EXPECT_TRUE(Shows(M3BoosterKind::UFO, "Plus")) << "there is none, but some can be bought";
    EXPECT_FALSE(Shows(M3BoosterKind::Cross, "Counter")) << "the player doesn't know it yet";
    UserData::AddBoosterCount(M3BoosterKind::UFO, 1, game::TAnalyticsResourceFlowPlace::None);
    UserData::AddBoosterCount(M3BoosterKind::Tornado, 1, game::TAnalyticsResourceFlowPlace::None);
    // The refresh goes through LevelBoosters and not through bar, so this also checks that the
    // served bar is reached from there.
    LevelBoosters().UpdateBoosterButtons();
    EXPECT_FALSE(Shows(M3BoosterKind::UFO, "Plus"));
    EXPECT_TRUE(Shows(M3BoosterKind::Tornado, "Free"));
    // One Tornado is owned by now, but being free hides the count.
    EXPECT_FALSE(Shows(M3BoosterKind::Tornado, "Counter"));
}

TEST_F(BoostersTest, AreSoldOnceAndTakenInHandAtOnce) {
    game::ChangeProfile().general.crystals = 1000;
    LevelBoosters().ShowBoosterShopPopupCards(M3BoosterKind::UFO);
    Play(0.5);
    const platform::Object* popup = UIManager::CreateBuyBoosterPopup.Current();
    // Both taps go to the same popup, whose pointer was taken before the first. One purchase costs
    // 1000 - 680 = 320 and brings three UFOs, so a second charge would leave 360.
    for (int i = 0; i < 2; ++i) views::Operation::Call(*popup, "OnBuyClicked", false);
    EXPECT_EQ(UserData::CrystalsCount(), 680);
    EXPECT_EQ(UserData::GetBoosterCountByKind(M3BoosterKind::UFO), 3);
    EXPECT_THAT(clicked, ElementsAre(M3BoosterKind::UFO));
}

TEST_F(BoostersTest, AreNotBoughtByATapThatWasMeantForTheBoard) {
    game::ChangeProfile().general.crystals = 1000;
    UIManager::CreateBuyBoosterPopup(M3BoosterKind::UFO);
    Play(0.2);
    views::Operation::Call(*UIManager::CreateBuyBoosterPopup.Current(), "OnBuyClicked", true);
    EXPECT_EQ(UserData::CrystalsCount(), 1000);
}

TEST_F(BoostersTest, StayInTheShopWhenTheCrystalsAreShort) {
    // One crystal less than the price of 320.
    game::ChangeProfile().general.crystals = 319;
    UIManager::CreateBuyBoosterPopup(M3BoosterKind::UFO);
    // Hidden and reopened at once, so the second popup comes while the first has had no frame to
    // go away.
    UIManager::CreateBuyBoosterPopup.Call("Hide");
    UIManager::CreateBuyBoosterPopup(M3BoosterKind::UFO);
    Play(0.5);
    views::Operation::Call(*UIManager::CreateBuyBoosterPopup.Current(), "OnBuyClicked", false);
    EXPECT_EQ(UserData::CrystalsCount(), 319);
    EXPECT_THAT(clicked, testing::IsEmpty());
    // With true the lack of crystals doesn't matter, and one UFO is credited instead of three.
    views::Operation::Call(*UIManager::CreateBuyBoosterPopup.Current(), "OnBuyClicked", true);
    EXPECT_EQ(UserData::GetBoosterCountByKind(M3BoosterKind::UFO), 1);
}

}  // namespace
}  // namespace meta
