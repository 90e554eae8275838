/*
 * Computes easing curves for a progress from 0 to 1. The basic curves are mostly written in their
 * "in" form, from which Out and InOut derive others by mirroring. Eased picks the function from a
 * table, using the value of the Ease as the index, so table and enum must keep the same order.
 */
#include "platform/ease.h"

#include <array>
#include <cmath>
#include <numbers>

namespace platform {
namespace {

using Curve = double (*)(double);

double Linear(double p) { return p; }
double Sine(double p) { return 1 - std::sin((1 - p) * std::numbers::pi / 2); }
double Quad(double p) { return p * p; }
double Cubic(double p) { return p * p * p; }
double Quart(double p) { return p * p * p * p; }
double Circ(double p) { return 1 - std::sqrt(1 - p * p); }
// The formula alone would start at about 0.001 instead of 0.
double Expo(double p) { return p <= 0 ? 0 : std::exp2(10 * (p - 1)); }
double Back(double p) { return p * p * (p + 1.70158 * (p - 1)); }  // swings back by a tenth first

// Four parabolas that meet at 1 where t is 4, 8 and 10, with ever shallower dips between them:
// down to 0.75 at t = 6, 0.9375 at 9 and 0.984375 at 10.5.
double Bounce(double p) {
    if (p >= 1) return 1;
    const double t = p * 11;
    if (t < 4) return t * t / 16;
    if (t < 8) return (t - 6) * (t - 6) / 16 + 0.75;
    if (t < 10) return (t - 9) * (t - 9) / 16 + 0.9375;
    return (t - 10.5) * (t - 10.5) / 16 + 0.984375;
}

double Elastic(double p) {
    // The ends are returned as they are, because at p = 1 the formula gives about 1.0005.
    if (p <= 0 || p >= 1) return p;
    return 1 + std::exp2(-10 * p) * std::sin((p * 10 - 0.75) * 2 * std::numbers::pi / 3);
}

template <Curve In>
double Out(double p) {
    // Plays the curve backwards from its end: Out<Quad> at 0.25 is 1 - 0.75 * 0.75 = 0.4375.
    return 1 - In(1 - p);
}

template <Curve In>
double InOut(double p) {
    // Each half runs at double speed and half height: InOut<Quad> gives 0.125 at 0.25 and 0.875 at
    // 0.75.
    return p < 0.5 ? In(2 * p) / 2 : 1 - In(2 - 2 * p) / 2;
}

// The argument climbs to 1 at p = 0.5 and falls again, so this curve ends at 0.
double Flash(double p) { return InOut<Quad>(1 - std::abs(2 * p - 1)); }

struct EasingCurve {
    Ease ease;
    Curve curve;
};

constexpr std::array curves = {
    EasingCurve{Ease::Linear, Linear},
    EasingCurve{Ease::InSine, Sine},
    EasingCurve{Ease::OutSine, Out<Sine>},
    EasingCurve{Ease::InOutSine, InOut<Sine>},
    EasingCurve{Ease::InQuad, Quad},
    EasingCurve{Ease::OutQuad, Out<Quad>},
    EasingCurve{Ease::InOutQuad, InOut<Quad>},
    EasingCurve{Ease::InCubic, Cubic},
    EasingCurve{Ease::OutCubic, Out<Cubic>},
    EasingCurve{Ease::InOutCubic, InOut<Cubic>},
    EasingCurve{Ease::InQuart, Quart},
    EasingCurve{Ease::OutQuart, Out<Quart>},
    EasingCurve{Ease::InOutQuart, InOut<Quart>},
    EasingCurve{Ease::InCirc, Circ},
    EasingCurve{Ease::OutCirc, Out<Circ>},
    EasingCurve{Ease::InOutCirc, InOut<Circ>},
    EasingCurve{Ease::InExpo, Expo},
    EasingCurve{Ease::OutExpo, Out<Expo>},
    EasingCurve{Ease::InOutExpo, InOut<Expo>},
    EasingCurve{Ease::InBack, Back},
    EasingCurve{Ease::OutBack, Out<Back>},
    EasingCurve{Ease::InOutBack, InOut<Back>},
    EasingCurve{Ease::OutBounce, Bounce},
    EasingCurve{Ease::OutElastic, Elastic},
    EasingCurve{Ease::InOutFlash, Flash},
};

// Stops the build when a row is out of place. It walks the rows only, so a value added at the end
// of Ease needs its row as well.
static_assert([] {
    for (std::size_t i = 0; i < curves.size(); ++i)
        if (curves[i].ease != static_cast<Ease>(i)) return false;
    return true;
}());

}  // namespace

// Progress isn't clamped, and the Circ curves give NaN when it leaves the range far enough to make
// their square root negative.
double Eased(Ease ease, double progress) { return curves[static_cast<std::size_t>(ease)].curve(progress); }

}  // namespace platform
