#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>

#include "engine/model/level_records.h"
#include "engine/model/m3_tier.h"

namespace engine {

// A level in memory: up to three boards that are played one after the other. The level editor changes it in place.
class M3Level {
public:
    void Create(int rows, int columns);  // three empty boards
    void Config(const M3LevelModel& model, int index);
    M3LevelModel ToModel() const;
    void CommitLastSavedVersion(const M3LevelModel& model) { lastSavedVersion = model; }
    void RevertLastSavedVersion();

    // Throws when the level can't be played: its first board has no cell, or one with cells has no colours.
    void RequirePlayable() const;

    std::size_t NameHash() const;

    std::optional<M3LevelModel> lastSavedVersion;
    std::string version;
    std::string levelName;
    int levelIndex = -1;  // -1 when it was not opened by an index
    int udid = -1;
    std::unique_ptr<M3Tier> firstTier;
    std::unique_ptr<M3Tier> secondTier;
    std::unique_ptr<M3Tier> thirdTier;
    bool IsHard = false;
    M3Tier* lastOpenedTier = nullptr;  // in the level editor
    bool haveUnsavedChanges = false;
};

}  // namespace engine
