#pragma once

#include <string_view>

#include "game/settings/vocabulary.h"

namespace game {

// The words by which the tools for levels know the kinds of levels.
class M3LevelsJsonGenerator {
public:
    static M3LevelKind LevelKindForKey(std::string_view key);   // Unset when no kind is called so
    static std::string_view LevelKeyForKind(M3LevelKind kind);  // empty when it has none
};

}  // namespace game
