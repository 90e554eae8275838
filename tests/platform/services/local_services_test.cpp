/*
 * Plays the world outside the game on the local services and checks what the game hears of it. A
 * test sets the behaviour with outside.Tell, asks a service through its Here(), and lets game time
 * pass with Pass, since answers and events come only as frames run. Requests are then read
 * directly, while events go through subscriptions into a Diary, whose lines show both the order
 * and the moment of each. Settings told to a service stay until they are told otherwise.
 */
#include <fmt/core.h>

#include "services_test.h"

namespace services {
namespace {

using platform::Files;
using platform::Subscription;
using testing::ElementsAre;

// Notes when something is heard, in seconds of game time.
class Diary {
public:
    // Rounded to a tenth of a second, so that the length of a frame does not show in the expected
    // lines.
    void Note(const std::string& what) { lines.push_back(fmt::format("{:.1f} {}", platform::Clock::Now(), what)); }
    std::vector<std::string> lines;
};

Notification Reminder(int id, const std::string& title, int seconds) {
    Notification reminder;
    reminder.id = id;
    reminder.title = title;
    reminder.body = "Come";
    // The wall clock of the fixture starts at this instant at game time 0, so the seconds are also
    // seconds of game time.
    reminder.at = ServicesTest::start + std::chrono::seconds(seconds);
    reminder.payload = "room";
    return reminder;
}

TEST_F(ServicesTest, AnAccountIsCreatedOnceAndKeepsItsTexts) {
    // The id holds a path on purpose. Its first dot and its slash are escaped in the file name,
    // which keeps the file inside the accounts folder.
    const std::string id = "../abc_android_x";
    const Request<Login> first = Account::Here().LogIn(id, Account::Unknown::CreateAccount);
    EXPECT_FALSE(first.IsDone());
    Pass(0.1);
    EXPECT_TRUE(first.Answer().isNewlyCreated);
    EXPECT_TRUE(exists(folder / "data/accounts/%2E.%2Fabc_android_x.json"));

    Account::Here().Write({{"UserData", "{\"a\": 1}"}, {"Other", "x"}});
    // Names only one text: "Other" is replaced and "UserData" stays, as the Read below shows.
    Account::Here().Write({{"Other", "y"}});
    const Request<Login> second = Account::Here().LogIn(id, Account::Unknown::CreateAccount);
    const auto texts = Account::Here().Read(first.Answer().playerId);
    const auto others = Account::Here().Read("somebody else");
    const Request<Login> unknown = Account::Here().LogIn("unknown", Account::Unknown::Fail);
    Pass(0.1);
    EXPECT_FALSE(second.Answer().isNewlyCreated);
    EXPECT_EQ(second.Answer().playerId, first.Answer().playerId);
    EXPECT_EQ(texts.Answer(), (Account::Texts{{"UserData", "{\"a\": 1}"}, {"Other", "y"}}));
    EXPECT_FALSE(others.HasSucceeded());
    EXPECT_EQ(unknown.Failure(), "there is no such account");
}

TEST_F(ServicesTest, AServerAnswersLateOrNotAtAll) {
    outside.Tell("server", R"({"delay": 7})");
    const auto late = Account::Here().LogIn("a", Account::Unknown::CreateAccount);
    // Just short of the 7 seconds of delay; the next 0.2 go just beyond them.
    Pass(6.9);
    EXPECT_FALSE(late.IsDone());
    Pass(0.2);
    EXPECT_TRUE(late.HasSucceeded());

    outside.Tell("server", R"({"delay": 0, "fails": true})");
    const auto refused = Account::Here().LogIn("a", Account::Unknown::CreateAccount);
    Pass(0.1);
    // The service works again before the network goes, so the second failure can only come from
    // the network. The first request keeps its own reason, although it is read after both changes.
    outside.Tell("server", R"({"fails": false})");
    outside.Tell("network", R"({"online": false})");
    const auto offline = Account::Here().LogIn("a", Account::Unknown::CreateAccount);
    Pass(0.1);
    EXPECT_EQ(refused.Failure(), "the service does not answer");
    EXPECT_EQ(offline.Failure(), "there is no network");
    EXPECT_THROW(offline.Answer(), std::runtime_error);
}

TEST_F(ServicesTest, TheStoreSellsWhatItKnowsAndTellsHowItEnded) {
    // The store knows only what has a price here, so "gems" is found and "stones" comes back as
    // invalid. The price of 0.99 becomes 990000 millionths.
    Files::Write(folder / "content/settings/local_store.json", R"({"dollars": {"gems": 0.99}})");
    Diary diary;
    std::vector<std::string> orders;
    // Nobody listens yet. The purchase is not lost: it is noted at 0.2, when RestorePurchases is
    // called.
    outside.store.Deliver("gems", "early");  // bought in an earlier run
    Pass(0.1);
    const Subscription onPurchase = Store::Here().Purchased.Subscribe([&](const Purchase& purchase) {
        diary.Note(std::to_string(static_cast<int>(purchase.result)));
        orders.push_back(purchase.orderId);
    });
    const auto found =
        Store::Here().FindProducts({.consumables = {"gems", "stones"}, .nonConsumables = {}, .subscriptions = {}});
    Pass(0.1);
    ASSERT_EQ(found.Answer().products.size(), 1U);
    EXPECT_EQ(found.Answer().products[0].price, "$0.99");
    EXPECT_EQ(found.Answer().products[0].priceMicros, 990000);
    EXPECT_THAT(found.Answer().invalidIds, ElementsAre("stones"));

    Store::Here().RestorePurchases();
    Pass(0.3);
    for (const char* result : {"bought", "bought", "cancelled", "pending", "failed"}) {
        // Doubled braces are how fmt writes a single one. Each purchase starts at a half second
        // and ends 0.5 later: the first is asked for at 0.5 and heard at 1.0, the next at 1.5 and
        // 2.0.
        outside.Tell("store", fmt::format(R"({{"result": "{}", "delay": 0.5}})", result));
        Store::Here().Buy("gems", "");
        Pass(1);
    }
    outside.Tell("store", R"({"deliver": "gems", "order": "A1"})");
    Pass(0.5);
    // The second number is the result as an integer: 0 bought, 1 failed, 2 cancelled, 3 pending.
    // The last line is the delivery told at 5.5, which no Buy had asked for.
    EXPECT_THAT(diary.lines, ElementsAre("0.2 0", "1.0 0", "2.0 0", "3.0 2", "4.0 3", "5.0 1", "5.5 0"));
    EXPECT_EQ(orders.front(), "early");
    // Two purchases of the same product are still two orders.
    EXPECT_NE(orders[1], orders[2]);
    EXPECT_EQ(orders.back(), "A1");

    outside.Tell("store", R"({"listFails": true, "listDelay": 0.1})");
    const auto refused = Store::Here().FindProducts({});
    Pass(0.05);
    EXPECT_FALSE(refused.IsDone());
    Pass(0.1);
    EXPECT_FALSE(refused.Failure().empty());
}

TEST_F(ServicesTest, AVideoIsRewardedBeforeOrAfterItsEndOrNotAtAll) {
    Diary diary;
    Videos& videos = Videos::Here();
    const Subscription heard[] = {
        videos.AvailabilityChanged.Subscribe([&](bool is) { diary.Note(is ? "available" : "gone"); }),
        videos.Closed.Subscribe([&] { diary.Note("closed"); }),
        videos.Rewarded.Subscribe([&](const std::string& placement) { diary.Note("rewarded " + placement); }),
        videos.ShowFailed.Subscribe([&](const std::string&) { diary.Note("failed"); }),
    };
    videos.Start("key");
    Pass(1);
    // The shows begin at 1, 5, 9, 13 and 17 seconds, and a video runs for one second. With "late"
    // the reward follows two seconds after the end, at 8.0 instead of 6.0. A skipped video closes
    // without a reward; a failed or unavailable one fails at once and never closes.
    for (const char* next : {R"({"result": "watched"})", R"({"late": 2})", R"({"result": "skipped"})",
                             R"({"result": "failed"})", R"({"result": "watched", "available": false})"}) {
        outside.Tell("videos", next);
        videos.Show("win");
        Pass(4);
    }
    EXPECT_THAT(diary.lines, ElementsAre("0.0 available", "2.0 rewarded win", "2.0 closed", "6.0 closed",
                                         "8.0 rewarded win", "10.0 closed", "13.0 failed", "17.0 gone", "17.0 failed"));
}

TEST_F(ServicesTest, NotificationsArriveAtTheirTimeUnlessTheyAreCleared) {
    Diary diary;
    Notifications& notifications = Notifications::Here();
    const Subscription heard[] = {
        notifications.Received.Subscribe([&](const Notification& one) { diary.Note(one.title); }),
        notifications.Clicked.Subscribe([&](const Notification& one) { diary.Note("click " + one.payload); }),
    };
    notifications.Schedule(Reminder(0, "forgotten", 1));
    notifications.Clear();
    // Scheduled before the earlier one, to show that they arrive by time and not by the order of
    // the calls.
    notifications.Schedule(Reminder(1, "lives", 3));
    notifications.Schedule(Reminder(2, "day", 2));
    Pass(4);
    outside.notifications.Click(1);
    // A notification can be clicked once; this second click leaves no line in the diary.
    outside.notifications.Click(1);
    Pass(0.5);
    EXPECT_THAT(diary.lines, ElementsAre("2.0 day", "3.0 lives", "4.0 click room"));
}

TEST_F(ServicesTest, TheDeviceTellsItsIdWithoutANetworkAndMayKeepSilent) {
    outside.Tell("network", R"({"online": false})");
    const auto told = Publisher::Here().DeviceId();
    // Told after the first question, which still gets the id from before. With a null id the
    // second question stays open, even after 100 seconds.
    outside.Tell("device", R"({"id": null, "country": "DE", "system": 27})");
    const auto silent = Publisher::Here().DeviceId();
    Pass(100);
    EXPECT_EQ(told.Answer(), "desktop");
    EXPECT_FALSE(silent.IsDone());
    EXPECT_EQ(Publisher::Here().DeviceCountry(), "DE");
    // The exchange reads the 27 and puts 34 back in one step. The device is shared by all tests,
    // and the fixture resets only its isOnline.
    EXPECT_EQ(std::exchange(platform::Device::Here().androidVersion, 34), 27);
}

TEST_F(ServicesTest, WhatTheGameAsksCanBeHeard) {
    std::vector<std::string> heard;
    const Subscription onAsked = Asked().Subscribe([&](const Question& question) {
        heard.push_back(question.service + " " + question.call + " " + question.data);
    });
    Analytics::Here().Record({"m3LevelWin", {{"coins", 5}, {"bundle", std::monostate()}, {"registerDate", start}}});
    CrashReports::Here().Report("Log: \"no oil\"");
    Notifications::Here().Schedule(Reminder(3, "Up!", 0));
    Updates::Here().Look();
    // The same kind of instant is written in two ways: as text in UTC for analytics, and as
    // seconds since 1970 for notifications. 1615118400 is noon of 7 March 2021. An empty value
    // becomes null instead of being left out.
    EXPECT_THAT(heard,
                ElementsAre(R"(analytics m3LevelWin {"coins":5,"bundle":null,"registerDate":"2021-03-07T12:00:00Z"})",
                            R"(crashes report "Log: \"no oil\"")",
                            R"(notifications schedule {"id":3,"title":"Up!","body":"Come","at":1615118400})",
                            "updates look {}"));
}

TEST_F(ServicesTest, AnUnknownSettingIsRefused) {
    // In turn a field, a value and a service that do not exist.
    EXPECT_THROW(outside.Tell("store", R"({"available": true})"), std::exception);
    EXPECT_THROW(outside.Tell("store", R"({"result": "stolen"})"), std::exception);
    EXPECT_THROW(outside.Tell("weather", R"({"online": true})"), std::exception);
}

}  // namespace
}  // namespace services
