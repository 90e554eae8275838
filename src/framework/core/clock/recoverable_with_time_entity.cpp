/*
 * Lets a value recover with time, by a timer while it runs and by arithmetic for the time before.
 * Run credits the periods since LastChangeTsMillisecondsUtc, which must therefore be set first,
 * and starts a timer for the rest of the current one. When that timer ends, TimerFinished takes a
 * step, and Increment starts the next timer until the value reaches the end of its direction.
 */
#include "framework/core/clock/recoverable_with_time_entity.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "framework/core/clock/time_manager.h"

namespace framework {

RecoverableWithTimeEntity::~RecoverableWithTimeEntity() {
    // The timer's callbacks hold this object, so it must not outlive it. StopTimer throws without
    // a clock, hence the question first.
    if (timerId != -1 && TimeManager::IsInitialized()) TimeManager::StopTimer(timerId);
}

void RecoverableWithTimeEntity::Run() {
    isRunning = true;
    ForwardByTime(static_cast<float>(TimeManager::TsMillisecondsUtc() - LastChangeTsMillisecondsUtc) / 1000);
}

void RecoverableWithTimeEntity::Stop() {
    isRunning = false;
    // timerId keeps its value here; the next Run clears it through ForwardByTime.
    TimeManager::StopTimer(timerId);
}

// A clock that was put back gives nothing and takes nothing.
void RecoverableWithTimeEntity::ForwardByTime(float seconds) {
    constexpr float MostSteps = 1e9F;
    seconds = std::max(seconds, 0.0F);
    const float steps = Cooldown > 0 ? std::min(std::trunc(seconds / Cooldown), MostSteps) : 0;
    const auto credited = static_cast<std::int64_t>(Cooldown * steps);
    // With a Cooldown of 10, 25 seconds give 2 steps, move the timestamp on by 20000 and leave 5
    // seconds as the new timer's shift.
    SetCurrent(Moved(static_cast<std::int64_t>(steps)), LastChangeTsMillisecondsUtc + credited * 1000);
    // SetCurrent may just have started a timer for a full period, which would keep the one with
    // the right shift from starting.
    StopTimer();
    StartTimerIfRequired(seconds - Cooldown * steps);
}

void RecoverableWithTimeEntity::SetCurrent(int value) {
    if (value != Current()) SetCurrent(value, TimeManager::TsMillisecondsUtc());
}

void RecoverableWithTimeEntity::SetCurrent(int value, std::int64_t tsMillisecondsUtc) {
    if (value == Current()) return;
    SetCurrent(value, true);
    LastChangeTsMillisecondsUtc = tsMillisecondsUtc;
    StartTimerIfRequired(0);
}

void RecoverableWithTimeEntity::Increment(std::optional<int> value) {
    CountableEntity::Increment(value);
    StartTimerIfRequired(0);
}

void RecoverableWithTimeEntity::Decrement(std::optional<int> value) {
    if (AtMaximum()) LastChangeTsMillisecondsUtc = TimeManager::TsMillisecondsUtc();  // until now nothing was missing
    CountableEntity::Decrement(value);
    StartTimerIfRequired(0);
}

// ---- The running period

void RecoverableWithTimeEntity::StartTimerIfRequired(float timeShift) {
    if (isRunning && Cooldown > 0 && !AtMaximum() && timerId == -1) StartTimer(timeShift);
}

void RecoverableWithTimeEntity::StartTimer(float timeShift) {
    timerShift = timeShift;
    const auto tell = [this](const platform::Event<float, float>& tick) {
        // With a Cooldown of 10 and a shift of 4, the timer lasts 6 seconds, and after its first
        // one the listeners get 5 and 5.
        return [this, &tick](float passed) { tick.Raise(timerShift + passed, Cooldown - passed - timerShift); };
    };
    timerId = TimeManager::StartTimer(Cooldown - timeShift, tell(SecondTick), tell(FrameTick),
                                      [this](float) { TimerFinished(); });
}

void RecoverableWithTimeEntity::StopTimer() {
    if (timerId == -1) return;
    TimeManager::StopTimer(timerId);
    timerShift = 0;
    timerId = -1;
}

// A period has passed: the value moves on, and the next period begins where this one has ended.
void RecoverableWithTimeEntity::TimerFinished() {
    timerShift = 0;
    // Cleared before Increment, which starts the next timer only when there is none.
    timerId = -1;
    LastChangeTsMillisecondsUtc += std::llround(double{Cooldown} * 1000);
    Increment();
}

}  // namespace framework
