#pragma once

#include <array>

#include "board_view/pieces/m3_base_view.h"

namespace board_view {

// Up, down and, mostly, up once more, lower; tilted to a side by chance.
struct Hop {
    double least;
    double most;
    std::array<double, 3> tilts{};  // in degrees: at the top, on the ground, at the second top
    bool isDouble = true;
    double growth = 0;  // at the top
};
inline constexpr Hop Jolt{.least = 0.35, .most = 0.45, .tilts = {3.5, 2, -2.6}, .growth = 0.1};
inline constexpr Hop JoltWithoutGrowth{.least = 0.35, .most = 0.45, .tilts = {3.5, 2, -2.6}};
inline constexpr Hop Bounce{.least = 0.15, .most = 0.2, .tilts = {2, 0.7, -1}};
inline constexpr Hop StoneHop{.least = 0.1, .most = 0.2, .isDouble = false};

platform::Sequence MakeHop(Object& moved, const Hop& hop);

// What stands in the way: it jolts when it is hurt, and bounces when it lands.
template <typename Contract>
class HoppingView : public Contract {
public:
    void AnimateDamageTo(int lives) override {
        Contract::AnimateDamageTo(lives);
        if (!damageSequence.IsPlaying()) Play(damageSequence, OwnJolt());
    }
    void AnimateInteractiveAction() override {
        if (!bounceSequence.IsPlaying()) Play(bounceSequence, OwnBounce());
    }
    void AnimateFallBounce(Vector2, double) override { Play(bounceSequence, OwnBounce()); }
    void AnimateFall() override {
        Contract::AnimateFall();
        this->ScaleContainer().SetPosition({});
        this->ScaleContainer().SetScale(1);
    }
    void OnDespawned() override {
        Contract::OnDespawned();
        StopHops();
    }

protected:
    void Destroyed() override {
        Contract::Destroyed();
        StopHops();
    }

    virtual Hop OwnJolt() const { return Jolt; }
    virtual Hop OwnBounce() const { return Bounce; }

    void Play(platform::Sequence& slot, const Hop& hop) {
        slot.Kill();
        slot = MakeHop(this->ScaleContainer(), hop);
        slot.Play();
    }
    void StopHops() {
        damageSequence.Kill();
        bounceSequence.Kill();
    }

    platform::Sequence damageSequence;
    platform::Sequence bounceSequence;
};

}  // namespace board_view
