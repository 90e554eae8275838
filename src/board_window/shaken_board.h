/*
 * Extends the host's match scene with a board object and a shaker for it; the board is made first,
 * because the shaker takes it by reference.
 */
#pragma once

#include "board_view/board_shaker.h"
#include "plain_game/level_host.h"

namespace board_window {

// A host whose board can be shaken.
struct ShakenHost : plain_game::LevelHost {
    using LevelHost::LevelHost;

    engine::MatchScene Scene(engine::MatchVisualizerBase& visualizer) override {
        engine::MatchScene scene = LevelHost::Scene(visualizer);
        scene.match3Container = &platform::Object::Make("Board");
        scene.cameraShaker = &platform::Object::Make("Shaker").Add<board_view::BoardShaker>(*scene.match3Container);
        return scene;
    }
};

}  // namespace board_window
