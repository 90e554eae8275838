#pragma once

#include <functional>
#include <optional>

#include "engine/model/special_elements.h"
#include "engine/ports/visuals/visuals.h"
#include "platform/tween.h"
#include "platform/vector2.h"

namespace engine {

struct Arrival {
    double time = 0;
};

// A half of a heart that moves to its next way point, or hits what stands there.
struct HeartStep {
    M3Element& half;
    Position from;
    Position to;
    const M3HeartsLine& endLine;     // the way point where it stands
    const M3HeartsLine& targetLine;  // the next way point
    double delay;
    M3Direction direction;
};

// Pieces that fall, slide, pass through portals and ride on belts. A tween that is answered belongs to the engine,
// which decides when it plays.
class MotionVisuals : public virtual Visuals {
public:
    virtual platform::Tween CreateElementMoveTween(M3Element&, double /*duration*/, platform::Vector2 /*target*/,
                                                   int /*sortRow*/, platform::Ease, bool /*changeSortOrder*/) {
        return {};
    }
    virtual bool StartSpiralMoveCoroutine(M3Element&, double /*duration*/, platform::Vector2 /*target*/, int /*row*/) {
        return false;
    }
    virtual platform::Tween CreateJumpBeforeDropTween(M3Element&, platform::Vector2 /*offset*/) { return {}; }
    virtual platform::Tween CreateElementSpawnAnimation(M3Element&, Position /*from*/, double /*duration*/) {
        return {};
    }
    virtual void AnimateFalling(M3Element&, double /*delay*/, bool /*afterSlide*/) {}
    virtual void AnimateSlide(M3Element&, M3DropType, double /*delay*/) {}
    virtual void AnimateFallBounce(M3Element&, double /*delay*/) {}
    virtual void AnimateFallEnd(M3Element&) {}  // reads how the piece fell, so it comes before the piece forgets

    // Portals and belts.
    virtual std::function<void()> CreateTeleportOutTween(M3Element&, double /*duration*/) { return nullptr; }
    virtual std::optional<Arrival> AnimateTeleportIn(M3Element&, M3Cell&, M3Direction, double /*duration*/,
                                                     double /*delay*/) {
        return std::nullopt;
    }
    virtual void AnimateTeleportOut(Position, M3Direction, double /*delay*/) {}
    virtual void HandleTeleportedElement(M3Element&, double /*delay*/, M3Cell& /*from*/) {}
    virtual void AnimateConveyorTurn() {}

    // Hearts.
    virtual bool HasHalfHeartView(const M3Element&) const { return false; }
    virtual void AnimateHeartSwap(const HeartStep&) {}
    virtual double AnimateHeartSwapScale(M3Element&, double scaleDuration, double scaleDelay) {
        return scaleDelay + scaleDuration;  // when it is back at full size
    }
    virtual double AnimateHeartConnect(const HeartStep&, M3Element& /*other*/, bool /*isHead*/) { return 0; }
    virtual void AnimateHeartDamage(const HeartStep&) {}
};

}  // namespace engine
