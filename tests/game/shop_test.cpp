/*
 * Checks that what a player pays for is given in full and exactly once, whatever the store answers
 * and whenever the game dies. A purchase goes from BuyProductID to the store, comes back as a
 * delivered order in a later frame, and puts its rewards into a cache in the profile, from which
 * they are credited separately. The profile also records the order's id, which is how a repeated
 * delivery is recognised. The last test kills real processes in the middle of this path.
 */
#include <fmt/core.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>
#include <set>

#include "game/game_test.h"
#include "game/profile/boosters.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/identity.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/pre_boosters.h"
#include "game/profile/room_progress.h"
#include "game/profile/wallet.h"
#include "game/profile/win_streak.h"
#include "game/records/profile_document.h"
#include "game/shop/offer_catalogue.h"
#include "game/shop/shop_catalogue.h"
#include "game/shop/vq_purchase.h"
#include "platform/files.h"
#include "platform/frame_loop.h"
#include "platform/object.h"
#include "platform/services/local/local_services.h"

namespace game {
namespace {

using platform::FrameLoop;
using testing::ElementsAre;
using testing::IsEmpty;

// The store outside, and the part of the game that buys there.
struct OpenShop {
    // Declared first, so the outside services exist before the part that buys there, and go after
    // the subscription has ended.
    services::LocalServices outside;
    VQPurchase& purchases = platform::Object::Make("Shop").Add<VQPurchase>();
    platform::Subscription onGranted;

    OpenShop() { FrameLoop::RunFor(0.1); }

    // Moves rewards from the cache to the player as soon as a purchase is granted. Tests that
    // don't call this can still read them with GetCachedReward.
    void CreditAtOnce() {
        onGranted = VQPurchase::Granted.Subscribe(
            [](const ShopItemModel&) { UserData::CreditCachedRewards(TAnalyticsResourceFlowPlace::Shop, {}); });
    }
    void Restore() {
        outside.store.RestorePurchases();
        FrameLoop::RunFor(0.1);
    }
    // Brings an order without any call to Buy, as when it was paid for earlier. The order id
    // decides whether it counts as new.
    void Deliver(const std::string& product, const std::string& order) {
        outside.store.Deliver(product, order);
        FrameLoop::RunFor(0.1);
    }
};

class Shop : public GameTest {
protected:
    Shop() {
        // Written before the game starts. gems_pack_02 is left out on purpose, for the tests that
        // need a product the store doesn't list.
        platform::Files::Write(content / "settings/local_store.json",
                               R"({"dollars": {"gems_pack_01": 2.49, "boosters_pack_03": 15.99, "clever_offer": 1}})");
        StartGame();
    }
    ~Shop() override {
        // Members are destroyed only after this body, so without this line the handler would still
        // be subscribed while the frame loop is reset.
        if (shop) shop->onGranted = {};
        FrameLoop::Reset();
    }

    // Each test opens the shop itself, because the one with killed processes must not have it open
    // while they run.
    void Open() { shop.emplace(); }
    void Buy(const std::string& product) {
        // The product is copied into the callback, since the callback may run in a later frame.
        // Thus ends lists the purchases whose callback was called, not all that were asked for.
        shop->purchases.BuyProductID(product, [this, product] { ends.push_back(product); });
    }
    static std::vector<std::string> Orders() { return UserData::RewardedOrderIds(); }

    std::optional<OpenShop> shop;
    std::vector<std::string> ends;
};

TEST_F(Shop, KnowsEveryProductOfTheStore) {
    std::set<std::string> ids;
    int count = 0;
    for (const ShopItemModel& item : ShopCatalogue::AllShopItems()) ids.insert(item.inappId), ++count;
    for (const ShopItemModel* item : OfferCatalogue::GetAllItems())
        if (!item->inappId.empty()) ids.insert(item->inappId), ++count;
    EXPECT_EQ(ids.size(), 35U);
    // One more than the distinct ids, so exactly one product is sold in two places.
    EXPECT_EQ(count, 36);
    EXPECT_EQ(OfferCatalogue::Offers().size(), 16U);

    // The offer depends on the product bought last. After nothing at all, and after clever_offer,
    // it is infinity_lives_04.
    const std::pair<const char*, const char*> lives[]{{"", "infinity_lives_04"},
                                                      {"gems_pack_01", "infinity_lives_01"},
                                                      {"boosters_pack_03", "infinity_lives_03"},
                                                      {"clever_offer", "infinity_lives_04"}};
    for (const auto& [last, offer] : lives) {
        UserData::CacheBuyedInapp(last);
        EXPECT_EQ(OfferCatalogue::GetInfinityLivesOffer().product.inappId, offer) << "after " << last;
    }
    EXPECT_EQ(OfferCatalogue::GetAllInapps(OfferCatalogue::GetOfferByType(OfferType::Hairs)).size(), 2U);
}

TEST_F(Shop, TellsThePriceOfTheStoreOrElseItsOwn) {
    Open();
    // The store's price of 2.49 wins over the 1.99 passed in. The next product isn't listed there,
    // so its own price is shown.
    EXPECT_EQ(shop->purchases.GetPrice("gems_pack_01", 1.99F), "$2.49");
    EXPECT_EQ(shop->purchases.GetPrice("gems_pack_02", 6.99F), "$6.99");
    EXPECT_EQ(shop->purchases.GetPrice("", 0), "$0");
}

TEST_F(Shop, GivesAllThatAProductHolds) {
    Open();
    shop->CreditAtOnce();
    Buy("boosters_pack_03");
    FrameLoop::RunFor(0.1);
    EXPECT_THAT(ends, ElementsAre("boosters_pack_03"));
    EXPECT_EQ(UserData::CrystalsCount(), 750 + 2400);
    EXPECT_EQ(UserData::GetPreBoosterCountByType(PreBoosterType::Lightning), 3);
    EXPECT_EQ(UserData::GetBoosterCountByKind(M3BoosterKind::Shovel), 3);
    EXPECT_EQ(UserData::GetBoosterCountByKind(M3BoosterKind::Tornado), 3);
    // The spending is counted with the game's own price of 14.99, although the store lists 15.99.
    EXPECT_FLOAT_EQ(UserData::TotalSpendUSD(), 14.99F);
    EXPECT_EQ(UserData::GetLastInappId(), "boosters_pack_03");
    EXPECT_EQ(UserData::LastPayDate(), GameSettings::Timestamp());

    const auto today = GameSettings::Timestamp();
    // Each product is delivered twice under different order ids, so both deliveries count. Time
    // has to be added to the running end: two of 5400 seconds give 10800, where starting anew
    // would leave only 5400.
    for (const std::string product : {"character_pack_02", "clever_offer", "winstreak_new_sale", "offer_turns",
                                      "infinity_lives_04", "infinity_lives_01"})
        for (const char* time : {"first", "second"}) shop->Deliver(product, product + time);
    EXPECT_EQ(UserData::CharacterVariant(), MainAuthorEmotionsVariants::TypeB);
    EXPECT_TRUE(UserData::GetOfferModelByType(OfferType::Hairs)->isBought);
    EXPECT_EQ(UserData::GetRoomByIndex(0).doubleObjectsEndTimestamp, today + 2 * 5400)
        << "each hour that is paid counts";
    EXPECT_EQ(UserData::WinStreakEndTime(), today + 2 * 7200);
    EXPECT_EQ(UserData::WinStreakSaleEndTime(), UserData::WinStreakEndTime()) << "and so do wins in it";
    EXPECT_EQ(UserData::WinStreakLevel(), 3);
    EXPECT_EQ(UserData::TurnsOfferEndTime(), today + 2 * 1800);
    // Both lives products extend the same date: a day and an hour, twice each, make 180000
    // seconds.
    EXPECT_EQ(UserData::GetInfinityLivesDate(), today + 2 * (86400 + 3600));
}

TEST_F(Shop, TellsOnlyWhoHasBoughtIt) {
    Open();
    std::vector<std::string> reports;
    const auto onAsked = services::Asked().Subscribe([&](const services::Question& question) {
        if (question.call == "report") reports.push_back(question.data);
    });
    // A pending purchase has its callback kept until the order arrives, while a refused one loses
    // it. So this delivery of clever_offer is granted but calls nobody back.
    shop->outside.Tell("store", R"({"result": "pending"})");
    Buy("gems_pack_01");
    Buy("clever_offer");  // refused, because the other one runs
    FrameLoop::RunFor(0.1);
    Buy("nothing");  // refused, too
    shop->Deliver("clever_offer", "from yesterday");
    EXPECT_THAT(ends, IsEmpty());
    EXPECT_THAT(reports, ElementsAre(testing::HasSubstr("Purchase pending. Product id: gems_pack_01")));
    // The first delivery calls the waiting callback and uses it up; the second is granted in
    // silence. That is why ends holds one entry and the orders hold both.
    shop->Deliver("gems_pack_01", "paid later");
    shop->Deliver("gems_pack_01", "another one");

    // Neither answer may call the callback or record an order, so both lists below stay as they
    // were.
    for (const char* result : {"cancelled", "failed"}) {
        shop->outside.Tell("store", fmt::format(R"({{"result": "{}"}})", result));
        Buy("clever_offer");
        FrameLoop::RunFor(0.1);
    }
    EXPECT_THAT(ends, ElementsAre("gems_pack_01"));
    EXPECT_THAT(Orders(), ElementsAre("from yesterday", "paid later", "another one"));
}

TEST_F(Shop, PlaysEachEndOfAPurchaseWithoutTheStore) {
    Open();
    std::vector<std::string> asked;
    const auto onAsked = services::Asked().Subscribe([&](const services::Question& question) {
        if (question.service == "store") asked.push_back(question.call);
    });
    // From here on purchases are played by the function in DummyInApp, and the list asked must
    // stay empty to the end.
    GameSettings::SharedManager().launch.useDummyInApp = true;
    for (const auto simulation : {&VQPurchase::SimulateDummyFail, &VQPurchase::SimulateDummyCancel}) {
        VQPurchase::DummyInApp = simulation;
        Buy("gems_pack_01");
        FrameLoop::RunFor(0.1);
        EXPECT_THAT(ends, IsEmpty());
        EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 0);
        EXPECT_THAT(Orders(), IsEmpty());
    }
    VQPurchase::DummyInApp = &VQPurchase::SimulateDummySuccess;
    // Success comes within the call itself, so no frame has to run before the checks. The rewards
    // are 200 and 1100 crystals.
    Buy("gems_pack_01");
    Buy("gems_pack_02");  // which this store doesn't list
    EXPECT_THAT(ends, ElementsAre("gems_pack_01", "gems_pack_02"));
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 200 + 1100);
    // A simulated purchase gets a made-up order id: "sim-" and a random part in the shape of a
    // UUID.
    EXPECT_THAT(Orders(), testing::Each(testing::MatchesRegex("sim-[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}")));
    EXPECT_FALSE(Profile().paidOrders) << "the player's other devices would give it, too";
    EXPECT_THAT(asked, IsEmpty());
}

TEST_F(Shop, AnOrderIsGrantedOnceHoweverOftenItComes) {
    Open();
    int confirmed = 0;
    const auto onAsked =
        services::Asked().Subscribe([&](const services::Question& asked) { confirmed += asked.call == "confirm"; });
    shop->Deliver("gems_pack_01", "A");
    EXPECT_EQ(confirmed, 1) << "stores give money back that nobody confirms";
    // The same id comes once more as a delivery and once through a restore. The reward stays at
    // 200 only because the order is already recorded.
    shop->Deliver("gems_pack_01", "A");
    shop->Restore();
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 200);
    EXPECT_THAT(Orders(), ElementsAre("A"));
}

TEST_F(Shop, WhatNobodyKnowsWaitsForAVersionThatDoes) {
    Open();
    int times = 0;
    const auto onDelivered = shop->outside.store.Purchased.Subscribe([&times](const services::Purchase&) { ++times; });
    // An unknown product is neither recorded nor confirmed, so the store brings it again at the
    // restore, which makes two deliveries.
    shop->Deliver("pack of the future", "B");
    shop->Restore();
    EXPECT_EQ(times, 2);
    EXPECT_THAT(Orders(), IsEmpty());
    EXPECT_THAT(errors, IsEmpty()) << "the player can't help it";
}

// The store forgets an order only when the profile can no longer lose it.
TEST_F(Shop, WhatIsNotSafeComesAgain) {
    Open();
    // While this is set the profile is about to be replaced, so an order granted now can be lost.
    // It must stay unconfirmed: the empty copy wipes it, and the restore brings it back for 200.
    UserData::NeedToLoadOldUserData = true;
    shop->Deliver("gems_pack_01", "C");
    UserData::SetCustomUserData({});  // the copy from the cloud
    UserData::NeedToLoadOldUserData = false;
    shop->Restore();
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 200);

    UserData::SetUserDataSaveState(false);
    // With saving off, D is granted in memory only, and the document still knows just C. Loading
    // that document drops D, and the restore adds it again: 200 + 200 = 400.
    shop->Deliver("gems_pack_01", "D");
    const UserProgressModel saved = ReadProfile(StoredDocument());
    EXPECT_THAT(saved.bonuses.rewardedOrderIds, ElementsAre("C"));
    UserData::SetCustomUserData(saved);  // as after a kill
    UserData::SetUserDataSaveState(true);
    shop->Restore();
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 400);
    // By now D is saved as well, so another restore adds nothing.
    shop->Restore();
    EXPECT_EQ(UserData::GetCachedReward(RewardType::Crystal), 400);
}

// Buys for ever, and tells of each purchase that the store brings, until it is killed.
[[noreturn]] void BuyForEver(ProfileHost& host, int paid) {
    // Each life opens the profile from disk like a real start, and the store must exist before
    // Config and the shop use it.
    ProfileStore store(host);
    UserData::Config();
    OpenShop shop;
    shop.CreditAtOnce();
    // Sends one byte for each purchase, so that the parent knows when to kill. It is subscribed
    // before the restore below, so orders left over from an earlier life are counted, too.
    const auto onPaid = services::Store::Here().Purchased.Subscribe([&](const services::Purchase&) {
        if (write(paid, "x", 1) != 1) _exit(1);
    });
    shop.outside.store.RestorePurchases();
    while (true) {
        // Called in every frame; while one purchase is still running, further calls are refused.
        shop.purchases.BuyProductID("gems_pack_01");
        FrameLoop::RunFrame(0.02);
    }
}

TEST_F(Shop, KilledAtAnyMomentNothingIsLostOrGivenTwice) {
    // The parent closes its own store first, so that only the child works on the profile while it
    // lives.
    store.reset();
    std::mt19937 chance(2026);
    for (int life = 0; life < 50; ++life) {
        int paid[2];
        ASSERT_EQ(pipe(paid), 0);
        Pass(std::chrono::seconds(1));
        const pid_t player = fork();
        // The child never returns from here, so it can't go on with the parent's loop.
        if (player == 0) BuyForEver(host, paid[1]);
        // With the parent's copy of the writing end closed, a child that dies early makes read
        // return 0, and the test fails instead of waiting for ever.
        close(paid[1]);
        char one;
        // Waits for one to three purchases, so no life ends before the store has brought
        // something.
        for (auto left = 1 + chance() % 3; left > 0; --left) ASSERT_EQ(read(paid[0], &one, 1), 1);
        // Up to 3999 microseconds more, so the kill can fall between any two steps of granting,
        // saving and confirming. SIGKILL runs no destructors, so there is no last save either.
        usleep(chance() % 4000);
        kill(player, SIGKILL);
        close(paid[0]);
        // The child must be gone before the next one opens the same files.
        waitpid(player, nullptr, 0);
    }
    StartGame();
    Open();
    shop->CreditAtOnce();
    // Fetches the orders that the last life left unconfirmed.
    shop->Restore();
    UserData::CreditCachedRewards(TAnalyticsResourceFlowPlace::Shop, {});  // what a killed game had no time for
    const std::vector<std::string> orders = Orders();
    EXPECT_GE(orders.size(), 50U);
    EXPECT_EQ(std::set(orders.begin(), orders.end()).size(), orders.size());
    // Each order is worth 200 crystals, so 60 orders must give 750 + 12000 = 12750. Less would
    // mean a lost purchase, more one given twice.
    EXPECT_EQ(UserData::CrystalsCount(), 750 + 200 * static_cast<int>(orders.size()));
}

}  // namespace
}  // namespace game
