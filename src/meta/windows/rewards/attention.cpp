/*
 * Builds and starts two scale animations, each beginning and ending a round at full size, and
 * hands the running tween to the caller.
 */
#include "meta/windows/rewards/attention.h"

#include <utility>

namespace meta {

platform::Tween BounceOnce(platform::Object& button, std::function<void()> onDone) {
    constexpr double Step = 0.1;
    // An earlier tween may have been killed halfway and have left another size.
    button.SetScale(1);
    platform::Sequence bounce;
    bounce.Append(platform::ScaleTo(button, 1.2).Over(Step).With(platform::Ease::OutQuad));
    for (const double scale : {0.92, 1.05, 1.0})
        bounce.Append(platform::ScaleTo(button, scale).Over(Step).With(platform::Ease::InOutCubic));
    return bounce.OnComplete(std::move(onDone)).Play();
}

platform::Tween BeatOn(platform::Object& button) {
    constexpr double Beat = 0.5;
    button.SetScale(1);
    platform::Sequence beat;
    // Ending at 1, where it began, lets each round of two half-second beats follow the last
    // without a jump.
    for (const double scale : {0.9, 1.0}) beat.Append(platform::ScaleTo(button, scale).Over(Beat));
    return beat.Loop(platform::Endless).Play();
}

}  // namespace meta
