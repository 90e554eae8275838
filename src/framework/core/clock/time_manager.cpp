/*
 * Keeps a clock and runs timers on it. The time now is the moment given at the start plus the real
 * time since then, whereas timers add up the game's frame time in Update. Initialize must come
 * before any timer call, since those go through the one instance and throw without it. New timers
 * wait in timersToAdd, and stopped ones are only marked, so the list that Update walks through
 * doesn't change under it.
 */
#include "framework/core/clock/time_manager.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/clock.h"
#include "platform/guarded.h"
#include "platform/object.h"

namespace framework {

using std::chrono::milliseconds;
using std::chrono::seconds;

struct TimeManager::Timer {
    milliseconds Duration;
    TimerDelegate EverySecond, EveryFrame, OnFinished;
    bool Repeat = false;
    int Id = -1;
    float TimePassedSinceStart = 0;
    // The whole second that EverySecond was last due for; it keeps the callback from running each
    // frame.
    int LastSecondInvoked = 0;
    bool IsOver = false;  // stopped or finished
};

namespace {

float RealSecondsSince(float before) { return static_cast<float>(platform::Clock::RealNow()) - before; }

}  // namespace

// ---- The clock

void TimeManager::Initialize(TimeExtensions::DateUtc utcNow, platform::Object& holder) {
    instance = &holder.Add<TimeManager>();
    InitializeWith(utcNow);
}

void TimeManager::InitializeWith(TimeExtensions::DateUtc utcNow) {
    initTimeUtc = utcNow;
    initTimeLocal = platform::WallClock::ToLocal(utcNow);
    timeBeforeInit = static_cast<float>(platform::Clock::RealNow());
    isInitialized = true;
}

void TimeManager::Destroyed() {
    // When a newer instance has taken over, the end of an older one must not reset the shared
    // state.
    if (instance != this) return;
    isInitialized = false;
    // Ids begin at 0 again with the next clock, so those from before must not be kept.
    currentTimerId = -1;
    instance = nullptr;
}

std::int64_t TimeManager::SecondsSinceInit() { return static_cast<std::int64_t>(RealSecondsSince(timeBeforeInit)); }
std::int64_t TimeManager::MillisecondsSinceInit() {
    return static_cast<std::int64_t>(RealSecondsSince(timeBeforeInit) * 1000.0F);
}

// Goes on in whole seconds from the starting moment; the millisecond timestamps below are finer.
TimeExtensions::DateUtc TimeManager::DateTimeNowUtc() { return initTimeUtc + seconds(SecondsSinceInit()); }
TimeExtensions::DateLocal TimeManager::DateTimeNowLocal() { return initTimeLocal + seconds(SecondsSinceInit()); }

std::int64_t TimeManager::TsUtc() { return TimeExtensions::ToTsUtc(DateTimeNowUtc()); }
std::int64_t TimeManager::TsLocal() { return TimeExtensions::ToTsLocal(DateTimeNowLocal()); }
std::int64_t TimeManager::TsMillisecondsUtc() {
    return TimeExtensions::ToTsMillisecondsUtc(initTimeUtc + milliseconds(MillisecondsSinceInit()));
}
std::int64_t TimeManager::TsMillisecondsLocal() {
    return TimeExtensions::ToTsMillisecondsLocal(initTimeLocal + milliseconds(MillisecondsSinceInit()));
}

// ---- Timers

TimeManager& TimeManager::Instance() {
    if (!instance) throw std::logic_error("the framework's clock has not been started");
    return *instance;
}

int TimeManager::Start(Timer timer) {
    TimeManager& manager = Instance();
    timer.Id = ++currentTimerId;
    manager.timersToAdd.push_back(std::make_shared<Timer>(std::move(timer)));
    return currentTimerId;
}

int TimeManager::StartTimer(float duration, TimerDelegate everySecond, TimerDelegate everyFrame,
                            TimerDelegate onFinished) {
    // Rounded to the nearest millisecond: 1.5 seconds become 1500.
    return StartTimer(milliseconds(std::llround(double{duration} * 1000)), std::move(everySecond),
                      std::move(everyFrame), std::move(onFinished));
}

int TimeManager::StartTimer(milliseconds duration, TimerDelegate everySecond, TimerDelegate everyFrame,
                            TimerDelegate onFinished) {
    return Start({duration, std::move(everySecond), std::move(everyFrame), std::move(onFinished)});
}

int TimeManager::StartRepeatTimer(TimerDelegate everySecond, TimerDelegate everyFrame) {
    // The duration of 0 has no effect, as Advance returns for a repeating timer before it can
    // finish. Such a timer runs until StopTimer.
    return Start({milliseconds(0), std::move(everySecond), std::move(everyFrame), {}, true});
}

void TimeManager::StopTimer(int timerId) {
    // Both lists are searched, because a timer can be stopped before its first turn. An id that no
    // timer has changes nothing.
    for (Timers* list : {&Instance().timers, &Instance().timersToAdd})
        for (const auto& timer : *list)
            if (timer->Id == timerId) timer->IsOver = true;
}

bool TimeManager::TimerExists(int timerId) {
    const auto isRunning = [&](const auto& timer) { return timer->Id == timerId && !timer->IsOver; };
    return std::ranges::any_of(Instance().timersToAdd, isRunning) || std::ranges::any_of(Instance().timers, isRunning);
}

// Callbacks start and stop timers: what they start waits for its turn, what they stop is swept out afterwards.
void TimeManager::Update() {
    for (const auto& timer : timers)
        if (!timer->IsOver) platform::Guarded([&] { Advance(*timer); });
    // Joined only after the loop: adding to the list inside it would invalidate its iterators.
    timers.insert(timers.end(), timersToAdd.begin(), timersToAdd.end());
    timersToAdd.clear();
    std::erase_if(timers, [](const auto& timer) { return timer->IsOver; });
}

void TimeManager::Advance(Timer& timer) {
    timer.TimePassedSinceStart += static_cast<float>(platform::Clock::Delta());
    const float passed = timer.TimePassedSinceStart;
    if (timer.EveryFrame) timer.EveryFrame(passed);
    // A long frame is told once: from 0.9 to 3.2 seconds, EverySecond runs a single time, with
    // 3.2. IsOver is asked again because EveryFrame may have stopped the timer.
    if (const int second = static_cast<int>(passed); second != timer.LastSecondInvoked && !timer.IsOver) {
        timer.LastSecondInvoked = second;
        if (timer.EverySecond) timer.EverySecond(passed);
    }
    const float duration = std::chrono::duration<float>(timer.Duration).count();
    if (timer.Repeat || timer.IsOver || duration > passed) return;
    // Set before the callback, so that TimerExists already answers no inside it.
    timer.IsOver = true;
    // The overshoot of the last frame is cut off: a timer of 5 seconds that ends at 5.02 reports
    // 5.
    if (timer.OnFinished) timer.OnFinished(std::min(passed, duration));
}

}  // namespace framework
