#pragma once

#include <cstdint>

#include "game/records/user_progress_model.h"
#include "platform/event.h"

// The player's lives. Below the maximum one comes back every TimeToResetLive seconds.
namespace game::UserData {

inline constexpr int MaxLives = UserLivesModel::Most;
inline constexpr int TimeToResetLive = 1200;
inline constexpr int InfinityLivesDuration = 7200;
inline constexpr int LongestInfinityLives = 24 * 3600;  // that can be bought

int GetLivesCount();
std::int64_t LastLivesIncrementDate();  // on the clock that no cheat shifts
void CacheLastIncLiveDate(std::int64_t date);
void AddLives(int count, bool cacheIncTime);
platform::Event<>& OnLivesChanged();

std::int64_t GetInfinityLivesDate();
bool IsHaveInfinityLives();
void AddInfinityLives(std::int64_t duration = -1);  // never shortens them; -1: the usual duration

void OnLevelLose(bool minusLive);

}  // namespace game::UserData
