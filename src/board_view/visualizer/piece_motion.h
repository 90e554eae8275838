#pragma once

#include <array>
#include <map>

#include "board_view/visualizer/piece_building.h"
#include "engine/ports/visuals/motion_visuals.h"

namespace board_view {

class M3BaseHeartView;

// Pieces that fall, slide, land, enter, jump, pass through portals and are stirred by the brush.
class PieceMotion : public virtual PieceBuilding, public virtual engine::MotionVisuals {
public:
    PieceMotion();

    platform::Tween CreateElementMoveTween(M3Element& element, double duration, Vector2 target, int sortRow, Ease ease,
                                           bool changeSortOrder) override;
    platform::Tween CreateElementMergeSequence(const engine::ElementList& elements, Position target, double duration,
                                               Ease ease);  // all glide to the target, and their views stay
    platform::Tween CreateScaleElementTween(M3Element& element, double duration, double scale) const;
    bool StartSpiralMoveCoroutine(M3Element& element, double duration, Vector2 target, int row) override;
    platform::Tween CreateJumpBeforeDropTween(M3Element& element, Vector2 offset) override;
    platform::Tween CreateElementSpawnAnimation(M3Element& element, Position from, double duration) override;
    void AnimateFalling(M3Element& element, double delay, bool afterSlide) override;
    void AnimateSlide(M3Element& element, engine::M3DropType dropType, double delay) override;
    void AnimateFallBounce(M3Element& element, double delay) override;
    void AnimateFallEnd(M3Element& element) override;

    std::function<void()> CreateTeleportOutTween(M3Element& element, double duration) override;
    std::optional<engine::Arrival> AnimateTeleportIn(M3Element& element, M3Cell& to, engine::M3Direction direction,
                                                     double duration, double delay) override;
    void AnimateTeleportOut(Position at, engine::M3Direction gravity, double delay) override;
    void HandleTeleportedElement(M3Element& element, double delay, M3Cell& from) override;

protected:
    static int RaisedOrder(int row, int column);  // as if the piece stood five rows further in front

private:
    Object& EntranceTo(Position square, Position from);
    // A motion that is built now and begins at its time, beside the timeline.
    void PlayAt(double delay, platform::Sequence motion) const;
    void AnimateSlideBounce(M3Element& element, double delay);
    void Bounce(M3Element& element, double delay, const engine::TweenFactoriesConfig::Slot& factory, Vector2 push);
    void GiveWay(Position below, double delay, Vector2 down);
    void PlayBounceSound(const M3Element& element, double delay) const;
    platform::Routine Spiral(Spawned<M3ElementView> view, double duration, Vector2 target, int row, int column);

    std::map<std::array<int, 4>, Object*> entrances;  // by their square and the one beyond the edge
    platform::Subscription onCleared;
};

}  // namespace board_view
