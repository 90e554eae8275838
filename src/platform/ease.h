/*
 * Names the easing curves and declares the function that evaluates one of them.
 */
#pragma once

namespace platform {

// The values serve as indices into the table of curves, so a change of order must be made there
// too.
enum class Ease : unsigned char {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InCirc,
    OutCirc,
    InOutCirc,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    OutBounce,
    OutElastic,
    InOutFlash,  // out and back within one pass
};

double Eased(Ease ease, double progress);

}  // namespace platform
