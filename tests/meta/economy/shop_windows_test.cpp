#include <fmt/format.h>

#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/level_progress.h"
#include "game/profile/offer_progress.h"
#include "game/profile/wallet.h"
#include "game/registry/data_manager.h"
#include "game/settings/game_settings.h"
#include "game/shop/shop_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "meta/economy/offers/offer_manager.h"
#include "meta/economy/videos/ad_video.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "meta_test.h"
#include "platform/services/local/local_store.h"
#include "platform/services/local/stand_in.h"
#include "platform/stage/pointer.h"
#include "platform/stage/text_view.h"
#include "views/operation.h"

namespace meta {
namespace {

using game::OfferType;
using game::RewardType;
using platform::Object;
using testing::ElementsAre;
using testing::IsEmpty;
namespace UserData = game::UserData;

using Texts = std::vector<std::string>;

class ShopWindowsTest : public MetaTest {
protected:
    // Purchases and videos are set up and given a moment before any window opens. Tests about a
    // bad start therefore destroy this purchases object and make a new one under other conditions.
    ShopWindowsTest() {
        purchases.Add<game::VQPurchase>();
        videos.Init();
        Play(0.1);
    }

    // Walks depth first, a parent before its children, so the results follow the order of the
    // children. Prices() and the place given to Pay() rely on that order. Only destroyed objects
    // are passed over; one that is merely inactive is still found.
    static std::vector<const Object*> All(const Object& below, std::string_view name) {
        std::vector<const Object*> found;
        if (!below.IsDestroyed() && below.Name() == name) found.push_back(&below);
        for (const Object* child : below.Children())
            if (!child->IsDestroyed()) std::ranges::copy(All(*child, name), std::back_inserter(found));
        return found;
    }
    // The window must be open, since its current object is dereferenced without a check.
    static Texts Prices(const AnyWindow& window) {
        Texts prices;
        for (const Object* price : All(*window.Current(), "Price"))
            prices.push_back(price->Find<stage::TextView>()->Text());
        return prices;
    }
    // As the store tells it.
    static std::string PriceOf(const char* product) {
        // Two decimals are forced, so 4.9 dollars reads "$4.90". The product must be in the price
        // list that was read.
        return fmt::format("${:.2f}", *services::PriceList::Read().dollars.Find(product));
    }
    // Presses the button with the price at this place.
    static void Pay(const AnyWindow& window, std::size_t place = 0, double seconds = 1) {
        // A place beyond the last price throws here instead of pressing something else. With zero
        // seconds the call returns while the payment is still on its way.
        Press(*All(*window.Current(), "Price").at(place));
        Play(seconds);
    }

    void OpenShop() {
        UIManager::CreateShopWindow(
            {}, [this] { ends.push_back("bought"); }, [this] { ends.push_back("closed"); });
        Play(1);
    }
    // The popup takes its closed callback before the bought one, the other way round from the shop
    // window. Swapping them would still compile and turn the results of the tests around.
    void Offer(OfferType type) {
        UIManager::CreateOfferPopup(
            type, [this] { ends.push_back("closed"); }, [this] { ends.push_back("bought"); });
        Play(0.6);
    }

    Object& purchases = Object::Make("Purchases");
    OfferManager offers;
    AdVideo videos;
    // Holds one word for each callback that has run, in order, so comparing the whole list also
    // shows that nothing was reported twice.
    Texts ends;
};

TEST_F(ShopWindowsTest, TheShopShowsWhatSuitsThePlayerAndAllTheRestBehindACurtain) {
    OpenShop();
    EXPECT_THAT(Prices(UIManager::CreateShopWindow),
                ElementsAre(PriceOf("boosters_pack_01"), PriceOf("boosters_pack_02"), PriceOf("gems_pack_01"),
                            PriceOf("gems_pack_03"), PriceOf("gems_pack_02")));
    Press(*All(*UIManager::CreateShopWindow.Current(), "Look Around").front());
    Play(1);
    // The first view holds five prices; behind the button there are twelve.
    EXPECT_EQ(Prices(UIManager::CreateShopWindow).size(), 12U);
    UIManager::CreateShopWindow.Call("OnHideClicked");
    Play(0.5);
    EXPECT_THAT(ends, ElementsAre("closed"));

    for (const auto& [spent, first] : {std::pair(20.0F, PriceOf("boosters_pack_02")),
                                       {500.0F, PriceOf("boosters_pack_04")},
                                       {5000.0F, PriceOf("boosters_pack_04")}}) {
        // The profile gets one dollar less than the number in the table: 19, 499 and 4999. The
        // first parcel shown moves from the second booster pack to the fourth and stays there for
        // the highest sum.
        game::ChangeProfile().general.totalSpendUSD = spent - 1;
        OpenShop();
        EXPECT_EQ(Prices(UIManager::CreateShopWindow).front(), first) << spent;
        UIManager::CreateShopWindow.Call("OnHideClicked");
        Play(0.5);
    }
}

TEST_F(ShopWindowsTest, TheShopClosesWhenSomethingIsBoughtAndStaysWhenThePlayerThinksBetterOfIt) {
    UserData::SetLevelIndex(29);
    OpenShop();
    // A cancelled and a failed payment come first. Neither may close the shop or leave a word in
    // the list, so the one "bought" at the end belongs to the third press.
    world.Tell("store", R"({"result": "cancelled"})");
    Pay(UIManager::CreateShopWindow);
    world.Tell("store", R"({"result": "failed"})");
    Pay(UIManager::CreateShopWindow);
    world.Tell("store", R"({"result": "bought"})");
    Pay(UIManager::CreateShopWindow);
    EXPECT_FALSE(UIManager::CreateShopWindow.Current());
    EXPECT_THAT(ends, ElementsAre("bought"));
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 300);
    EXPECT_TRUE(UIManager::CreateOfferPopup.Current()) << "lives that don't end";
}

TEST_F(ShopWindowsTest, OffersNoLivesToWhoHasWonTheLastLevelSinceThePurchase) {
    // This is the index of the last main level: with 100 levels it is 99. Winning it moves the
    // index to 100, where no level is left to need lives.
    UserData::SetLevelIndex(game::DataManager::Instance().GetLevelsCountByKind(game::M3LevelKind::Main) - 1);
    // A started level keeps the offer waiting in the queue. It has to be dropped when the queue is
    // checked later, not when it was put in.
    UserData::IsLevelStarted = true;
    OpenShop();
    Pay(UIManager::CreateShopWindow);
    WindowQueueManager& queue = WindowQueueManager::Instance();
    EXPECT_TRUE(queue.IsWaiting(WindowKind::OfferPopup));
    UserData::IncreaseLevelIndex();
    UserData::IsLevelStarted = false;
    queue.CheckQueue();
    EXPECT_FALSE(UIManager::CreateOfferPopup.Current());
    EXPECT_FALSE(queue.IsWaiting(WindowKind::OfferPopup));
}

TEST_F(ShopWindowsTest, WhoCancelsAPaymentGivesNothingUpUntilTheShopCloses) {
    // With neither crystals nor lives, pressing buy in the lives popup leads on to the shop.
    game::ChangeProfile().general.crystals = 0;
    game::ChangeProfile().general.lives.livesCount = 0;
    UIManager::CreateLivesPopup(
        {}, [this] { ends.push_back("lives"); }, [this] { ends.push_back("given up"); });
    UIManager::CreateLivesPopup.Call("OnBuyClicked");
    Play(1);
    world.Tell("store", R"({"result": "cancelled"})");
    Pay(UIManager::CreateShopWindow);
    EXPECT_THAT(ends, IsEmpty());
    world.Tell("store", R"({"result": "bought", "delay": 0.05})");
    // No time passes after this press, so the shop is told to hide while the answer is still 0.05
    // seconds away.
    Pay(UIManager::CreateShopWindow, 0, 0);
    UIManager::CreateShopWindow.Call("OnHideClicked");
    // The player could now afford the lives. That the crystals are still 500 at the end shows that
    // the late answer did not make the lives popup spend them.
    game::ChangeProfile().general.crystals = 500;
    Play(1);
    EXPECT_THAT(ends, ElementsAre("given up")) << "what comes while the shop closes changes nothing";
    EXPECT_EQ(UserData::CrystalsCount(), 500);
}

// After the first tap the price of a parcel stands where the button was that leads to all parcels.
TEST_F(ShopWindowsTest, TheSecondTapOfAHastyFingerBuysNothing) {
    int bought = 0;
    const auto onAsked =
        services::Asked().Subscribe([&](const services::Question& asked) { bought += asked.call == "buy"; });
    OpenShop();
    const Object& button = *All(*UIManager::CreateShopWindow.Current(), "Look Around").front();
    // The place is kept because the button gives way to a price after the press, and the later
    // taps have to hit the same spot.
    const platform::Vector2 finger = button.WorldPosition();
    Press(button);
    // The taps fall about 0.2, 0.4 and 0.6 seconds after the press, on the spot and to both sides
    // of it. A tap at about 0.75 seconds counts again, so the guard holds back haste without
    // blocking the price for good.
    for (const double beside : {0, 30, -50}) {
        Play(0.2);
        stage::Pointer::FeedClick(finger + platform::Vector2{beside, 0});
    }
    Play(0.15);
    EXPECT_EQ(bought, 0);
    stage::Pointer::FeedClick(finger);
    Play(0.1);
    EXPECT_EQ(bought, 1);
}

TEST_F(ShopWindowsTest, AStoreThatSaysNothingMayBeAskedAgainAfterAMinute) {
    purchases.Destroy();
    // The new purchases object starts while the price list is 1000 seconds away, so to the player
    // the store is silent. The delay is taken back below, but the list already asked for does not
    // come any sooner.
    world.Tell("store", R"({"listDelay": 1000})");
    Object::Make("Purchases of a new start").Add<game::VQPurchase>();
    OpenShop();
    world.Tell("store", R"({"listDelay": 0, "delay": 1000})");
    // Presses the first price and tells whether the attention popup came up. It closes the popup
    // again, so each call starts from the bare shop and takes about 1.5 seconds.
    const auto isRefused = [] {
        Pay(UIManager::CreateShopWindow);
        const bool isIt = UIManager::CreateAttentionPopup.Current();
        UIManager::CreateAttentionPopup.Call("Hide");
        Play(0.5);
        return isIt;
    };
    EXPECT_TRUE(isRefused());
    EXPECT_TRUE(isRefused());
    // After a minute the store may be asked anew. The press that does so is still refused, and
    // only the next one finds an answer and starts a payment.
    Play(60);
    EXPECT_TRUE(isRefused()) << "it is asked now";
    EXPECT_FALSE(isRefused());
    // Answers are quick from now on, but the payment already started still has its 1000 seconds to
    // run. It blocks another one until a further minute has passed.
    world.Tell("store", R"({"delay": 0})");
    Pay(UIManager::CreateShopWindow, 1);
    EXPECT_THAT(ends, IsEmpty()) << "the first payment may still end";
    Play(60);
    Pay(UIManager::CreateShopWindow, 1);
    EXPECT_THAT(ends, ElementsAre("bought"));
}

TEST_F(ShopWindowsTest, GivesTheRoomItsButtonsBackWhateverHasOpenedMeanwhile) {
    Object& buttons = Object::Make("Buttons");
    UIManager::Instance().SetRoomLayers({.windowsParent = {}, .uiRoomParent = buttons});
    for (const bool wereSeen : {true, false}) {  // behind a chat they are hidden already
        buttons.SetActive(wereSeen);
        OpenShop();
        EXPECT_FALSE(buttons.IsActive());
        // Another window opens above the shop. Closing the shop must still put the buttons back as
        // they were before, which means hidden if they were hidden.
        WindowQueueManager::Open(OfferPopupModel(OfferType::Starter));
        UIManager::CreateShopWindow.Call("OnHideClicked");
        Play(0.5);
        EXPECT_EQ(buttons.IsActive(), wereSeen);
    }
}

TEST_F(ShopWindowsTest, SaysWhenNothingCanBeSold) {
    OpenShop();
    world.Tell("network", R"({"online": false})");
    Pay(UIManager::CreateShopWindow);
    EXPECT_TRUE(UIManager::CreateNoInternetPopup.Current());
    EXPECT_THAT(ends, IsEmpty());
}

TEST_F(ShopWindowsTest, SellsAlsoToWhoHasStartedWithoutANetwork) {
    purchases.Destroy();
    world.Tell("network", R"({"online": false})");
    Object::Make("Purchases of a new start").Add<game::VQPurchase>();
    Play(0.1);
    world.Tell("network", R"({"online": true})");
    OpenShop();
    // Without the store's list the shop falls back on the catalogue's default price, which is
    // written as it stands and not rounded to two decimals.
    EXPECT_EQ(Prices(UIManager::CreateShopWindow).front(),
              fmt::format("${}", game::ShopCatalogue::GetProductByInappId("boosters_pack_01")->defaultPrice));
    Pay(UIManager::CreateShopWindow);
    EXPECT_TRUE(UIManager::CreateAttentionPopup.Current()) << "the store has not answered yet";
    UIManager::CreateAttentionPopup.Call("Hide");
    Play(0.5);
    Pay(UIManager::CreateShopWindow);
    EXPECT_THAT(ends, ElementsAre("bought"));
}

TEST_F(ShopWindowsTest, AnOfferThatWouldBeLostAsksOnceMoreBeforeItCloses) {
    // The number is how many presses of the close button an offer takes. Turns stands here twice
    // because it asks again at every opening, while PomexyChest asks at its first and closes at
    // once at its second.
    const std::pair<OfferType, int> presses[]{{OfferType::Starter, 1},    {OfferType::Turns, 2},
                                              {OfferType::Turns, 2},      {OfferType::InfinityLives, 2},
                                              {OfferType::HappyPack, 2},  {OfferType::PomexyChest, 2},
                                              {OfferType::PomexyChest, 1}};
    UserData::LooseCountInOneLevel = 10;
    for (const auto& [type, count] : presses) {
        ends.clear();
        Offer(type);
        // Presses all but the last time. With a count of 1 the loop does nothing, and the check
        // below only shows that opening the offer reports no end.
        for (int i = 1; i < count; ++i) UIManager::CreateOfferPopup.Call("OnCloseClicked");
        Play(0.5);
        EXPECT_THAT(ends, IsEmpty()) << platform::NameOf(type);
        UIManager::CreateOfferPopup.Call("OnCloseClicked");
        Play(0.5);
        EXPECT_THAT(ends, ElementsAre("closed")) << platform::NameOf(type);
        EXPECT_FALSE(UIManager::CreateOfferPopup.Current());
    }
    // The closed offers leave their mark in the profile: the time is within a second of now, and
    // the ten losses set above are back to zero.
    EXPECT_NEAR(UserData::TurnsOfferBuyOrCancelTime(), game::GameSettings::Timestamp(), 1);
    EXPECT_EQ(UserData::LooseCountInOneLevel(), 0);
}

TEST_F(ShopWindowsTest, AnOfferIsBoughtOnceAndComesAgainInItsTime) {
    Offer(OfferType::Match3Boosters);
    EXPECT_THAT(Prices(UIManager::CreateOfferPopup),
                ElementsAre(PriceOf("offer_booster_match3_00_sale_25"), PriceOf("offer_booster_match3_01_sale_30")));
    Pay(UIManager::CreateOfferPopup, 1);
    EXPECT_THAT(ends, ElementsAre("bought"));
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Vacuum), 2);
    // The offer may return 86400 seconds after the purchase, which is one day later.
    EXPECT_EQ(UserData::GetOfferModelByType(OfferType::Match3Boosters)->reloadTime,
              game::GameSettings::Timestamp() + 86400);

    UserData::CurrentOfferType = OfferType::Starter;
    // The product arrives without any press, as a payment that ends late would, and still has to
    // clear the current offer.
    world.Tell("store", R"({"deliver": "starter_offer", "order": "late"})");
    Play(0.1);
    EXPECT_EQ(UserData::CurrentOfferType(), OfferType::Unknown) << "also when its window has gone";
}

TEST_F(ShopWindowsTest, ThePresentsOfTheSuitcaseCostAVideo) {
    Offer(OfferType::PomexyChest);
    EXPECT_EQ(Prices(UIManager::CreateOfferPopup).front(),
              "<sprite=video> " + game::DataManager::GetUILocalization("claim"));
    // A video that was skipped must not count as payment: the offer stays open, reports nothing
    // and its button returns to the default colour.
    world.Tell("videos", R"({"result": "skipped"})");
    Pay(UIManager::CreateOfferPopup);
    world.Tell("videos", R"({"available": true})");  // the next video is there while the end of this one is awaited
    Play(4);
    EXPECT_THAT(ends, IsEmpty());
    EXPECT_EQ(All(*UIManager::CreateOfferPopup.Current(), "Buy").front()->Find<stage::SpriteView>()->GetColor(),
              platform::Color());
    world.Tell("videos", R"({"result": "watched"})");
    Pay(UIManager::CreateOfferPopup);
    Play(4);
    EXPECT_THAT(ends, ElementsAre("bought"));
    // Two videos have run, yet each present is there once, because only the watched one pays.
    for (const RewardType present :
         {RewardType::Prebooster_Lightning, RewardType::Prebooster_Bomb_Line, RewardType::Prebooster_DoubleKite})
        EXPECT_EQ(UserData::GetCachedReward(present), 1);
}

TEST_F(ShopWindowsTest, ALookIsPaidOnceAndCanBeWornAgainForNothing) {
    using Look = game::MainAuthorEmotionsVariants;
    // Opens the popup, presses the price at the given place and checks that the window has gone
    // and the look is worn. The place counts the looks from zero in the order of the popup.
    const auto wear = [](std::size_t place, Look look) {
        UIManager::CreateHairOfferPopup();
        Play(0.6);
        Pay(UIManager::CreateHairOfferPopup, place);
        EXPECT_FALSE(UIManager::CreateHairOfferPopup.Current());
        EXPECT_EQ(UserData::CharacterVariant(), look);
    };
    wear(1, Look::TypeB);
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 500);
    wear(0, Look::TypeA);
    UIManager::CreateHairOfferPopup();
    const std::string free = game::DataManager::GetUILocalization("free_lbl");
    // Both looks worn so far now cost nothing, while the third still shows the store's price.
    EXPECT_THAT(Prices(UIManager::CreateHairOfferPopup), ElementsAre(free, free, PriceOf("character_pack_03")));
}

TEST_F(ShopWindowsTest, TheHedgehogWearsHerLookInWindowsToo) {
    // Reads the name of the sprite. For this look the three windows share the beginning of the
    // name and differ only in the mood at its end.
    const auto picture = [](const AnyWindow& window) {
        return All(*window.Current(), "Who").front()->Find<stage::SpriteView>()->GetSprite()->name;
    };
    UserData::CharacterVariant = game::MainAuthorEmotionsVariants::TypeC;
    UIManager::CreateNotEnoughtMoneyPopup({});
    EXPECT_EQ(picture(UIManager::CreateNotEnoughtMoneyPopup), "bramble_firework_discontent");
    UIManager::CreateEnterNamePopup({});
    EXPECT_EQ(picture(UIManager::CreateEnterNamePopup), "bramble_firework_surprise");
    UIManager::CreateRestoreProgressWindow();
    EXPECT_EQ(picture(UIManager::CreateRestoreProgressWindow), "bramble_firework_joy");
}

}  // namespace
}  // namespace meta
