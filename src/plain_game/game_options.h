#pragma once

#include <cstdint>
#include <map>

#include "engine/model/vocabulary.h"
#include "platform/vector2.h"

namespace plain_game {

// How a level is played, and what its player owns.
struct GameOptions {
    engine::MatchStrategyType rule = engine::MatchStrategyType::Tap2;
    engine::M3LevelKind levelKind = engine::M3LevelKind::Main;
    int levelIndex = 30;
    std::uint64_t seed = 1;
    bool slide = false;
    std::map<engine::M3BoosterKind, int> boosters = {};
    std::map<engine::PreBoosterType, int> preBoosters = {};
    platform::Vector2 screen{1920, 1080};
};

}  // namespace plain_game
