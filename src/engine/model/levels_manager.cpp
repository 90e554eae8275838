/*
 * Fetches a level's text from its source and parses it anew on each call, keeping no copy.
 */
#include "engine/model/levels_manager.h"

#include "engine/model/level_json.h"

namespace engine {

std::optional<M3LevelModel> LevelsManager::GetLevel(int index, M3LevelKind kind) {
    const std::optional<std::string> text = texts.GetLevelByIndex(index, kind);
    if (!text) return std::nullopt;
    return ParseRecord<M3LevelModel>(*text);
}

}  // namespace engine
