#pragma once

#include "engine/ports/match_shaker.h"
#include "plain_game/level_host.h"

namespace board_window {

// The stronger the blow, the more it shakes the board.
class BoardShaker : public engine::MatchShaker {
public:
    using MatchShaker::MatchShaker;

    void Animate(engine::ShakeReason reason) override {
        Stregnth = StrengthOf(reason);
        MatchShaker::Animate(reason);
    }

private:
    static double StrengthOf(engine::ShakeReason reason) {
        switch (reason) {
            case engine::ShakeReason::Evobomb3:
                return 0.06;
            case engine::ShakeReason::Evobomb4:
                return 0.09;
            case engine::ShakeReason::Combo:
                return 0.13;
            default:
                return 0.035;
        }
    }
};

// A host whose board can be shaken.
struct ShakenHost : plain_game::LevelHost {
    using LevelHost::LevelHost;

    engine::MatchScene Scene(engine::MatchVisualizerBase& visualizer) override {
        engine::MatchScene scene = LevelHost::Scene(visualizer);
        scene.match3Container = &platform::Object::Make("Board");
        scene.cameraShaker = &platform::Object::Make("Shaker").Add<BoardShaker>(*scene.match3Container);
        return scene;
    }
};

}  // namespace board_window
