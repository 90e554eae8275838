#pragma once

#include "engine/model/vocabulary.h"

namespace engine {

// Which try of which level a report is about.
struct LevelPosition {
    M3LevelKind levelKind = M3LevelKind::Main;
    int levelIndex = -1;
    int attemptNumber = -1;
    int tierIndex = 0;
};

}  // namespace engine
