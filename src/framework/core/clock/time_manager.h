#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "framework/core/clock/time_extensions.h"
#include "platform/component.h"

namespace framework {

// Gets the seconds that a timer has counted.
using TimerDelegate = std::function<void(float timePassed)>;

// The framework's clock, which a change of the device's own doesn't move, and its timers, which stand still while the
// game does.
class TimeManager : public platform::Component {
public:
    static constexpr int SecondsInMinute = 60, MinutesInHour = 60, HoursInDay = 24, DaysInWeek = 7;
    static constexpr int SecondsInHour = SecondsInMinute * MinutesInHour;
    static constexpr int SecondsInDay = SecondsInHour * HoursInDay;
    static constexpr int SecondsInWeek = SecondsInDay * DaysInWeek;
    static constexpr int MinutesInDay = MinutesInHour * HoursInDay;
    static constexpr int MinutesInWeek = MinutesInDay * DaysInWeek;
    static constexpr int HoursInWeek = HoursInDay * DaysInWeek;

    static void Initialize(TimeExtensions::DateUtc utcNow, platform::Object& holder);
    static void InitializeWith(TimeExtensions::DateUtc utcNow);
    static bool IsInitialized() { return isInitialized; }
    static TimeExtensions::DateUtc InitTimeUtc() { return initTimeUtc; }
    static TimeExtensions::DateLocal InitTimeLocal() { return initTimeLocal; }

    static std::int64_t SecondsSinceInit();
    static std::int64_t MillisecondsSinceInit();
    static TimeExtensions::DateUtc DateTimeNowUtc();
    static TimeExtensions::DateLocal DateTimeNowLocal();
    static std::int64_t TsUtc();
    static std::int64_t TsLocal();
    static std::int64_t TsMillisecondsUtc();
    static std::int64_t TsMillisecondsLocal();

    // They answer the timer's id, and its time begins after the clock's next Update. Any callback may be left out.
    static int StartTimer(float seconds, TimerDelegate everySecond = {}, TimerDelegate everyFrame = {},
                          TimerDelegate onFinished = {});
    static int StartTimer(std::chrono::milliseconds duration, TimerDelegate everySecond = {},
                          TimerDelegate everyFrame = {}, TimerDelegate onFinished = {});
    static int StartRepeatTimer(TimerDelegate everySecond = {}, TimerDelegate everyFrame = {});
    static void StopTimer(int timerId);  // calls back no more
    static bool TimerExists(int timerId);

protected:
    void Update() override;
    void Destroyed() override;

private:
    struct Timer;
    using Timers = std::vector<std::shared_ptr<Timer>>;

    static TimeManager& Instance();  // throws while there is none
    static int Start(Timer timer);
    static void Advance(Timer& timer);

    static inline TimeManager* instance = nullptr;
    static inline int currentTimerId = -1;
    static inline bool isInitialized = false;
    static inline TimeExtensions::DateUtc initTimeUtc =
        TimeExtensions::DateUtc(std::chrono::sys_days(std::chrono::year(1) / 1 / 1));
    static inline TimeExtensions::DateLocal initTimeLocal =
        TimeExtensions::DateLocal(std::chrono::local_days(std::chrono::year(1) / 1 / 1));
    static inline float timeBeforeInit = 0;  // real time, in seconds

    Timers timers;
    Timers timersToAdd;  // those started since the last Update
};

}  // namespace framework
