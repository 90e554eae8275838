/*
 * Presses the buttons of the window before a level and checks which pre-boosters are paid for,
 * owned and armed. Taking one along is at first a choice within the window; the profile has it
 * armed after Play. With something taken along the start comes after a delay, otherwise at once. A
 * started level is counted by the callback given to Open, a level given up by the match port.
 */
#include "meta/level/before/pre_booster_window.h"

#include "game/boot/timers_manager.h"
#include "game/profile/offer_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/profile.h"
#include "game/profile/wallet.h"
#include "meta/ports/match_port.h"
#include "meta/windows/ui_manager.h"
#include "meta_test.h"

namespace meta {
namespace {

using enum game::PreBoosterType;
namespace UserData = game::UserData;

// Only giving up leaves a trace here, as starts are counted by the fixture's own callback.
struct LevelToGiveUp : MatchPort {
    void PlayLevel(std::function<double()>) override {}
    void GoToLoseLevel() override { ++given; }
    int given = 0;
};

class PreBoosterWindowTest : public MetaTest {
protected:
    void Open(int levelNumber, bool isAgain = false) {
        // Level numbers begin at 1 and the index at 0, so Open(20) sets index 19.
        game::ChangeProfile().progress.levelIndex = levelNumber - 1;
        UIManager::CreatePreBoosterPopup(
            {}, [this] { ++started; }, isAgain);
        Play(0.5);
    }
    static void Press(std::string_view name) {
        const platform::Object* button = UIManager::CreatePreBoosterPopup.Current()->Child("Body")->Child(name);
        MetaTest::Press(*button);
    }
    static void ExpectOwnedAndArmed(game::PreBoosterType type, int owned, int armed) {
        EXPECT_EQ(UserData::GetPreBoosterCountByType(type), owned) << platform::NameOf(type);
        EXPECT_EQ(UserData::IsHavePreBonusByType(type), armed) << platform::NameOf(type);
    }

    int started = 0;
    LevelToGiveUp level;
};

TEST_F(PreBoosterWindowTest, StartsTheLevelAtOnceWhenNothingIsTakenAlong) {
    Open(20);
    Press("Play");
    EXPECT_EQ(started, 1);
    Play(0.5);
    EXPECT_FALSE(UIManager::Instance().preBoosterPopup()) << "it would hold back the queue";
}

TEST_F(PreBoosterWindowTest, ArmsWhatIsOwnedAndWhatIsBoughtOnce) {
    game::ChangeProfile().general.crystals = 200;
    UserData::AddPreBoosterCount(Lightning, 2);
    Open(20);
    // Lightning is taken from the two that are owned. KitePlusBomb is bought for 150, which leaves
    // 200 - 150 = 50, too little for DoubleKite.
    for (const char* name : {"Lightning", "KitePlusBomb", "DoubleKite"}) Press(name);
    EXPECT_EQ(UserData::CrystalsCount(), 50) << "enough for one";
    Play(0.5);
    UIManager::CreateShopWindow.Call("OnHideClicked");  // it has opened, as 50 crystals are too few
    Play(0.5);
    Press("Play");
    for (const char* name : {"Play", "Lightning", "Close"}) Press(name);  // too late
    // The choice is already final, but the start is still waiting for its delay.
    EXPECT_EQ(started, 0);
    Play(2.5);
    EXPECT_EQ(started, 1);
    // One of the two Lightnings has moved from stock to armed, while the bought KitePlusBomb was
    // armed without staying in stock.
    ExpectOwnedAndArmed(Lightning, 1, 1);
    ExpectOwnedAndArmed(KitePlusBomb, 0, 1);
    ExpectOwnedAndArmed(DoubleKite, 0, 0);
}

TEST_F(PreBoosterWindowTest, CountsWhatHasComeInTheSameParcel) {
    Open(20);
    // Both arrive while the window is already open. Only Lightning is pressed, but the label of
    // the other must show its new count too.
    for (const auto type : {Lightning, DoubleKite}) UserData::AddPreBoosterCount(type, 1);
    Press("Lightning");
    const platform::Object* other = UIManager::CreatePreBoosterPopup.Current()->Child("Body")->Child("DoubleKite");
    EXPECT_EQ(other->Child("Price")->Find<stage::TextView>()->Text(), "x1");
}

TEST_F(PreBoosterWindowTest, KeepsWhatWasBoughtAndPutBack) {
    game::ChangeProfile().general.crystals = 150;
    Open(20);
    Press("Lightning");
    Play(0.5);
    // Half a second after the purchase, a second press puts the booster back. The 150 crystals
    // stay spent, so it remains in stock, unarmed.
    Press("Lightning");
    Press("Close");
    ExpectOwnedAndArmed(Lightning, 1, 0);
    EXPECT_EQ(started + level.given, 0);
}

TEST_F(PreBoosterWindowTest, TakesAlongWhatIsTappedTwiceInHaste) {
    game::ChangeProfile().general.crystals = 150;
    Open(20);
    // Here just one frame lies between the two presses on Lightning, so the second doesn't count
    // as putting it back.
    for (const char* name : {"Lightning", "Lightning", "Play"}) Press(name);
    Play(3);
    ExpectOwnedAndArmed(Lightning, 0, 1);
}

TEST_F(PreBoosterWindowTest, GivesTheTaughtOneForThisLevelAlone) {
    // At this level Lightning is lent for the lesson: it is never added to the stock, and it is
    // armed on Play.
    Open(14);
    for (int i = 0; i < 2; ++i) {  // the first press takes it, and the second doesn't put it back
        Press("Lightning");
        Play(0.5);
    }
    ExpectOwnedAndArmed(Lightning, 0, 0);
    Press("Play");
    Play(3);
    ExpectOwnedAndArmed(Lightning, 0, 1);
    EXPECT_TRUE(PreBoosterWindow::isTutorial);
    EXPECT_EQ(PreBoosterWindow::tutorialType, Lightning);
    UserData::DisarmPreBoosters();  // the level never came
    // Disarming leaves nothing behind, neither armed nor in stock, as the booster was only lent.
    ExpectOwnedAndArmed(Lightning, 0, 0);
}

TEST_F(PreBoosterWindowTest, EitherTriesAgainOrGivesUp) {
    Open(14, true);
    Press("Lightning");  // the taught one is in already, and stays
    Press("Play");
    // Comes after Play and must not also give the level up.
    Press("Close");
    Play(3);
    ExpectOwnedAndArmed(Lightning, 0, 1);
    EXPECT_EQ(started, 1);
    EXPECT_EQ(level.given, 0);

    Open(20, true);
    // The other way round: Close comes first, so the level is given up and the later Play must not
    // start it. The count of 1 is from the first half.
    Press("Close");
    Press("Play");
    Play(1);
    EXPECT_EQ(started, 1);
    EXPECT_EQ(level.given, 1);
}

TEST_F(PreBoosterWindowTest, PromisesMovesOnlyAsLongAsTheyComeWithIt) {
    game::TimersManager tick;
    UserData::TurnsOfferEndTime = game::GameSettings::Timestamp() + 1800;
    Open(20);
    const platform::Object* promise = UIManager::CreatePreBoosterPopup.Current()->Child("Body")->Child("More Moves");
    EXPECT_TRUE(promise->IsActive());
    // Moves the game's clock on by the 1800 seconds that the offer still had, so the next tick
    // finds it over.
    game::GameSettings::addTime = 1800;
    tick.Update(0.5);
    EXPECT_FALSE(promise->IsActive());
    // The shift is static and would otherwise carry over into later tests.
    game::GameSettings::addTime = 0;
}

TEST_F(PreBoosterWindowTest, ShowsALevelThatIsMissingWithoutGoals) {
    // No such level is expected to exist; the window must open all the same and log no error.
    Open(5000);
    EXPECT_TRUE(UIManager::Instance().preBoosterPopup());
    EXPECT_THAT(errors, testing::IsEmpty());
}

}  // namespace
}  // namespace meta
