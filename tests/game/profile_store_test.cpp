/*
 * Checks how a player's profile begins, is saved, replaced and filled in while the game runs. The
 * tests call StartGame, change something through UserData and then look at the value in memory, at
 * the stored document or at the count in host.saves. The order of steps matters, because a change
 * shows in memory at once but reaches the document later, for instance with the next frame or when
 * the store is closed. Several tests start the game again to see what outlives a restart.
 */
#include "game/profile/profile_store.h"

#include "game/databases/db_manager.h"
#include "game/game_test.h"
#include "game/profile/attribution.h"
#include "game/profile/boosters.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/test_groups.h"
#include "game/profile/wallet.h"
#include "platform/frame_loop.h"
#include "platform/random.h"

namespace game {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using Type = PreBoosterType;

class Profiles : public GameTest {
protected:
    // Opens the database file itself at each call, so it counts the rows on disk and not what a
    // running store holds in memory.
    std::size_t Rows() { return storage::Database(data / "UserData.db").Select("SELECT id FROM BDUserData").size(); }
};

TEST_F(Profiles, BeginAnewOnTheFirstStart) {
    EXPECT_EQ(LoadedProfile(), nullptr);
    EXPECT_EQ(UserData::GetLevelIndex(), 0);
    EXPECT_EQ(UserData::GetBoosterCountByKind(M3BoosterKind::UFO), 1);
    // A value set before the start is dropped: the first document below has null as its pushToken.
    // Reading is uneven this early, since the level and the boosters answer with defaults while
    // CoinsCount throws.
    UserData::PushToken = "too early";
    EXPECT_THROW(UserData::CoinsCount(), std::logic_error);

    host.country = "NZ";
    StartGame();
    EXPECT_EQ(Rows(), 1);
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("country":"NZ")"));
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("device":"link_device")"));
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("pushToken":null)"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Profiles, FillAnEmptyRowInPlace) {
    // The row is there but its document is empty. The start has to fill this row and not add a
    // second one, so ServerId is still "old id" while the crystals are the 750 of a beginner.
    StoreDocument("");
    StartGame();
    EXPECT_EQ(Rows(), 1);
    EXPECT_EQ(UserData::ServerId(), "old id");
    EXPECT_EQ(UserData::CrystalsCount(), 750);
}

TEST_F(Profiles, SaveOnceAFrameAndBeforeAnythingIsDrawn) {
    StartGame();
    int savesWhenDrawn = 0;
    // Notes how many saves there were when the frame came to its drawing. If saving ran after the
    // Draw phase, this would still equal the count from before the changes.
    const platform::Subscription onDraw =
        platform::FrameLoop::At(platform::FramePhase::Draw).Subscribe([&] { savesWhenDrawn = host.saves; });
    const int before = host.saves;
    // Two changes within one frame cost no save by themselves and a single one when the frame
    // runs.
    UserData::AddCoins(750, TAnalyticsResourceFlowPlace::M3Main);
    UserData::IncreaseLevelIndex();
    EXPECT_EQ(host.saves, before);
    platform::FrameLoop::RunFrame(0.1);
    EXPECT_EQ(savesWhenDrawn, before + 1);
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("coins":750)"));

    // No frame follows this change, so only closing the store can write it: the level was 1 in the
    // last save and has to be 2 now.
    UserData::IncreaseLevelIndex();
    store.reset();  // the game is closed
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":2)"));
}

TEST_F(Profiles, SaveABatchOnceAtItsEnd) {
    StartGame();
    EXPECT_EQ(SavesOf([&] {
                  UserData::AddCoins(5, TAnalyticsResourceFlowPlace::M3Main);
                  // From here to the end of the lambda nothing is written, not even by a whole
                  // frame. The coins were added before the pause but not yet saved, so they wait
                  // for its end as well.
                  const SavePause pause;
                  EXPECT_THAT(StoredDocument(), HasSubstr(R"("coins":0)")) << "a kill now would keep half of a win";
                  UserData::SetLevelIndex(4);
                  platform::FrameLoop::RunFrame(0.1);
                  EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":0)"));
                  // Time goes by inside the batch, so that lastChangeDate shows which moment it
                  // means: the stamp checked below is taken after these 90 seconds, not at the
                  // first change.
                  Pass(std::chrono::seconds(90));
                  UserData::UserName = "Ann";
              }),
              1);
    const std::string stamp = "\"lastChangeDate\":" + std::to_string(GameSettings::Timestamp());
    EXPECT_THAT(StoredDocument(), HasSubstr(stamp));
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":4)"));
    // Switching saving on writes once even though nothing has changed since the last save.
    EXPECT_EQ(SavesOf([] { UserData::SetUserDataSaveState(true); }), 1);

    // The pause has to end when an exception unwinds it. Otherwise saving would stay off and the
    // level set afterwards would give 0 saves instead of 1.
    try {
        const SavePause pause;
        throw std::runtime_error("the picker failed");
    } catch (const std::exception&) {
    }
    EXPECT_EQ(SavesOf([] { UserData::SetLevelIndex(5); }), 1);
    // Saving that was switched off in one game must not stay off in the next, hence the restart
    // before the count.
    UserData::SetUserDataSaveState(false);
    StartGame();
    EXPECT_EQ(SavesOf([] { UserData::SetLevelIndex(6); }), 1);
}

TEST_F(Profiles, AreReplacedWholeAndLeaveOldRecordsWhole) {
    StartGame();
    // The pointer is kept across the request for another offer type, a replaced profile and a
    // reset. It must stay readable with its 3 to the end, so none of these may move, free or
    // overwrite the record.
    UserOfferModel* held = UserData::ChangeOfferModelByType(OfferType::Regular);
    UserData::GetOfferModelByType(OfferType::Turns);
    held->itemIndex = 3;

    UserProgressModel restored;
    restored.progress.levelIndex = 40;
    UserData::SetUserDataSaveState(false);
    // A replaced profile goes to the document even while saving is off, and without counting in
    // host.saves. It also keeps its own date, 0 here, instead of being stamped with the present.
    EXPECT_EQ(SavesOf([&] { UserData::SetCustomUserData(restored); }), 0);
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":40)"));
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("lastChangeDate":0)"));

    // Unlike the replacement, a reset obeys the switch: Write leaves level 40 in the document
    // until saving is on again.
    UserData::ResetUserData();
    store->Write();
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":40)"));
    UserData::SetUserDataSaveState(true);
    store->Write();
    EXPECT_THAT(StoredDocument(), HasSubstr(R"("levelIndex":0)"));
    EXPECT_EQ(held->itemIndex, 3);
}

TEST_F(Profiles, GiveArmedPreBoostersBackWhenTheGameStarts) {
    // Armed pre-boosters go back to the stock, less one where the win streak gave it. Lightning
    // has 3 and gets 2, which makes 5; DoubleKite gets 1 - 1 = 0; KitePlusBomb gets 2 - 1 = 1.
    // Spring comes from the older true or false map, becomes 1 and stays armed.
    StartGame(R"({"progress":{"preBonusesInt":{"Lightning":2,"DoubleKite":1,"KitePlusBomb":2,"Bomb":1},
                  "preBonuses":{"Spring":true},"preBonusesCount":{"Lightning":3},
                  "winStreakBonuses":{"DoubleKite":true,"KitePlusBomb":true}}})");
    const auto armed = Profile().progress.preBonusesInt;
    EXPECT_EQ(
        armed,
        (platform::OrderedMap<Type, int>{
            {Type::Lightning, 0}, {Type::DoubleKite, 0}, {Type::KitePlusBomb, 0}, {Type::Bomb, 0}, {Type::Spring, 1}}));
    EXPECT_EQ(UserData::GetPreBoosterCountByType(Type::Lightning), 5);
    EXPECT_EQ(UserData::GetPreBoosterCountByType(Type::DoubleKite), 0);  // given by the win streak
    EXPECT_EQ(UserData::GetPreBoosterCountByType(Type::KitePlusBomb), 1);
    // The armed counts are 0 by now, so a second start has nothing to give back and Lightning
    // stays at 5.
    StartGame();
    EXPECT_EQ(UserData::GetPreBoosterCountByType(Type::Lightning), 5);
}

TEST_F(Profiles, DrawTheirTestGroupUntilThePolicyIsAccepted) {
    platform::Random::Seed(1);
    int newOnes = 0;
    StartGame();
    for (int i = 0; i < 400; ++i) {
        UserData::ConfigABTests();
        newOnes += UserData::GetUserLevelABTest() == UserLevelsABTests::New;
    }
    // A share of one in four would give 100 of 400 draws. The bounds leave room for chance, and
    // the fixed seed keeps the result from changing between runs.
    EXPECT_THAT(newOnes, testing::AllOf(testing::Gt(60), testing::Lt(140)));

    for (int i = 0; i < 9; ++i) {
        // With an accept date the stored groups have to be kept. Nine starts make it unlikely that
        // a fresh draw passes by luck.
        StartGame(R"({"general":{"policyAcceptDate":5},"abTests":{"userLevelsABTest":2,"adPlacementsAbTest":1}})");
        EXPECT_EQ(UserData::GetUserLevelABTest(), UserLevelsABTests::New_Algoritm);
        EXPECT_EQ(UserData::GetAdsPlacementsABTest(), AdPlacementsABTest::Enable);
    }
}

TEST_F(Profiles, TakeTheAttributionOnceHoweverLateItComes) {
    platform::Event<double> tick;
    StartGame();
    UserData::ConfigDeeplinkTimer(tick);
    tick.Raise(0.5);
    EXPECT_EQ(UserData::Campaign(), "");

    host.hasConversion = true;
    // An empty campaign name is stored as "organic", while the media source and the cost are taken
    // as they come.
    host.conversion = {
        .campaignName = "", .mediaSource = "news", .campaignId = 7, .costCentUSD = 12.5F, .conversionType = ""};
    tick.Raise(0.5);
    EXPECT_EQ(UserData::Campaign(), "organic");
    EXPECT_EQ(UserData::MediaSource(), "news");
    EXPECT_EQ(UserData::CentCost(), 12.5F);

    // Later data must not replace what was taken: the id stays 7, and after these ticks the timer
    // has let go of the event.
    host.conversion.campaignId = 8;
    for (int i = 0; i < 9; ++i) tick.Raise(0.5);
    EXPECT_EQ(UserData::CampaignId(), 7);
    EXPECT_FALSE(tick.HasHandlers());
}

}  // namespace
}  // namespace game
