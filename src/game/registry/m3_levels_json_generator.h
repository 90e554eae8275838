#pragma once

#include <string_view>

#include "game/settings/vocabulary.h"

namespace game {

// The words for the kinds of levels in files that have levels of several kinds.
class M3LevelsJsonGenerator {
public:
    static M3LevelKind LevelKindForKey(std::string_view key);   // Unset when no kind is called so
    static std::string_view LevelKeyForKind(M3LevelKind kind);  // empty when it has none
};

}  // namespace game
