/*
 * Checks that what is sold by the hour keeps its remaining time when the player's clock is wrong
 * at some of the starts. Each case is a row of starts: Play sets the clock, starts the game, may
 * buy everything and saves, and the next start goes on from there. Left then turns end times into
 * seconds, which are compared with the length bought minus the time that counts as used.
 */
#include "game/profile/paid_time.h"

#include "game/boot/timers_manager.h"
#include "game/game_test.h"
#include "game/profile/cached_rewards.h"
#include "game/profile/lives.h"
#include "game/profile/offer_progress.h"
#include "game/profile/room_progress.h"
#include "game/profile/win_streak.h"

// What is sold by the hour, on clocks that are wrong.
namespace game {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::HasSubstr;

class PaidTimes : public GameTest {
protected:
    struct Start {
        std::chrono::seconds at;  // on the player's clock, from the first start on
        bool buysAll = false;
    };

    void Play(const Start& start) {
        // The offset counts from the first start and not from the one before, so -7 * year
        // followed by 10min is a clock that was wrong once and is right again.
        now = first + start.at;
        StartGame();
        timers.Update(1);
        if (start.buysAll) BuyAll();
        UserData::OnUserDataChanged();  // every start saves something
        store->Write();
    }

    static void BuyAll() {
        UserData::CacheReward(RewardType::InfinityLives, 3 * 3600, true);
        UserData::CacheReward(RewardType::Turns, 1, true);
        UserData::CreditCachedRewards(TAnalyticsResourceFlowPlace::M3Main, {});
        UserData::StartWinStreak(3);
        UserData::AddRoomObjectsCleverTime(UserData::DoubleObjectsLength);
    }

    // Seconds that are left of endless lives, the offer of moves, the streak and doubled objects, and how long wins and
    // objects count for these two.
    static std::vector<std::int64_t> Left() {
        const RoomModel& room = UserData::GetRoomByIndex(0);
        std::vector<std::int64_t> left{UserData::GetInfinityLivesDate(), UserData::TurnsOfferEndTime(),
                                       UserData::WinStreakEndTime(), room.doubleObjectsEndTimestamp};
        // These minimums are taken while the entries are still end times; the loop below turns all
        // six into seconds, and an end that has passed into 0.
        left.push_back(std::min(left[2], UserData::WinStreakSaleEndTime()));
        left.push_back(std::min(left[3], room.roomObjectsEventTime));
        for (std::int64_t& end : left) end = std::max<std::int64_t>(end - GameSettings::Timestamp(), 0);
        return left;
    }

    platform::WallClock::Instant first = now;
    TimersManager timers;
};

TEST_F(PaidTimes, OutlastStartsWithAWrongClock) {
    constexpr auto year = 24h * 365;
    struct Case {
        const char* what;
        std::vector<Start> starts;
        // With -7 * year, -7 * year + 4h and 24h this is 4h: what ran on the late clock counts,
        // the jump to the right one doesn't.
        std::chrono::seconds gone;  // of what was bought
        int times = 1;              // that it was bought
    };
    for (const Case& c : std::vector<Case>{
             {"behind for one start", {{0s, true}, {-7 * year}, {10min}}, 10min},
             {"behind for several", {{0s, true}, {-7 * year}, {-7 * year - 48h}, {-7 * year + 1h}, {10min}}, 10min},
             {"an hour behind", {{0s, true}, {-1h}, {10min}}, 10min},
             {"over meanwhile", {{0s, true}, {-7 * year}, {24h}}, 24h},
             {"bought on the late clock", {{0s}, {-7 * year, true}, {24h}}, 0s},
             {"for the second time there", {{0s, true}, {-7 * year, true}, {10min}}, 10min, 2},
             {"twice on the late clock", {{0s}, {-7 * year, true}, {-7 * year + 10min, true}, {24h}}, 10min, 2},
             {"twice on one that is an hour behind", {{0s, true}, {-1h, true}, {10min}}, 10min, 2},
             {"and used there", {{0s}, {-7 * year, true}, {-7 * year + 4h}, {24h}}, 4h},
             {"far ahead", {{0s, true}, {7 * year}, {10min}}, 10min},
         }) {
        // The cases share one fixture, so each begins at the same instant with an emptied profile.
        now = first;
        StartGame();
        ChangeProfile() = {};
        UserData::SetRoomObjectsTime(1);  // over
        for (const Start& start : c.starts) Play(start);
        // Bought twice with 10min gone, lives must have 2 * 3h - 10min = 21000 seconds left.
        const auto left = [&](std::chrono::seconds length) { return std::max(c.times * length - c.gone, 0s).count(); };
        EXPECT_THAT(Left(), ElementsAre(left(3h), left(30min), left(2h), left(90min), left(2h), left(90min))) << c.what;
        const bool wasAhead = c.starts[1].at > 0s;  // then the right clock looks late
        EXPECT_EQ(StoredDocument().find("lateClock") != std::string::npos, wasAhead) << c.what;
    }
}

// Were the end time kept as it is, lives would last 365 days and 3 hours on this clock; they are
// cut to 24 hours.
TEST_F(PaidTimes, LastNoLongerOnALateClockThanTheLongestThatIsSold) {
    Play({0s, true});
    Play({-24h * 365});
    EXPECT_THAT(StoredDocument(), HasSubstr("lateClock"));
    EXPECT_THAT(Left(), ElementsAre(24 * 3600, 1800, 7200, 5400, testing::_, testing::_));
}

}  // namespace
}  // namespace game
