/*
 * Walks the offers through their clock: which one runs, when its window is announced, how long the
 * pause is and what a purchase, a loss or a clock put back changes. Time passes by adding to the
 * game's addTime, so a test moves days in one step. Look empties the window queue, lets
 * OfferManager check and returns the running offer together with whether a window waits, and most
 * tests compare these pairs. The mascot's suitcase shares the same window and queue, which is why
 * PomexyOffer and a video port under the test's control live in the fixture.
 */
#include "game/boot/timers_manager.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "meta/economy/mascot/pomexy_offer.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/ports/ad_video_port.h"
#include "meta/ports/room_hud_port.h"
#include "meta/windows/rewards/countdown.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "meta_test.h"
#include "platform/stage/text_view.h"

namespace meta {
namespace {

using engine::M3ElementKind;
using game::OfferType;
namespace UserData = game::UserData;

constexpr std::int64_t Hour = 3600, Day = 24 * Hour;

// Whether a video can be shown is up to the test: hasSome can change while a window is still
// waiting.
struct Videos : AdVideoPort {
    Videos() { Connect(); }
    bool CanShowVideo() const override { return hasSome; }
    bool hasSome = true;
};

class OffersTest : public MetaTest {
protected:
    // addTime is static and would carry the passed time into the next test.
    ~OffersTest() override { game::GameSettings::addTime = 0; }

    // Negative seconds put the clock back.
    static void Pass(std::int64_t seconds) { game::GameSettings::addTime += seconds; }
    static int RegularItem() { return UserData::GetOfferModelByType(OfferType::Regular)->itemIndex; }

    // The offer that runs after a look at the offers, and whether a window with an offer waits.
    std::pair<OfferType, bool> Look() {
        // Emptied first, so a waiting window was announced by this very check. An offer that still
        // runs but was announced earlier gives false.
        WindowQueueManager::Instance().ClearAllQueue();
        offers.CheckOffers();
        return {UserData::CurrentOfferType(), WindowQueueManager::Instance().IsWaiting(WindowKind::OfferPopup)};
    }
    static constexpr std::pair Nothing{OfferType::Unknown, false};

    PomexyOffer mascot;
    OfferManager offers;
    Videos videos;
};

TEST_F(OffersTest, TakeTurnsByTheClock) {
    // The first offer starts at index 15. It runs for 6 hours: at one second less it is still
    // there without a second announcement, and at 6 hours it is gone.
    UserData::SetLevelIndex(14);
    EXPECT_EQ(Look(), Nothing);
    UserData::SetLevelIndex(15);
    EXPECT_EQ(Look(), std::pair(OfferType::Starter, true));
    EXPECT_TRUE(offers.IsOfferShown());
    Pass(6 * Hour - 1);
    EXPECT_EQ(Look(), std::pair(OfferType::Starter, false));
    Pass(1);
    EXPECT_EQ(Look(), Nothing) << "once is enough";
    EXPECT_FALSE(offers.IsOfferShown());

    UserData::SetLevelIndex(29);
    // The regular offer takes turns through three items and starts over. Each runs 2 hours and is
    // followed by a pause of 4 days less 4 hours, so the next begins 94 hours after the one
    // before, to the second.
    for (const int item : {0, 1, 2, 0}) {
        EXPECT_EQ(Look(), std::pair(OfferType::Regular, true));
        EXPECT_EQ(RegularItem(), item);
        Pass(2 * Hour);
        EXPECT_EQ(Look(), Nothing);
        Pass(4 * Day - 4 * Hour - 1);
        EXPECT_EQ(Look(), Nothing);
        Pass(1);
    }
}

TEST_F(OffersTest, StayAtHomeWhileTheSeasonsStoryIsTold) {
    struct WeatherHouse : RoomHudPort {
        WeatherHouse() { Connect(); }
        bool IsRoomEvent() const override { return true; }
    };
    UserData::SetLevelIndex(15);
    UserData::ChangeOfferModelByType(OfferType::Hairs)->startTime = game::GameSettings::Timestamp();
    {
        // Connected as the room's port for this block alone. When it goes, the same player at the
        // same time gets the offer that was held back.
        const WeatherHouse inside;
        EXPECT_EQ(Look(), Nothing);
        EXPECT_FALSE(offers.IsCharacterOfferAvailable());
    }
    EXPECT_EQ(Look(), std::pair(OfferType::Starter, true));
    EXPECT_TRUE(offers.IsCharacterOfferAvailable());
    // Entering the room event hides an offer that already runs, not just new ones.
    const WeatherHouse inside;
    EXPECT_FALSE(offers.IsOfferShown());
}

TEST_F(OffersTest, GiveWayToTheNextOneWhileTheyWait) {
    UserData::SetLevelIndex(29);
    // CheckOffers is called without Look here, so the queue isn't emptied: the starter's window
    // still waits when the regular offer takes its place 6 hours later.
    offers.CheckOffers();
    Pass(6 * Hour);
    offers.CheckOffers();
    EXPECT_EQ(UserData::CurrentOfferType(), OfferType::Regular);
    WindowQueueManager::Instance().CheckQueue();
    EXPECT_TRUE(UIManager::CreateOfferPopup.Current()) << "the one that runs now";
    UIManager::CreateOfferPopup.Hide();
    Play(0.5);

    Pass(4 * Day);
    offers.CheckOffers();
    // The regular offer ends after 2 hours while its window waits. The queue must drop that window
    // and stay free, not open it for an offer that is over.
    Pass(2 * Hour);
    WindowQueueManager::Instance().CheckQueue();
    EXPECT_FALSE(UIManager::CreateOfferPopup.Current());
    EXPECT_FALSE(WindowQueueManager::Instance().CurrentPopup());
}

TEST_F(OffersTest, NeitherStayNorComeTwiceWhenTheClockIsPutBack) {
    UserData::SetLevelIndex(29);
    UserData::StarterOfferViewed = true;
    Look();
    // A year back, the offer must not be announced again, and it still ends within 2 hours. The
    // second jump does the same to the pause: no offer at once, but one after 4 days and not after
    // a year.
    Pass(-365 * Day);
    EXPECT_EQ(Look(), std::pair(OfferType::Regular, false));
    Pass(2 * Hour);
    EXPECT_EQ(Look(), Nothing);
    Pass(-365 * Day);
    EXPECT_EQ(Look(), Nothing);
    Pass(4 * Day);
    EXPECT_EQ(Look(), std::pair(OfferType::Regular, true));

    offers.SetBoostersOfferViewed();
    UserData::CacheLastPayDateNow();
    Pass(-365 * Day);
    // The result doesn't matter; this check runs at the earlier time, so that the stored times can
    // be brought back to it before the 4 days pass.
    Look();
    EXPECT_FALSE(offers.IsMatch3BoostersOfferValid());
    Pass(4 * Day);
    EXPECT_TRUE(offers.IsMatch3BoostersOfferValid());
    // The first look announces the offer, so the second finds it running with nothing new waiting.
    Look();
    EXPECT_EQ(Look(), std::pair(OfferType::Regular, false)) << "the last payment is long ago, too";
}

TEST_F(OffersTest, CloseAlsoWhenNobodyWaitsForIt) {
    // The last two arguments are empty, so nobody is to be told about the close, and closing must
    // not throw for it.
    UIManager::CreateOfferPopup(OfferType::Starter, {}, {});
    Play(0.5);
    EXPECT_NO_THROW(UIManager::CreateOfferPopup.Call("OnCloseClicked"));
    Play(0.5);
    EXPECT_FALSE(UIManager::CreateOfferPopup.Current());
}

TEST_F(OffersTest, TellTheTimeThatIsLeft) {
    game::TimersManager tick;
    auto& label = platform::Object::Make("Time").Add<stage::TextView>();
    const std::int64_t end = game::GameSettings::Timestamp() + Day;
    int ends = 0;
    Countdown countdown;
    countdown.Follow(
        label, [end] { return end; }, [&ends] { ++ends; });
    // With end one day ahead, what is left goes 86400, then 1, then 3601 after an hour back, then
    // 3601 - 3605 = -4, which has to read as 0. The last step is past the end as well, yet the end
    // is reported once.
    const std::pair<std::int64_t, std::int64_t> moments[]{
        {0, Day}, {Day - 1, 1}, {-Hour, Hour + 1}, {Hour + 5, 0}, {Hour, 0}};  // what passes, and what is left then
    for (const auto& [seconds, left] : moments) {
        Pass(seconds);
        tick.Update(0.5);
        EXPECT_EQ(label.Text(), game::TimersManager::FormatTimerForLabel(left)) << seconds;
    }
    EXPECT_EQ(ends, 1);
}

TEST_F(OffersTest, HelpWhereThereIsALevelToUseItIn) {
    // The index equals the number of levels, so none is left to play. A full suitcase isn't
    // offered then, but it isn't emptied either.
    UserData::SetLevelIndex(game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main));
    UserData::IncreasePomexyOffer(300, 300);
    EXPECT_EQ(Look(), Nothing);
    EXPECT_TRUE(mascot.IsPomexyCompleted()) << "it stays full";
    UserData::DecreaseLevelIndex();
    EXPECT_EQ(Look(), std::pair(OfferType::Starter, true));
    EXPECT_TRUE(offers.IsOfferShown());
    UserData::IncreaseLevelIndex();
    EXPECT_FALSE(offers.IsOfferShown()) << "the last level was won meanwhile";

    UserData::LooseCountInOneLevel = 10;
    // Indexes start at 0, so 18 is level 19. With 10 losses in one level the pack is due from
    // index 18 up to 99.
    for (const auto& [level, isDue] : {std::pair(17, false), {18, true}, {99, true}, {100, false}}) {
        UserData::SetLevelIndex(level);
        EXPECT_EQ(UserData::IsHappyPackDue(), isDue) << "a part of it sleeps before level 19";
    }
}

TEST_F(OffersTest, LeaveWhoHasJustPaidInPeace) {
    UserData::SetLevelIndex(29);
    UserData::StarterOfferViewed = true;
    UserData::CacheLastPayDateNow();
    // One second short of 4 days after a payment there is still no offer. A new payment then hides
    // the offer that has just begun.
    Pass(4 * Day - 1);
    EXPECT_EQ(Look(), Nothing);
    Pass(1);
    EXPECT_EQ(Look(), std::pair(OfferType::Regular, true));
    UserData::CacheLastPayDateNow();
    EXPECT_FALSE(offers.IsOfferShown());
}

TEST_F(OffersTest, EndOrComeAgainAfterAPurchase) {
    UserData::SetLevelIndex(15);
    Look();
    // The starter still has its 6 hours ahead; the purchase ends it at once and nothing follows
    // directly.
    OfferManager::OnOfferBought(OfferType::Starter);
    EXPECT_EQ(Look(), Nothing);

    // Buying the pack sets the losses back to 0, so they have to add up again before it is due.
    UserData::LooseCountInOneLevel = 12;
    OfferManager::OnOfferBought(OfferType::HappyPack);
    EXPECT_EQ(UserData::LooseCountInOneLevel(), 0);

    UserData::SetLevelIndex(20);
    EXPECT_TRUE(offers.IsMatch3BoostersOfferValid());
    offers.SetBoostersOfferViewed();
    EXPECT_FALSE(offers.IsMatch3BoostersOfferValid());
    // The boosters' offer rests after it was viewed and is back a second after a full day.
    Pass(Day + 1);
    EXPECT_TRUE(offers.IsMatch3BoostersOfferValid());
}

TEST_F(OffersTest, OfferMovesToWhoLosesAgainAndAgain) {
    UserData::SetLevelIndex(30);
    // One loss without buying turns isn't enough; the second makes the offer valid.
    UserData::LooseCountWithoutBuyTurns = 1;
    EXPECT_FALSE(OfferManager::IsOfferByTypeValid(OfferType::Turns));
    UserData::LooseCountWithoutBuyTurns = 2;
    EXPECT_TRUE(OfferManager::IsOfferByTypeValid(OfferType::Turns));
}

TEST_F(OffersTest, TheSuitcaseStaysFullUntilThePlayerCanGetAtThePresents) {
    UserData::SetLevelIndex(21);
    EXPECT_FALSE(mascot.IsPomexyAvaliable(-1));
    UserData::SetLevelIndex(22);
    UserData::StarterOfferViewed = true;
    EXPECT_TRUE(mascot.IsPomexyAvaliable(-1));

    UserData::IncreasePomexyOffer(5, 300);  // is forgotten when the suitcase's first level starts
    mascot.OnLevelStarted();
    mascot.IncreasePomexyOffer(M3ElementKind::EvoBomb2);  // worth nothing
    EXPECT_EQ(mascot.GetPomexyChest().scores, 0);
    for (int i = 0; i < 37; ++i) mascot.IncreasePomexyOffer(M3ElementKind::Lightning);
    EXPECT_EQ(Look(), Nothing) << "not full yet";
    // With two attempts counted, starting the level again keeps the points collected so far,
    // unlike the first start above. One Spring then fills the suitcase.
    for (int tries = 0; tries < 2; ++tries) UserData::IncRealAttemptCountForM3LevelKind(game::M3LevelKind::Main);
    mascot.OnLevelStarted();
    mascot.IncreasePomexyOffer(M3ElementKind::Spring);
    // The presents need a video, so without one a full suitcase isn't announced.
    videos.hasSome = false;
    EXPECT_EQ(Look(), Nothing);
    videos.hasSome = true;
    // The suitcase uses the window of the offers but is no offer itself, hence Unknown together
    // with a waiting window.
    EXPECT_EQ(Look(), std::pair(OfferType::Unknown, true));
    // The video is gone while the window waits. The queue has to let the window go unopened, and
    // the suitcase must stay full for another time.
    videos.hasSome = false;
    WindowQueueManager::Instance().CheckQueue();
    EXPECT_FALSE(UIManager::CreateOfferPopup.Current());
    EXPECT_FALSE(WindowQueueManager::Instance().CurrentPopup());
    EXPECT_TRUE(mascot.IsPomexyCompleted());

    videos.hasSome = true;
    Look();
    WindowQueueManager::Instance().CheckQueue();
    EXPECT_TRUE(UIManager::CreateOfferPopup.Current());
    // Showing the window empties the suitcase and sends the mascot away, before the player has
    // answered.
    EXPECT_EQ(mascot.GetPomexyChest().scores, 0);
    EXPECT_FALSE(mascot.IsPomexyAvaliable(-1));
    EXPECT_EQ(Look(), Nothing) << "another offer couldn't wait beside it";
    UIManager::CreateOfferPopup.Hide();  // as when the game ends now
    Play(0.5);
    EXPECT_EQ(Look(), std::pair(OfferType::Unknown, true)) << "nobody has answered yet";
    Pass(Day);
    for (int i = 0; i < 38; ++i) mascot.IncreasePomexyOffer(M3ElementKind::Lightning);
    // The suitcase is filled again while the earlier presents are still unanswered. The first
    // round shows those and leaves it full; the second shows the new ones and nothing waits after
    // that.
    for (const bool isFullAgain : {true, false}) {
        WindowQueueManager::Instance().CheckQueue();
        EXPECT_EQ(mascot.IsPomexyCompleted(), isFullAgain) << "the next presents come after those";
        for (int tries = 0; tries < 2; ++tries) UIManager::CreateOfferPopup.Call("OnCloseClicked");  // it may ask first
        Play(0.5);
        EXPECT_EQ(Look().second, isFullAgain);
    }
    Pass(Day);
    EXPECT_TRUE(mascot.IsPomexyAvaliable(-1));
}

}  // namespace
}  // namespace meta
