/*
 * Builds the pushes and bounces of a piece from configured recipes. CreateTween and GetDuration
 * pass the call to whichever recipe the variant holds, and the config picks the push for a bonus.
 * Bounces are sequences of timed callbacks that hold the view by reference, so the view must
 * outlive them.
 */
#include "engine/ports/tween_factories.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/model/directions.h"
#include "platform/object.h"

namespace engine {
namespace {

// The vertical part wins: (1, -1) gives Down. Without any gravity the answer is Right.
M3Direction DirectionOf(platform::Vector2 gravity) {
    if (gravity.y != 0) return gravity.y < 0 ? M3Direction::Down : M3Direction::Up;
    return gravity.x < 0 ? M3Direction::Left : M3Direction::Right;
}

// Moves the point about which the picture is scaled. The picture itself stays in place.
void SetPivot(TweenedView& view, platform::Vector2 pivot) {
    // Equal and opposite shifts cancel out: a pivot of (0, -0.5) moves one by -0.5 and the other
    // by +0.5. They add to the present positions, so a second call without a reset doubles them.
    view.ElemView().SetPosition(view.ElemView().Position() + pivot);
    view.ScaleContainer().SetPosition(view.ScaleContainer().Position() - pivot);
}

// Sets both to zero instead of undoing the shift, so it relies on zero being their place at rest.
void ResetPivot(TweenedView& view) {
    view.ElemView().SetPosition({});
    view.ScaleContainer().SetPosition({});
}

}  // namespace

platform::Tween PunchMoveTween::Create(TweenedView& view, platform::Vector2 value) const {
    return platform::Punch(view.PushTrans(), Rotate(Direction, value * Multiplier), Vibrato, Elasticity)
        .Over(Duration)
        .With(Easing);
}

platform::Sequence ScaleBounceTween::Create(TweenedView& view, platform::Vector2 gravity) const {
    platform::Sequence bounce;
    bounce.SetTarget(view.PushTrans());
    double time = 0;
    for (const ScaleBounceData& step : Steps) {
        // Steps are written for vertical gravity. Sideways gravity swaps the axes: (1.2, 0.8)
        // becomes (0.8, 1.2).
        const platform::Vector2 scale = gravity.x == 0 ? step.Scale : platform::Vector2{step.Scale.y, step.Scale.x};
        bounce.Insert(time, [&view, scale, duration = step.Duration] { view.AnimateFallBounce(scale, duration); });
        // The move starts together with the scaling of its step. The step is copied into the
        // callback, which runs after this loop has ended.
        if (step.needToChangePos)
            bounce.Insert(time, [&view, step] {
                platform::MoveTo(view.ElemView(), step.Position).Over(step.Duration).With(step.moveEase).Play();
            });
        time += step.Duration + step.Delay;
    }
    return bounce;
}

// Counts the delay after the last step too: steps of 0.1 and 0.2, each with a delay of 0.05, give
// 0.4.
double ScaleBounceTween::GetDuration() const {
    double duration = 0;
    for (const ScaleBounceData& step : Steps) duration += step.Duration + step.Delay;
    return duration;
}

platform::Sequence ScalePivotBounceTween::Create(TweenedView& view, platform::Vector2 gravity) const {
    platform::Sequence bounce = ScaleBounceTween::Create(view, gravity);
    const platform::Vector2 pivot = Rotate(DirectionOf(gravity), PivotOffset);
    // The pivot is shifted for the length of the bounce only; the reset below has to follow, or
    // the next bounce would start from shifted positions.
    bounce.Insert(0, [&view, pivot] { SetPivot(view, pivot); });
    bounce.Insert(GetDuration(), [&view] { ResetPivot(view); });
    return bounce;
}

// Goes out by the scaled value and returns, so the view ends where it began.
platform::Tween BombPushNormal::Create(TweenedView& view, platform::Vector2 value) const {
    return platform::MoveBy(view.PushTrans(), value * Multiplier)
        .Over(Duration)
        .With(Easing)
        .Loop(2, platform::LoopKind::ThereAndBack);
}

// The return type is spelled out because recipes may return a Tween or a Sequence, and a visit
// needs one type for all. The value means gravity to a bounce and a push vector to a push.
platform::Tween CreateTween(const TweenFactory& factory, TweenedView& view, platform::Vector2 value) {
    return std::visit([&](const auto& recipe) -> platform::Tween { return recipe.Create(view, value); }, factory);
}

double GetDuration(const TweenFactory& factory) {
    return std::visit([](const auto& recipe) { return recipe.GetDuration(); }, factory);
}

// The result refers to a slot of this config and lives as long as it does. A kind outside the
// table gets the shared default slot.
const TweenFactoriesConfig::Slot& TweenFactoriesConfig::GetFactoryForDestroyPush(M3ElementKind bonus) const {
    static constexpr std::array Pushes{
        std::pair{M3ElementKind::EvoBomb2, &TweenFactoriesConfig::EvoBomb2Push},
        std::pair{M3ElementKind::EvoBomb3, &TweenFactoriesConfig::EvoBomb3Push},
        std::pair{M3ElementKind::EvoBomb4, &TweenFactoriesConfig::EvoBomb4Push},
        std::pair{M3ElementKind::Spring, &TweenFactoriesConfig::LinePush},
        std::pair{M3ElementKind::Kite, &TweenFactoriesConfig::KitePush},
    };
    // Static because a reference to it is returned; a plain local would be gone by then.
    static const Slot none;
    const auto found = std::ranges::find(Pushes, bonus, [](const auto& push) { return push.first; });
    return found == Pushes.end() ? none : this->*found->second;
}

}  // namespace engine
