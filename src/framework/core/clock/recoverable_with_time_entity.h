#pragma once

#include <cstdint>

#include "framework/core/clock/countable_entity.h"

namespace framework {

// A CountableEntity that takes a step by itself each time its Cooldown has passed, and makes up for the time in which
// it did not run. It needs the framework's clock.
class RecoverableWithTimeEntity : public CountableEntity {
public:
    ~RecoverableWithTimeEntity() override;

    float Cooldown = 0;                            // seconds from step to step; 0: it takes none by itself
    std::int64_t LastChangeTsMillisecondsUtc = 0;  // the time before this has been made up for
    platform::Event<float, float> SecondTick;      // of the running period: what has passed, what is left
    platform::Event<float, float> FrameTick;

    bool IsRunning() const { return isRunning; }
    virtual void Run();
    virtual void Stop();
    void ForwardByTime(float seconds);

    void Increment(std::optional<int> value = {}) override;
    void Decrement(std::optional<int> value = {}) override;
    using CountableEntity::SetCurrent;
    void SetCurrent(int value) override;
    void SetCurrent(int value, std::int64_t tsMillisecondsUtc);
    using CountableEntity::ChangeValue;
    void ChangeValue(int value, std::int64_t tsMillisecondsUtc) { SetCurrent(Moved(value), tsMillisecondsUtc); }

protected:
    virtual void StartTimer(float timeShift);
    virtual void StopTimer();
    virtual void TimerFinished();

private:
    void StartTimerIfRequired(float timeShift);

    float timerShift = 0;  // how much of the period had passed when its timer was started
    int timerId = -1;
    bool isRunning = false;
};

}  // namespace framework
