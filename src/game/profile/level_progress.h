#pragma once

#include <cstdint>

#include "game/profile/saved_value.h"

// Which level comes next, whether one runs, and how often the player has tried and lost.
namespace game::UserData {

inline constexpr int CoinsFromLevel = 750;
inline constexpr int CoinsFromHardLevel = 1125;
inline constexpr int CoinsFromBonus = 5;  // for each move left, each bonus of the last blow and each coin marble

int GetLevelIndex();
void SetLevelIndex(int index);
void IncreaseLevelIndex();
void DecreaseLevelIndex();

// Still set when the profile is loaded: the end of the process interrupted a level.
inline constexpr struct IsLevelStartedValue {
    bool operator()() const;
    void operator=(bool isStarted) const;
} IsLevelStarted{};
std::int64_t LevelStartTimestamp();

// Crystals that were paid for moves which the running level has not used yet. When the process ends in its middle, they
// come back.
int RefundOfLevel();
void SetRefundOfLevel(int crystals);

inline constexpr SavedValue<&M3ProgressModel::isLevelLose, Asked::Early> LevelLoseState{};
inline constexpr struct IsFirstLaunchValue {
    bool operator()() const;
    void operator=(bool isFirst) const;  // saved with the next change
} IsFirstLaunch{};

int AttemptCountForM3LevelKind(M3LevelKind kind);
void SetAttemptCountForM3LevelKind(M3LevelKind kind, int count);
void IncAttemptCountForM3LevelKind(M3LevelKind kind);
int RealAttemptCountForM3LevelKind(M3LevelKind kind);
void SetRealAttemptCountForM3LevelKind(M3LevelKind kind, int count);
void IncRealAttemptCountForM3LevelKind(M3LevelKind kind);
int GetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind);
void SetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind, int index);

void SendLevelStartEvent(M3LevelKind levelKind, int levelIndex, int realAttempt);

// Whether the video for extra moves was watched since the player came into that level. Never stored.
bool IsCurrentLevelAdUsed(int levelId);
void SetCurrentLevelAdUsage(int levelId, bool isUsed);

inline constexpr SavedValue<&UserGeneralModel::looseCountInOneLevel, Asked::Early> LooseCountInOneLevel{};
inline constexpr SavedValue<&UserGeneralModel::looseCountWithoutBuyTurns, Asked::Early> LooseCountWithoutBuyTurns{};
inline constexpr SavedValue<&UserGeneralModel::prelooseBoosterBuyCount> PrelooseBoosterBuyCount{};

}  // namespace game::UserData
