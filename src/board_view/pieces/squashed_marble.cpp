/*
 * Squashes a marble when it is picked up or put down and brings it back to rest. Each animation
 * chains four scale steps from a table, ending at scale 1, and runs a movement of the scale
 * container beside them. The finished sequence goes to ReplaceScaleSequence, and
 * disableTransformTweens turns all of this off.
 */
#include "board_view/pieces/squashed_marble.h"

#include <array>

namespace board_view {
namespace {

struct ScaleStep {
    Vector2 scale;
    double duration;
};
constexpr std::array PickedUp{ScaleStep{{1.2, 0.8}, 0.03}, ScaleStep{{0.8, 1.3}, 0.09}, ScaleStep{{1.08, 0.92}, 0.09},
                              ScaleStep{{1, 1}, 0.09}};
constexpr std::array PutDown{ScaleStep{{1.1, 0.9}, 0.06}, ScaleStep{{0.95, 1.05}, 0.12}, ScaleStep{{1.02, 0.98}, 0.18},
                             ScaleStep{{1, 1}, 0.04}};

platform::Sequence Squash(Object& object, const std::array<ScaleStep, 4>& steps) {
    platform::Sequence squash;
    for (const ScaleStep& step : steps) squash.Append(platform::ScaleTo(object, step.scale).Over(step.duration));
    return squash;
}

}  // namespace

void SquashedMarble::AnimateSelectionScale() {
    if (disableTransformTweens) return;
    platform::Sequence squash = Squash(ScaleContainer(), PickedUp);
    // Inserted at 0, the jump runs beside the steps: it takes 0.18 of the 0.03 + 3 * 0.09 = 0.3
    // seconds that they last.
    squash.Insert(0, platform::Jump(ScaleContainer(), {}, 0.5).Over(0.18));
    ReplaceScaleSequence(squash);
}

void SquashedMarble::AnimateNormalScale() {
    if (disableTransformTweens) return;
    platform::Sequence squash = Squash(ScaleContainer(), PutDown);
    squash.Insert(0, platform::MoveTo(ScaleContainer(), {}).Over(0.1));
    ReplaceScaleSequence(squash);
}

void SquashedMarble::ComeToRest() {
    if (disableTransformTweens) return;
    ResetScaleTween();
    Object& scaled = ScaleContainer();
    if (scaled.Scale() == Vector2{1, 1}) return;
    platform::Sequence back;
    back.Insert(0, platform::ScaleTo(scaled, 1).Over(0.1));
    back.Insert(0, platform::MoveTo(scaled, {}).Over(0.1));
    ReplaceScaleSequence(back);
}

}  // namespace board_view
