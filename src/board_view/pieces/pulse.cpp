/*
 * Runs two sequences side by side, one for size and one for opacity, with the same timing: 0.1 out
 * and 0.5 back.
 */
#include "board_view/pieces/pulse.h"

namespace board_view {

void PlayPulse(platform::Object& shrinking, stage::SpriteView& paling) {
    constexpr double There = 0.1, Back = 0.5;
    // Finishes a pulse still under way, so that quick losses don't pile up.
    platform::CompleteTweensOf(shrinking);
    platform::CompleteTweensOf(paling);
    platform::Sequence size;
    size.Append(platform::ScaleTo(shrinking, 0.9).Over(There));
    size.Append(platform::ScaleTo(shrinking, 1).Over(Back));
    size.Play();
    platform::Sequence tone;
    tone.Append(platform::Fade(paling, 0.7).Over(There));
    tone.Append(platform::Fade(paling, 1).Over(Back));
    tone.Play();
}

}  // namespace board_view
