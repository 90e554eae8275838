/*
 * Gathers the lengths, delays, distances, scales and easings that board animations can be tuned
 * with, on top of the timings inherited from PresentationTimings. It is plain public data with no
 * checks of its own, so a caller gets whatever number was last put in. The initializers are the
 * values of an object that nothing else has filled in.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/ports/visuals/visuals.h"
#include "platform/color.h"
#include "platform/ease.h"
#include "platform/stage/curve.h"
#include "platform/vector2.h"

namespace board_view {

using platform::Ease;
using platform::Vector2;

// The numbers of the board's choreography, in seconds, board units and degrees.
struct VisualizerSettings : engine::PresentationTimings {
    // The reference is not const: a caller that wants to vary a number only for itself should copy
    // the settings first.
    static VisualizerSettings& Instance();  // as content/settings/visualizer_settings.json has them

    double SlideRotation = 2;
    double SlideBounceRotation1 = 0;
    double SlideRotationDuration = 0.2;
    int MaxCellsMultiplier = 2;
    Ease jumpEase = Ease::OutQuad;
    double TeleportInAddPos = -0.9;

    double shovelHitDelay = 0.67;
    double shovelThrowDelay = 1.33;

    // Each of the three channels is 167/255, an even grey, and the alpha of 1 makes it opaque.
    platform::Color darklightColor{0.654902F, 0.654902F, 0.654902F, 1};
    double darklightDuration = 0.1;

    // In the curve below, the piece is 0.12 from its place after 0.15 s and back on it 0.25 s
    // later, so both steps take 0.4 s together.
    double gravityShiftElementDelay = 0.3;
    // How long each step of the shift takes, and how far from its place the piece then is.
    std::vector<stage::Curve::Key> gravityShiftCurve{{0.15, 0.12}, {0.25, 0}};
    double cullingBoundsOffset = 6;

    double DamageImpulseTime = 0.5;
    double MarbleDestroyTime = 0.25;
    double fireflyScaleDuration = 0.34;
    double fireflyMoveDuration = 0.3;
    double bushAppearDuration = 0.4333333;

    double KiteTrajectoryDeltaPercent = 0.3;
    bool KiteShadowIsOn = false;
    Vector2 KiteShadowOffset{};
    Ease kiteFlyEase = Ease::InQuad;
    double kiteFlyDuration = 1.2;
    double HoneyPotKiteFlyDuration = 1;

    int LineEffectCellsCount = 20;
    double LineEffectStopDuration = 1;

    // The down, up and down moves add up to 0.067 + 0.1 + 0.267 = 0.434 s. The fade has the same
    // 0.267 s as the last fall but is a number of its own, so changing one leaves the other as it
    // was.
    double CupcakeFlyDownFirstDuration = 0.067;
    double CupcakeFlyDownFirstYOffset = -0.12;
    Vector2 CupcakeScaleFirst{1.02, 0.96};
    Ease CupcakeFlyDownFirstEase = Ease::Linear;
    double CupcakeFlyUpDuration = 0.1;
    double CupcakeFlyUpYOffset = 0.26;
    Ease CupcakeFlyUpEase = Ease::InOutQuad;
    Vector2 CupcakeScaleSecond{1, 1};
    double CupcakeFlyDownDuration = 0.267;
    double CupcakeFlyDownYOffset = -1.68;
    Vector2 CupcakeScaleThird{0.96, 1.04};
    Ease CupcakeFlyDownEase = Ease::InQuart;
    double CupcakeFlyFadeDelay = 0;
    double CupcakeFlyFadeDuration = 0.267;

    Ease MergeEase = Ease::InCubic;
    double MergeFadeAmount = 0.65;
    Ease MergeFadeEase = Ease::InCubic;
    std::string MergeLayer = "Bonus Merge Target";

    Ease SwapEase = Ease::Linear;
    double SwapDuration = 0.2;
    Vector2 SwapScaleDelta{0.3, 0.3};

    double TurnHighlightingDelay = 1;
    double TurnSuperBonusNextHighlightDelay = 1;
    double TurnSuperBonusHighlightRepeatDelay = 5;
    double TurnHighlightDuration = 0.6;
    double TurnHighlightRepeatDelay = 2;
};

}  // namespace board_view
