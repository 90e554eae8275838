#pragma once

#include <cstdint>

#include "game/profile/saved_value.h"

namespace game {

// Which level comes next, which one runs, and how often the player has tried and lost.
class LevelProgress {
    template <auto member, bool isAskedEarly = false>
    using General = SavedValue<&UserProgressModel::general, member, isAskedEarly>;

    static bool GetIsLevelStarted();
    static void SetIsLevelStarted(bool isStarted);
    static bool GetIsFirstLaunch();
    static void SetIsFirstLaunch(bool isFirst);

public:
    static constexpr int CoinsFromLevel = 750;
    static constexpr int CoinsFromHardLevel = 1125;
    static constexpr int CoinsFromBonus = 5;  // for each move left and each bonus of the last blow

    static int GetLevelIndex();
    static void SetLevelIndex(int index);
    static void IncreaseLevelIndex();
    static void DecreaseLevelIndex();

    // Still set when the profile is loaded: the end of the process interrupted a level.
    static constexpr Property<GetIsLevelStarted, SetIsLevelStarted> IsLevelStarted{};
    static std::int64_t LevelStartTimestamp();
    static constexpr SavedValue<&UserProgressModel::progress, &M3ProgressModel::isLevelLose, true> LevelLoseState{};
    static constexpr Property<GetIsFirstLaunch, SetIsFirstLaunch> IsFirstLaunch{};  // saved with the next change

    static int AttemptCountForM3LevelKind(M3LevelKind kind);
    static void SetAttemptCountForM3LevelKind(M3LevelKind kind, int count);
    static void IncAttemptCountForM3LevelKind(M3LevelKind kind);
    static int RealAttemptCountForM3LevelKind(M3LevelKind kind);
    static void SetRealAttemptCountForM3LevelKind(M3LevelKind kind, int count);
    static void IncRealAttemptCountForM3LevelKind(M3LevelKind kind);
    static int GetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind);
    static void SetLastPlayedLevelIndexForM3LevelKind(M3LevelKind kind, int index);

    // Whether the video for extra moves was watched on that level. Never stored.
    static bool IsCurrentLevelAdUsed(int levelId);
    static void SetCurrentLevelAdUsage(int levelId, bool isUsed);

    static constexpr General<&UserGeneralModel::looseCountInOneLevel, true> LooseCountInOneLevel{};
    static constexpr General<&UserGeneralModel::looseCountWithoutBuyTurns, true> LooseCountWithoutBuyTurns{};
    static constexpr General<&UserGeneralModel::prelooseBoosterBuyCount> PrelooseBoosterBuyCount{};
};

}  // namespace game
