/*
 * Checks the clock, its timers and the things that grow back with time, such as lives. The tests
 * run frames with Play, or move the device's time or a saved stamp directly, and then compare what
 * TimeManager and the callbacks report. The last test covers the plain counter, which needs no
 * clock.
 */
#include "platform/clock.h"
#include "framework/core/clock/recoverable_with_time_entity.h"
#include "framework_test.h"

namespace framework {
namespace {

using testing::ElementsAre;

class FrameworkClock : public FrameworkTest {};
class Timers : public FrameworkTest {};
class Recovery : public FrameworkTest {
protected:
    struct Lives : RecoverableWithTimeEntity {
        Lives() {
            SetMax(5);
            Cooldown = 1200;
        }
    };
    // There are two lives, and their number changed so many seconds ago.
    static void LeaveFor(Lives& lives, int seconds) {
        lives.SetCurrent(2, true);
        // The stamp is written after SetCurrent, so that nothing SetCurrent does to it can stay,
        // and before Run, which works out the time away from it.
        lives.LastChangeTsMillisecondsUtc = TimeManager::TsMillisecondsUtc() - seconds * 1000;
        lives.Run();
    }
};

TEST_F(FrameworkClock, GoesOnWhateverTheDeviceSays) {
    const std::int64_t start = TimeManager::TsUtc();
    EXPECT_EQ(TimeManager::TsLocal(), start + 3 * 3600);
    // Only the device's time jumps; TimeManager isn't told, so its own time must not follow. At
    // half scale one second of play then takes two real ones, hence start + 2.
    now += std::chrono::hours(50);
    platform::Clock::SetScale(0.5);
    Play(1);
    platform::Clock::SetScale(1);
    EXPECT_EQ(TimeManager::TsUtc(), start + 2) << "in real time";
    EXPECT_EQ(TimeExtensions::ToTsUtc(TimeExtensions::ToDateUtc(86400)), 86400);
    EXPECT_FALSE(TimeExtensions::IsWeekendUtc(0));
    // Day 0 of the epoch was a Thursday, so day 2 is a Saturday.
    EXPECT_TRUE(TimeExtensions::IsWeekendUtc(2 * 86400));
    // A plain count of days would give a Sunday here. Friday fits a time held at the end of the
    // year 9999.
    EXPECT_TRUE(TimeExtensions::IsDayOfWeekUtc(std::numeric_limits<std::int64_t>::max(), std::chrono::Friday));
}

TEST_F(Timers, TellOfSecondsAndOfTheirEnd) {
    std::vector<float> calls;
    const auto note = [&](float passed) { calls.push_back(passed); };
    const int timer = TimeManager::StartTimer(2.2F, note, {}, note);
    EXPECT_EQ(timer, 0);
    Play(5);
    // The callback for seconds gets the time passed at about 1 and 2; the one for the end gets the
    // exact length, 2.2.
    EXPECT_THAT(calls, ElementsAre(testing::FloatNear(1, 0.02), testing::FloatNear(2, 0.02), 2.2F));
    EXPECT_FALSE(TimeManager::TimerExists(timer));
}

TEST_F(Timers, MayStopOneAnotherFromTheirCallbacks) {
    int first = -1, second = -1, calls = 0;
    // The numbers are captured by reference, since they are known only once both timers have
    // started. One call of the first timer plus the new timer's end makes 1 + 10 = 11; a call of
    // the second would add 100.
    first = TimeManager::StartRepeatTimer({}, [&](float) {
        ++calls;
        TimeManager::StopTimer(first);
        TimeManager::StopTimer(second);
        TimeManager::StartTimer(0.0F, {}, {}, [&](float) { calls += 10; });
    });
    second = TimeManager::StartRepeatTimer({}, [&](float) { calls += 100; });
    Play(0.2);
    EXPECT_EQ(calls, 11);
    EXPECT_FALSE(TimeManager::TimerExists(first) || TimeManager::TimerExists(second));
}

TEST_F(Recovery, MakesUpForTheTimeAway) {
    struct {
        int away, lives, credited;
        float untilNext;  // 0: nothing is on its way
    } cases[] = {{3000, 4, 2400, 600}, {10000, 5, 9600, 0}, {900, 2, 0, 300}, {-500, 2, 0, 1200}};
    for (const auto& expected : cases) {
        Lives lives;
        std::vector<float> rest;
        const auto onTick = lives.SecondTick.Subscribe([&](float, float left) { rest.push_back(left); });
        LeaveFor(lives, expected.away);
        EXPECT_EQ(lives.Current(), expected.lives) << expected.away;
        EXPECT_EQ((lives.LastChangeTsMillisecondsUtc - TimeManager::TsMillisecondsUtc()) / 1000 + expected.away,
                  expected.credited);
        Play(1.1);
        if (expected.untilNext > 0)
            EXPECT_THAT(rest, ElementsAre(testing::FloatNear(expected.untilNext - 1, 0.1F)));
        else
            EXPECT_THAT(rest, testing::IsEmpty());
    }
}

TEST_F(Recovery, GivesNoPeriodTwice) {
    Lives lives;
    lives.Cooldown = 10;
    LeaveFor(lives, 0);
    Play(11);
    EXPECT_EQ(lives.Current(), 3);
    lives.Stop();
    lives.Run();
    EXPECT_EQ(lives.Current(), 3);
    // The 11 seconds gave one life and left one second over. Stopping and running again must keep
    // that second: 1 + 9.5 passes 10.
    Play(9.5);
    EXPECT_EQ(lives.Current(), 4);
    Play(100);
    lives.Decrement();  // after a while at the maximum
    lives.Run();
    EXPECT_EQ(lives.Current(), 4);
}

TEST(Counter, RefusesStepsBackWhileItIsInfinite) {
    CountableEntity count;
    std::vector<std::pair<int, int>> changes;
    const auto onChange = count.CurrentChanged.Subscribe([&](int to, int from) { changes.emplace_back(to, from); });
    count.SetMax(5);
    count.Increment(3);
    count.SetInfinite(true);
    count.Decrement();
    count.Increment(7);
    count.SetCurrent(1);
    // Turning infinity on reports 3 to 3, the step back reports nothing, 3 + 7 is held at 5, and
    // SetCurrent still goes down.
    EXPECT_THAT(changes, ElementsAre(std::pair(3, 0), std::pair(3, 3), std::pair(5, 3), std::pair(1, 5)));
    count.Increasing = false;
    count.SetCurrent(0);
    EXPECT_TRUE(count.AtMaximum());
}

}  // namespace
}  // namespace framework
