/*
 * Checks ticks, refilled lives, the end of the week, countdown texts and reported stays against a
 * clock that the tests move themselves. Two kinds of time run side by side: Pass and SetTime move
 * the clock by which lives and the week are counted, while Update is fed the frame time from which
 * ticks and stays add up. A test about lives therefore moves the clock first and then calls
 * ConfigTimers or Update, where the refill happens.
 */
#include "game/boot/timers_manager.h"
#include "game/boot/track_time_manager.h"
#include "game/databases/db_manager.h"
#include "game/game_test.h"
#include "game/profile/identity.h"
#include "game/profile/lives.h"
#include "game/registry/data_manager.h"

// The half-second tick, the lives that it gives back, and the time that players spend.
namespace game {
namespace {

using testing::ElementsAre;

class Timers : public GameTest {
protected:
    Timers() {
        StartGame();
        UserData::Language = "en";
        DataManager::Instance().CheckLocalizationLanguage();
        LocalizationTable& texts = DBManager::Instance().localizationDB->ui;
        // Each unit is written with its first letter, so the countdowns expected below end in d,
        // h, m or s.
        for (const std::string unit : {"day", "hour", "min", "sec"})
            texts.Insert({{1, "time_format_letter_" + unit, "en", unit.substr(0, 1), ""}});
    }

    // The wait for the next life starts at the present time, and only then does the clock move on.
    // Nothing is refilled here; that is left to the caller's next ConfigTimers or Update.
    void WaitWithLives(int count, std::chrono::seconds time) {
        ChangeProfile().general.lives = {.livesCount = count, .lastIncDate = TimersManager::Timestamp()};
        Pass(time);
    }
    std::int64_t SecondsWaited() { return TimersManager::Timestamp() - UserData::LastLivesIncrementDate(); }

    TimersManager timers;
};

TEST_F(Timers, TickTwiceASecondAtAnyFrameRate) {
    int ticks = 0;
    const platform::Subscription onTick = timers.OnTimerUpdate.Subscribe([&](double elapsed) {
        EXPECT_EQ(elapsed, 0.5);
        ++ticks;
    });
    for (const int framesPerSecond : {30, 60, 120}) {
        ticks = 0;
        // 600 seconds of frames hold 1200 half seconds. A fraction such as 1/30 is not exact in
        // binary, so the sum may end one tick early or late.
        for (int frame = 0; frame < 600 * framesPerSecond; ++frame) timers.Update(1.0 / framesPerSecond);
        EXPECT_NEAR(ticks, 1200, 1) << framesPerSecond;
    }
    ticks = 0;
    // Three seconds in one frame give a single tick, not the six that would fit into them.
    timers.Update(3);  // the program stood still
    EXPECT_EQ(ticks, 1);
}

TEST_F(Timers, GiveBackTheLivesOfTheTimeAway) {
    struct Case {
        int lives;
        std::chrono::seconds away;
        int after;
        std::int64_t waited;
    };
    using namespace std::chrono_literals;
    // A life takes 1200 seconds and five is the most. With 2 lives and 3000 seconds away, two come
    // back and 600 seconds count towards the next; once all five are there, no wait is left over.
    for (const Case& c : std::vector<Case>{{2, 3000s, 4, 600},
                                           {4, 1199s, 4, 1199},
                                           {0, 7 * 24h, 5, 0},
                                           {0, 100 * 365 * 24h, 5, 0},  // more seconds than an int holds
                                           {3, -1h, 3, 0}}) {           // the clock was put back
        WaitWithLives(c.lives, c.away);
        timers.ConfigTimers();
        EXPECT_EQ(UserData::GetLivesCount(), c.after) << c.away.count();
        EXPECT_EQ(SecondsWaited(), c.waited) << c.away.count();
    }
}

TEST_F(Timers, GiveALifeBackWhenItsTimeHasCome) {
    WaitWithLives(3, std::chrono::seconds(1199));
    timers.Update(0.5);
    EXPECT_EQ(UserData::GetLivesCount(), 3);
    Pass(std::chrono::seconds(1));
    timers.Update(0.5);
    EXPECT_EQ(UserData::GetLivesCount(), 4);
    EXPECT_EQ(SecondsWaited(), 0);
    Pass(std::chrono::hours(24 * 365 * 100));
    timers.Update(0.5);
    EXPECT_EQ(UserData::GetLivesCount(), 5);
    WaitWithLives(2, std::chrono::seconds(3000));  // the machine slept
    timers.Update(0.5);
    EXPECT_EQ(UserData::GetLivesCount(), 4);
    EXPECT_EQ(SecondsWaited(), 600);
}

TEST_F(Timers, KnowWhenTheWeekIsOver) {
    SetTime(2021, 3, 7, 12);  // a Sunday
    // The count runs to one minute past the midnight that ends Sunday: from noon that is 12 hours
    // and 60 seconds.
    EXPECT_EQ(TimersManager::TimeToSunday(), 12 * 3600 + 60);
    SetTime(2021, 3, 8, 0);
    Pass(std::chrono::seconds(30));
    EXPECT_EQ(TimersManager::TimeToSunday(), 7 * 86400 + 30);
    GameSettings::addTime = 86400;
    EXPECT_EQ(TimersManager::TimeToSunday(), 6 * 86400 + 30);
    GameSettings::addTime = 0;
    static constexpr std::chrono::sys_days SummerTime(std::chrono::year(2021) / 3 / 28);
    platform::WallClock::SetZone([](auto time) { return std::chrono::hours(time < SummerTime ? 3 : 4); });
    SetTime(2021, 3, 27, 12);
    EXPECT_EQ(TimersManager::TimeToSunday(), 35 * 3600 + 60) << "that night is an hour shorter";
}

TEST_F(Timers, WriteCountdowns) {
    for (const auto& [seconds, text, full] : std::vector<std::tuple<int, const char*, const char*>>{
             {90061, "1d 01h", "1d 01h01m01s"},
             {3723, "01h 02m", "01h02m03s"},
             {125, "02m 05s", "02m05s"},
             {60, "01m 00s", "01m00s"},
             {7, "07s", "7"},
             {-3, "00s", "0"},
         }) {
        // The short form keeps the two largest units, the full form all from the largest down.
        // Under a minute the full form is a bare number, and negative time counts as zero.
        EXPECT_EQ(TimersManager::FormatTimerForLabel(seconds), text);
        EXPECT_EQ(TimersManager::FormatTimerFullForLabel(seconds), full);
    }
    EXPECT_EQ(TimersManager::FormatTimerForLabel(3723, true), "62m");
    EXPECT_EQ(TimersManager::FormatTimerForLabel(125, false, false), "0205");
}

TEST_F(Timers, MeasureHowLongPlayersStay) {
    TrackTimeManager track(timers);
    const auto stay = [&](double seconds) {
        for (double time = 0; time < seconds; time += 0.5) timers.Update(0.5);
    };
    stay(5);
    track.ChangeState(TrackTimeStateType::Meta);
    stay(30);
    track.ChangeState(TrackTimeStateType::Meta);
    track.ChangeState(TrackTimeStateType::Match3);
    stay(40);
    // The reset drops the 40 seconds of Match3 gathered so far, and the inactive 40 are not
    // counted either. Only the last 20.5 remain, reported as 20.
    track.ResetTimer();  // into the background
    track.SetActiveState(false);
    stay(40);
    track.SetActiveState(true);
    stay(20.5);
    track.ChangeState(TrackTimeStateType::Dialogs);
    stay(1);
    track.ChangeState(TrackTimeStateType::Meta);
    EXPECT_THAT(host.calls, ElementsAre("30 s of meta_duration", "20 s of match3_duration"));
}

}  // namespace
}  // namespace game
