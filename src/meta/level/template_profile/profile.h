#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/named_enum.h"

// What the level that runs is told and tells, beside the player's saved profile.
namespace meta::template_profile {

NAMED_ENUM(LevelType, Custom = 0, MainFlow = 1, Intro = 2);
NAMED_ENUM(LevelCompletionReason, None = 0, Exit = 1, Win = 2, Lose = 3);

constexpr bool LoseCostsLives(LevelType type) { return type != LevelType::Custom; }

struct LevelData {
    LevelType Type = LevelType::Custom;
    std::string ViewName;
    std::string FileName;  // of any level but a main one, among those that the game comes with
    std::string CustomReturnScreen;

    bool operator==(const LevelData&) const = default;
};

struct LevelCompletionResult {
    LevelType Type = LevelType::Custom;
    LevelCompletionReason Reason = LevelCompletionReason::None;
    int SavedTaps = 0;  // moves left

    bool operator==(const LevelCompletionResult&) const = default;
};

struct Profile {
    static constexpr int MostLives = 5;

    bool HasMaxLives() const { return Lives == MostLives; }
    bool CanPlayLevel() const { return Lives > 0; }
    bool AddLives(int count);  // whether there are more or fewer now
    bool RemoveLives(int count) { return AddLives(-count); }
    bool EnoughTaps(int value) const { return Taps >= value; }
    bool SpendTaps(int value);

    int MaxLives = 0;
    std::string WorldUid;
    int Taps = 0;
    int LevelCounter = 1;
    std::vector<LevelCompletionResult> PendingLevelResults;
    std::optional<LevelData> CurrentLevelData;
    int Lives = MostLives;
    bool IntroCompleted = false;
};

}  // namespace meta::template_profile
