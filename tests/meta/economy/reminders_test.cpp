/*
 * Checks which reminders the phone is asked to show, when they come and where a click on them
 * leads. PutAway sends the app to the background and back, listens to the questions asked of the
 * platform's services meanwhile and turns them into seconds from now by title. The clock and its
 * zone are set by the fixture, so the expected times can be written as plain sums. The last tests
 * schedule through Notifications directly, without the manager.
 */
#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "game/profile/profile.h"
#include "game/profile/room_progress.h"
#include "game/profile/user_data.h"
#include "game/registry/data_manager.h"
#include "meta/economy/reminders/notification_manager.h"
#include "meta/economy/reminders/notifications.h"
#include "meta_test.h"
#include "platform/frame_loop.h"
#include "platform/services/local/stand_in.h"
#include "platform/services/notifications.h"
#include "platform/stage/screen.h"
#include "platform/wall_clock.h"

namespace meta {
namespace {

using namespace std::chrono_literals;
using platform::WallClock;
using testing::ElementsAre;
using testing::IsEmpty;

class RemindersTest : public MetaTest {
protected:
    RemindersTest() {
        WallClock::SetSource([this] { return now; });
        WallClock::SetZone([](auto) { return 3h; });
        game::DataManager::Instance().localizationLanguage = "en";
        auto& player = game::ChangeProfile();
        player.progress.IsFirstLaunch = false;
        player.progress.levelIndex = 18;
        NotificationManager::Init();
    }
    // The source reads this fixture's now and must not outlive it.
    ~RemindersTest() override {
        WallClock::SetSource({});
        WallClock::SetZone({});
    }

    using Planned = std::map<std::string, std::vector<std::int64_t>>;

    static std::string Title(const char* key) { return game::DataManager::GetUILocalization(key); }
    // Three titles, which may read alike.
    static std::vector<std::int64_t> OfTheSeason(const Planned& planned) {
        std::vector<std::int64_t> times;
        // A set, because two equal titles would otherwise copy the same times twice.
        for (const std::string& title :
             std::set{Title("alarm_hell_title"), Title("alarm_hell_week_title"), Title("alarm_hell_end_title")})
            if (planned.contains(title)) std::ranges::copy(planned.at(title), std::back_inserter(times));
        std::ranges::sort(times);
        return times;
    }
    // What the phone will show, by title, in seconds from now.
    Planned PutAway() {
        // Listens just as long as this call lasts. A clear drops what was planned before it, so
        // the result is what would be left on the phone. The ids aren't dropped: they pile up over
        // all calls of a test.
        Planned planned;
        const auto onAsked = services::Asked().Subscribe([&](const services::Question& question) {
            if (question.call == "clear") planned.clear();
            if (question.call != "schedule") return;
            const auto reminder = nlohmann::json::parse(question.data);
            ids.push_back(reminder["id"]);
            planned[reminder["title"]].push_back(
                reminder["at"].get<std::int64_t>() -
                std::chrono::floor<std::chrono::seconds>(now.time_since_epoch()).count());
        });
        stage::Screen::PutAway(true);
        // Brings the app back, so that the next call puts it away anew.
        stage::Screen::PutAway(false);
        return planned;
    }

    NotificationManager reminders;
    WallClock::Instant now = std::chrono::sys_days(std::chrono::year(2021) / 3 / 7) + 8h;  // 11 in the morning here
    std::vector<int> ids;
};

TEST_F(RemindersTest, TellWhatIsTrueWhenItComes) {
    auto& player = game::ChangeProfile();
    player.progress.IsFirstLaunch = true;
    // No life is left and the last step was 300 seconds ago. Five lives at 1200 seconds each, less
    // those 300, are full after 5700 seconds.
    player.general.lives = {
        .livesCount = 0, .lastIncDate = std::chrono::floor<std::chrono::seconds>(now.time_since_epoch()).count() - 300};
    auto planned = PutAway();
    EXPECT_THAT(planned[Title("alarm_title_lives_restored")], ElementsAre(5 * 1200 - 300));
    EXPECT_THAT(planned[Title("alarm_title_newcomer")], ElementsAre(3600));
    EXPECT_THAT(planned[Title("alarm_title")], ElementsAre(3 * 86400, 7 * 86400, 30 * 86400));
    EXPECT_THAT(planned[Title("alarm_title_23h_room1")], ElementsAre(23 * 3600));
    EXPECT_THAT(planned[Title("alarm_title_daily_10AM")], IsEmpty()) << "too early for the calendar";

    player.general.lives.livesCount = 5;
    player.rooms.currentRoomIndex = 1;
    player.progress.levelIndex = 25;
    // The last sale was shown 72 hours less one minute ago, so the next streak begins in 60
    // seconds.
    player.winStreak.winStreakSaleShowTime =
        std::chrono::floor<std::chrono::seconds>(now.time_since_epoch()).count() - 259200 + 60;
    planned = PutAway();
    // Counted instead of read with [], which would add an empty entry for a title that isn't
    // there.
    EXPECT_EQ(planned.count(Title("alarm_title_lives_restored")) + planned.count(Title("alarm_title_newcomer")), 0U);
    EXPECT_THAT(planned[Title("alarm_title_23h_room2")], ElementsAre(23 * 3600));
    EXPECT_THAT(planned[Title("alarm_title_winstreak_started")], ElementsAre(60));
    EXPECT_EQ(planned[Title("alarm_title_daily_10AM")].size(), 42U);
    // It is 11:00 for the player and the reminder comes at 10:01, so the next one is tomorrow's,
    // in 23 hours and a minute. Two hours earlier, at 9:00, today's is still ahead by an hour and
    // a minute.
    EXPECT_EQ(planned[Title("alarm_title_daily_10AM")].front(), 23 * 3600 + 60) << "today's has passed";
    now -= 2h;
    // One index below and one above the rooms with a title of their own; both fall back to the
    // title of the first room.
    for (const int index : {-2, 20}) {
        player.rooms.currentRoomIndex = index;
        planned = PutAway();
        EXPECT_EQ(planned[Title("alarm_title_daily_10AM")].front(), 3600 + 60);
        EXPECT_EQ(planned.count(Title("alarm_title_23h_room1")), 1U) << "this room has none of its own: " << index;
    }
    // The ids go on counting across all calls of PutAway, so no reminder reuses the id of an
    // earlier one.
    for (std::size_t i = 1; i < ids.size(); ++i) EXPECT_EQ(ids[i], ids[i - 1] + 1);
}

TEST_F(RemindersTest, OfTheSeasonComeAloneAndAsLongAsItIsThere) {
    constexpr std::int64_t Hour = 3600, Day = 24 * Hour;
    auto& rooms = game::ChangeProfile().rooms;
    rooms.currentRoomIndex = 1;
    const auto inTheKitchen = PutAway();
    EXPECT_THAT(OfTheSeason(inTheKitchen), ElementsAre(12 * Hour, 7 * Day + 12 * Hour)) << "there it stays";
    // The times of all titles together, sorted so that two equal ones become neighbours and
    // adjacent_find can see them.
    std::vector<std::int64_t> times;
    for (const auto& [title, each] : inTheKitchen) times.insert(times.end(), each.begin(), each.end());
    std::ranges::sort(times);
    EXPECT_EQ(std::ranges::adjacent_find(times), times.end()) << "two at once";

    rooms.currentRoomIndex = 0;
    // Every one of these six places in room 0 gets an object before the season is looked at again.
    for (const auto slot : {1, 2, 3, 4, 5, 6})
        game::UserData::SetRoomSelectedObject(0, static_cast<game::RoomObjectType>(slot), 0);
    // Midnight in UTC is 3:00 for the player. The reminders after 12 and 44 hours come at 15:00
    // today and at 23:00 tomorrow.
    now = std::chrono::sys_days(std::chrono::year(2021) / 11 / 5);
    EXPECT_THAT(OfTheSeason(PutAway()), ElementsAre(12 * Hour, 44 * Hour)) << "it is gone in two days";
}

TEST_F(RemindersTest, AreLeftAloneWhileAVideoIsShown) {
    game::UserData::NeedToRegisterNotifications = false;
    EXPECT_THAT(PutAway(), IsEmpty());
    // Put back here, since the destructor of the fixture doesn't do it.
    game::UserData::NeedToRegisterNotifications = true;
}

TEST_F(RemindersTest, LeadWhereTheySayWhenTheyAreClicked) {
    auto& phone = services::Notifications::Here();
    std::vector<std::string> places;
    // Whatever the phone shows is clicked at once. Clicks on local and remote reminders are heard
    // apart, and the remote ones are marked, so a mix-up would show in places.
    const platform::Subscription heard[] = {
        phone.Received.Subscribe([&](const services::Notification& shown) { phone.Clicked.Raise(shown); }),
        Notifications::LocalNotificationClick.Subscribe([&](const std::string& place) { places.push_back(place); }),
        Notifications::RemoteNotificationClick.Subscribe(
            [&](const std::string& place) { places.push_back("from outside: " + place); })};
    Notifications::ScheduleLocal(now, {.title = "Up!", .body = "Come", .targetPlace = "kitchen"});
    // Without a target the click is still reported, with an empty place.
    Notifications::ScheduleLocal(now, {.title = "Up!", .body = "Come"});
    // Both reminders are due now, and this frame delivers them before the clicks from outside are
    // raised by hand.
    platform::FrameLoop::RunFrame(0);
    services::Notification fromOutside;
    fromOutside.isRemote = true;
    // Text from outside can have any shape. Broken JSON, a number for the place and an array for
    // the payload must all end as an empty place, without an exception.
    for (const char* payload : {R"({"payload": {"notificationTargetPlace": "shop"}})", "no JSON",
                                R"({"payload": {"notificationTargetPlace": 7}})", R"({"payload": []})"}) {
        fromOutside.payload = payload;
        phone.Clicked.Raise(fromOutside);
    }
    EXPECT_THAT(places,
                ElementsAre("kitchen", "", "from outside: shop", "from outside: ", "from outside: ", "from outside: "));
}

TEST_F(RemindersTest, ComeAtTheNearestTimeThatIsAskedFor) {
    std::vector<std::int64_t> hours;
    const auto onAsked = services::Asked().Subscribe([&](const services::Question& question) {
        const auto at = std::chrono::seconds(nlohmann::json::parse(question.data)["at"].get<std::int64_t>());
        hours.push_back(std::chrono::floor<std::chrono::hours>(at - now.time_since_epoch()).count());
    });
    // It is 11:00 on 7 March for the player. 12:00 is 1 hour away, but 11:00 counts as passed and
    // means tomorrow, 24 hours. Day 6 is over and means 6 April, 30 days ahead; day 31 is 24 days
    // ahead. Day 32 exists in no month and schedules nothing, so six requests give five times.
    for (const Notifications::NearestTime& time : {Notifications::NearestTime{.hour = 12},
                                                   {.hour = 11},
                                                   {.day = 7, .hour = 12},
                                                   {.day = 6, .hour = 11},
                                                   {.day = 31, .hour = 11},
                                                   {.day = 32}})
        Notifications::ScheduleLocal(time, {.title = "Up!", .body = "Come"});
    EXPECT_THAT(hours, ElementsAre(1, 24, 1, 30 * 24, 24 * 24));
}

}  // namespace
}  // namespace meta
