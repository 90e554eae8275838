#pragma once

#include "engine/model/level_records.h"
#include "platform/random.h"

namespace random_play {

// A level that a designer could have drawn in a bad mood: pieces, covers, belts, walls and portals by chance.
engine::M3LevelModel MakeLevel(platform::Random& random);

}  // namespace random_play
