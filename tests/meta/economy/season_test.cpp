#include "game/profile/season.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/room_progress.h"
#include "game/profile/story_progress.h"
#include "game/profile/wallet.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/season/event_manager.h"
#include "meta/economy/season/heloween_offer_popup.h"
#include "meta/ports/event_room_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "meta_test.h"
#include "platform/services/local/stand_in.h"

namespace meta {
namespace {

using game::RoomObjectType;
using testing::ElementsAre;
namespace UserData = game::UserData;

// The fixture is the room as far as the event is concerned, so pictures land in a map instead of
// on a stage. The index -2 set here is the key under which Passed() looks up the steps.
class SeasonTest : public MetaTest, EventRoomPort {
protected:
    SeasonTest() {
        Connect();
        UserData::SetRoomIndex(-2);
        events.ConfigEvent("spare_hour");
    }
    // The manager is reached through I() and outlives the fixture, so the event is emptied here
    // before the next test configures its own.
    ~SeasonTest() override { events.ConfigEvent({}); }

    // Both ways of showing write to the same map. A test sees the latest picture of a slot, but
    // not which call brought it.
    void ShowInSlot(RoomObjectType slot, const std::string& picture) override { shown[slot] = picture; }
    void ShowInTheMiddle(RoomObjectType slot, const std::string& picture) override { shown[slot] = picture; }
    // The result of Find is dereferenced at once, so at least one step must have been recorded for
    // room -2 before this is called.
    static const std::vector<int>& Passed() { return *game::Profile().UserEvents.passedSteps.Find(-2); }

    EventManager& events = EventManager::I();
    std::map<RoomObjectType, std::string> shown;
};

TEST_F(SeasonTest, DoesEachStepOnceAndTheLastOneAgainForWhoComesBack) {
    events.OnMessageReceived(2251);
    EXPECT_EQ(shown[RoomObjectType::z5], "weather_house_anna");
    events.OnMessageReceived(2260);
    EXPECT_EQ(shown[RoomObjectType::z5], "weather_house_kristian");
    // The message of step 10 comes a second time after step 20. It must neither bring the old
    // picture back nor add another 10 to the list.
    events.OnMessageReceived(2251);
    events.OnMessageReceived(0);  // a line that is not of the story
    EXPECT_EQ(shown[RoomObjectType::z5], "weather_house_kristian");
    // With the map emptied, the picture expected below can only come from the event being
    // configured again. That repeat is also recorded, which is why the list ends as 10, 20, 20.
    shown.clear();
    events.ConfigEvent("spare_hour");
    EXPECT_EQ(shown[RoomObjectType::z5], "weather_house_kristian");
    EXPECT_THAT(Passed(), ElementsAre(10, 20, 20));
}

TEST_F(SeasonTest, LetsATalkEndBeforeTheNightThatComesLate) {
    events.OnMessageReceived(2286);
    WindowQueueManager& queue = WindowQueueManager::Instance();
    queue.ClearAllQueue();
    // An open dialog holds the night back: GiveBoughtNight() runs while it is current, and the
    // steps stay at 42.
    WindowQueueManager::Open(DialogPopupModel(22, false, false));
    UserData::CacheBuyedInapp("haloween_start");
    events.GiveBoughtNight();
    EXPECT_THAT(Passed(), ElementsAre(42));
    queue.ClearCurrentPopup();
    UserData::LastMessageId = 2290;
    events.OnDialogClosed();
    const auto told = [] {
        const platform::Object* narrator = UIManager::NarrativeMessage.Current();
        return narrator ? narrator->FindBelow<stage::TextView>()->Text() : "";
    };
    const std::string beginning = told();
    UIManager::NarrativeMessage.Call("OnClick");
    EXPECT_NE(told(), beginning);
    // The narration has moved on by one click. Another closed dialog must not start it over.
    events.OnDialogClosed();
    EXPECT_NE(told(), beginning);

    // Despawning removes the narration without HideNarrativeMessage(), the call that records step
    // 43 further down. The step is still open, so the next start tells the night from its
    // beginning.
    UIManager::UIPool().Despawn(*UIManager::NarrativeMessage.Current());  // the game ends
    events.ConfigEvent("spare_hour");
    events.GiveBoughtNight();
    EXPECT_EQ(told(), beginning) << "all of it was paid for";
    EXPECT_THAT(Passed(), ElementsAre(42));
    UIManager::Instance().HideNarrativeMessage();
    EXPECT_THAT(Passed(), ElementsAre(42, 43));
}

TEST_F(SeasonTest, OffersTheNightWhereTheGameHasEndedOverTheLineBeforeIt) {
    for (const RoomObjectType slot : {RoomObjectType::z1, RoomObjectType::z2, RoomObjectType::z8})
        UserData::SetRoomSelectedObject(-2, slot, 0);
    events.GiveBoughtNight();
    Play(1);
    EXPECT_FALSE(UIManager::CreateHeloweenPopup.Current());
    // This is the one thing that changes between the two attempts. The objects chosen in the three
    // slots bring no offer until dialog 23 has reached message 2286.
    UserData::UpdateLastMessageIdForDialog(23, 2286);
    events.GiveBoughtNight();
    Play(1);
    EXPECT_TRUE(UIManager::CreateHeloweenPopup.Current());
}

// What was paid for long ago may arrive at any moment.
TEST_F(SeasonTest, SellsNothingThatIsBoughtAlready) {
    game::VQPurchase& purchases = platform::Object::Make("Purchases").Add<game::VQPurchase>();
    const auto bring = [&](game::OfferType type) {
        purchases.OnPurchaseCompleted(game::OfferCatalogue::GetOfferByType(type).product);
    };
    events.OnMessageReceived(2286);
    events.OnMessageReceived(2356);
    Play(1);
    bring(game::OfferType::HeloweenStart);
    events.GiveBoughtNight();
    EXPECT_THAT(Passed(), ElementsAre(42, 80)) << "nothing comes over the ending";

    UIManager::CreateHeloweenPopup.Hide();
    Play(1);
    WindowQueueManager& queue = WindowQueueManager::Instance();
    queue.ClearCurrentPopup();
    // The window only waits in the queue here, so the purchase has to take it out before it is
    // ever shown. Further down the same purchase has to close one that is already open.
    queue.EnqueueWindow(HeloweenBuyPopupModel(true, false));
    bring(game::OfferType::HeloweenRestart);
    EXPECT_FALSE(queue.IsWaiting(WindowKind::HeloweenBuyPopup));

    UserData::IsHeloweenFinished = true;
    WindowQueueManager::Open(HeloweenBuyPopupModel(true, false));
    Play(1);
    ASSERT_TRUE(UIManager::CreateHeloweenPopup.Current());
    bring(game::OfferType::HeloweenRestart);
    Play(1);
    EXPECT_FALSE(UIManager::CreateHeloweenPopup.Current());
    EXPECT_FALSE(queue.CurrentPopup());
}

// The night is owned for good, so nobody needs to pay for it twice. At each start the store tells again which payments
// are on their way.
TEST_F(SeasonTest, SellsNoSecondNightWhileThePaymentIsOnItsWay) {
    platform::Object& till = platform::Object::Make("Purchases");
    till.Add<game::VQPurchase>();
    int asked = 0;
    const auto onAsked =
        services::Asked().Subscribe([&](const services::Question& question) { asked += question.call == "buy"; });
    const auto buy = [] {
        UIManager::CreateHeloweenPopup.Call("OnBuyClicked");
        Play(0.1);
    };
    // The answer is due 70 seconds after the first press. The second press comes after about 61
    // seconds, still in silence, and the third after about 72, when the store has said that the
    // payment is pending.
    world.Tell("store", R"({"result": "pending", "delay": 70})");
    UIManager::CreateHeloweenPopup(false, false, false);
    Play(0.1);
    buy();
    EXPECT_FALSE(UIManager::CreateAttentionPopup.Current());
    for (const double silence : {61, 10}) {  // before the store says a word, and after that
        Play(silence);
        buy();
        EXPECT_TRUE(UIManager::CreateAttentionPopup.Current()) << silence;
        UIManager::CreateAttentionPopup.Call("Hide");
        Play(0.5);
    }

    // A new purchases object knows nothing of the earlier press. Only what the store tells on
    // restoring can stop the next one, and the count of questions must stay at 1.
    till.Destroy();
    world.Tell("store", R"({"delay": 0})");
    platform::Object::Make("Purchases of a new start").Add<game::VQPurchase>();
    Play(0.5);
    services::Store::Here().RestorePurchases();
    Play(0.1);
    buy();
    EXPECT_EQ(asked, 1);
    world.Tell("store", R"({"deliver": "haloween_start"})");
    Play(1);
    EXPECT_FALSE(UIManager::CreateHeloweenPopup.Current());
}

TEST_F(SeasonTest, GivesThePresentForAllParcelsOnceWhereverTheLastOneComesFrom) {
    game::VQPurchase& purchases = platform::Object::Make("Purchases").Add<game::VQPurchase>();
    const auto& packs = game::OfferCatalogue::GetOfferByType(game::OfferType::HeloweenPacks).itemsToBuy;
    for (const game::OfferItemModel& pack : packs) {
        // Called before each parcel is bought, the last one included, so an incomplete set is seen
        // to give nothing.
        HeloweenOfferPopup::GivePresentForAll();
        EXPECT_EQ(UserData::GetCachedReward(game::RewardType::InfinityLives), 0);
        purchases.OnPurchaseCompleted(pack.product);
    }
    HeloweenOfferPopup::GivePresentForAll();
    // The second call must add nothing: the reward stays at 86400, one day in seconds, and does
    // not become 172800.
    HeloweenOfferPopup::GivePresentForAll();
    EXPECT_EQ(UserData::GetCachedReward(game::RewardType::InfinityLives), 86400);
}

}  // namespace
}  // namespace meta
