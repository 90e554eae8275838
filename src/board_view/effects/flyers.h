#pragma once

#include "board_view/effects/m3_effect.h"
#include "engine/model/board_entities.h"
#include "engine/ports/m3_effect.h"
#include "platform/tween.h"

namespace engine {
class ViewReports;
}

namespace board_view {

// What the visualizer asks of the things that cross the board.

class M3BaseRayEffect : public M3Effect {
public:
    virtual void SetEmittersActive(bool) {}
    void SetMove(platform::Sequence move) { MoveSequence = std::move(move); }
    void PlayMove() const { MoveSequence.Play(); }
    void OnDespawned() override {
        MoveSequence.Kill();
        M3Effect::OnDespawned();
    }

private:
    platform::Sequence MoveSequence;
};

class M3BaseFirefly : public views::View, public platform::PoolListener {
public:
    virtual void Show(double /*duration*/) {}
    virtual void StartRandomFloat() {}
    virtual void StopRandomFloat() {}
    virtual void ChangeToTrail(double /*angle*/, double /*startLength*/) {}
    virtual void Hide() {}
    virtual void ShowParticles() {}
};

// A ray that is laid ball by ball from a lightning to its target.
class M3BaseLightingLine : public views::View, public platform::PoolListener {
public:
    struct Way {
        const engine::M3Element& target;
        platform::Vector2 from;
        std::function<platform::Vector2()> to;  // where the target is by now: it may fall
        double delay = 0;
        bool isHorizontal = false;
        engine::M3ElementKind extra = engine::M3ElementKind::None;  // the bonus whose icon it leaves
        std::function<void(engine::LightingLineRef icon)> leave = {};
    };
    virtual double Show(const Way&) { return 0; }  // how much later the strike comes because of it
    virtual void Hide() {}
};

// A word of praise over the board.
class M3BaseAwesomeWord : public M3Effect {
public:
    // Shows a word in front of flashes that fill the screen, and reports which word it is and when it is gone.
    virtual void Config(engine::ViewReports&, [[maybe_unused]] platform::Vector2 screenInWorld) {}
};

}  // namespace board_view
