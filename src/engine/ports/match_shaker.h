#pragma once

#include "engine/ports/camera_shaker_base.h"
#include "platform/object.h"
#include "platform/tween.h"

namespace engine {

// Shakes the board itself, whatever the reason. One shake runs at a time.
class MatchShaker : public platform::Component, public CameraShakerBase {
public:
    explicit MatchShaker(platform::Object& board) : Board(board) {}

    void Animate(ShakeReason) override {
        if (currentShake.IsAlive()) return;
        currentShake = platform::Shake(Board, {Stregnth, Stregnth}, Vibrato).Over(Duration).Play();
    }
    void ResetShake() override { currentShake.Finish(); }  // the board is back in its place at once

    double Duration = 0.5;
    double Stregnth = 0.05;
    int Vibrato = 10;

private:
    platform::Object& Board;
    platform::Tween currentShake;
};

}  // namespace engine
