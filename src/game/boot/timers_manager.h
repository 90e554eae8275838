#pragma once

#include <cstdint>
#include <string>

#include "platform/event.h"

namespace game {

// The game's half-second tick. All countdowns hang on it, and it gives lives back. The scene of the room drives it,
// also while a level is played.
class TimersManager {
public:
    TimersManager();
    TimersManager(const TimersManager&) = delete;
    TimersManager& operator=(const TimersManager&) = delete;
    ~TimersManager();

    static TimersManager* Instance() { return current; }  // the one made last; none before the boot has made one

    static std::int64_t Timestamp();  // the clock that no cheat shifts

    void Update(double elapsed);            // real time; a long frame ticks once
    platform::Event<double> OnTimerUpdate;  // with the seconds of a tick, 0.5

    void ConfigTimers();  // gives back the lives of the time in which the game was away

    static std::int64_t TimeToSunday();  // seconds until the week of the calendar is over, a minute after midnight

    // "1d 01h", "01h 02m", "02m 05s", "07s"; toMinutes: from 60 seconds on only the minutes, as "62m"
    static std::string FormatTimerForLabel(std::int64_t seconds, bool toMinutes = false, bool withLetters = true);
    // "01h02m03s", "02m05s", "7"
    static std::string FormatTimerFullForLabel(std::int64_t seconds, bool toMinutes = false, bool withLetters = true);

private:
    void CheckLives();

    static inline TimersManager* current = nullptr;
    double untilTick = 0;
};

}  // namespace game
