/*
 * Declares the animations of heart halves and of conveyor belts that the engine asks for through
 * MotionVisuals. The engine passes steps with delays, and the methods that return a double answer
 * with the time at which their animation is done.
 */
#pragma once

#include "board_view/visualizer/cell_building.h"
#include "engine/ports/visuals/motion_visuals.h"

namespace board_view {

class M3BaseHeartView;

// The two halves of a heart on their way to each other, and the belts.
class HeartChains : public virtual CellBuilding, public virtual engine::MotionVisuals {
public:
    // The answer is false both for a piece without a view and for a piece of another kind.
    bool HasHalfHeartView(const M3Element& element) const override { return HalfOf(element) != nullptr; }
    void AnimateHeartSwap(const engine::HeartStep& step) override;
    double AnimateHeartSwapScale(M3Element& element, double scaleDuration, double scaleDelay) override;
    double AnimateHeartConnect(const engine::HeartStep& step, M3Element& other, bool isHead) override;
    void AnimateHeartDamage(const engine::HeartStep& step) override;
    void AnimateConveyorTurn() override;

private:
    M3BaseHeartView* HalfOf(const M3Element& element) const;
    M3BaseHeartView* WayOf(const engine::M3HeartsLine& way) const;
    // The template's body is in the .cpp, so it can be used there and not from other files.
    template <typename Deed>
    void WithHalf(const M3Element& element, double delay, Deed deed) const;
    void SetOrder(const M3Element& element, Position likeAt) const;
    void ShowWholeHeart(const M3Element& half, const M3Element& other);
    void ShowHeartTailEffect(const engine::HeartStep& step, double delay, double duration);
};

}  // namespace board_view
