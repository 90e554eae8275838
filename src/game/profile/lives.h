#pragma once

#include <cstdint>

#include "platform/event.h"

namespace game {

// The player's lives. Below the maximum one comes back every TimeToResetLive seconds.
class Lives {
public:
    static constexpr int MaxLives = 5;
    static constexpr int TimeToResetLive = 1200;
    static constexpr int InfinityLivesDuration = 7200;

    static int GetLivesCount();
    static std::int64_t LastLivesIncrementDate();  // on the clock that no cheat shifts
    static void CacheLastIncLiveDate(std::int64_t date);
    static void AddLives(int count, bool cacheIncTime);
    static platform::Event<>& OnLivesChanged();

    static std::int64_t GetInfinityLivesDate();
    static bool IsHaveInfinityLives();
    static void AddInfinityLives(std::int64_t duration = -1);  // replaces a running period; -1: the usual duration

    static void OnLevelLose(bool minusLive);
};

}  // namespace game
