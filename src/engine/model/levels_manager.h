#pragma once

#include <optional>
#include <string>

#include "engine/model/level_records.h"

namespace engine {

// Where the texts of the game's levels come from: the downloaded levels or the database of levels.
class LevelTexts {
public:
    virtual ~LevelTexts() = default;
    // None when there is no such level.
    virtual std::optional<std::string> GetLevelByIndex(int index, M3LevelKind kind) = 0;
    virtual int GetLevelsCountByKind(M3LevelKind kind) = 0;
};

// The game's levels by kind and number.
class LevelsManager {
public:
    explicit LevelsManager(LevelTexts& source) : texts(source) {}

    int GetLevelsCountByKind(M3LevelKind kind) { return texts.GetLevelsCountByKind(kind); }
    std::optional<M3LevelModel> GetLevel(int index, M3LevelKind kind);  // throws platform::JsonError at a broken one

private:
    LevelTexts& texts;
};

}  // namespace engine
