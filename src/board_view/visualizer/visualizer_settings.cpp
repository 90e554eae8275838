/*
 * Ties the visualizer's settings to their names in JSON and gives access to one shared set of
 * them. The JsonMembers specializations pair a key with a pointer to a field, first for the small
 * types, then for the engine's timings, and last for VisualizerSettings, which takes the timings
 * in. Instance leads to Settings, and that to the shared object. The order matters: a
 * specialization must be declared before the first use that would instantiate the general
 * template, so the parts come before the whole and Instance comes last.
 */
#include "board_view/visualizer/visualizer_settings.h"

#include "platform/shared_settings.h"

namespace platform {

using board_view::VisualizerSettings;
using engine::PresentationTimings;

// The string is the key in the data and the pointer is the field in the code. Renaming a field
// leaves the data readable as long as its string stays as it is.
template <>
constexpr auto JsonMembers<Color> = std::tuple{JsonMember{"r", &Color::r}, JsonMember{"g", &Color::g},
                                               JsonMember{"b", &Color::b}, JsonMember{"a", &Color::a}};

// A key of a curve is described by its time and value alone. A further field would not be carried
// by JSON until it is listed here.
template <>
constexpr auto JsonMembers<stage::Curve::Key> =
    std::tuple{JsonMember{"time", &stage::Curve::Key::time}, JsonMember{"value", &stage::Curve::Key::value}};

// These belong to the engine's type and are listed apart from the visualizer's own, so the list
// can be used for either. PieceMotion reads FallStartEase from the same settings object as
// SlideRotation, though the two are listed in different places.
template <>
constexpr auto JsonMembers<PresentationTimings> =
    std::tuple{JsonMember{"DamageTime", &PresentationTimings::DamageTime},
               JsonMember{"rayCellFlyDuration", &PresentationTimings::rayCellFlyDuration},
               JsonMember{"fireflyYPosAdd", &PresentationTimings::fireflyYPosAdd},
               JsonMember{"HeartSwapAnimDuration", &PresentationTimings::HeartSwapAnimDuration},
               JsonMember{"HeartSwapMoveDuration", &PresentationTimings::HeartSwapMoveDuration},
               JsonMember{"HeartSwapMoveDelay", &PresentationTimings::HeartSwapMoveDelay},
               JsonMember{"HeartConnectDynamicDuration", &PresentationTimings::HeartConnectDynamicDuration},
               JsonMember{"HeartConnectDynamicMoveDuration", &PresentationTimings::HeartConnectDynamicMoveDuration},
               JsonMember{"HeartConnectDynamicMoveDelay", &PresentationTimings::HeartConnectDynamicMoveDelay},
               JsonMember{"HeartDamageTimingDelay", &PresentationTimings::HeartDamageTimingDelay},
               JsonMember{"HeartDamageAnimDuration", &PresentationTimings::HeartDamageAnimDuration},
               JsonMember{"FallStartEase", &PresentationTimings::FallStartEase}};

// JsonMembersWith joins the timings above to the fields below, so a timing must not be listed here
// a second time. A new field needs its own entry to be tied to the data, spelled as the data
// spells it: capitals are mixed, as in jumpEase and SwapEase. PieceMotion sets limits on some
// values: MaxCellsMultiplier must be at least 1, TeleportInAddPos at most the height of a cell,
// and a SlideRotationDuration of 0 leaves out the tilt on landing.
template <>
constexpr auto JsonMembers<VisualizerSettings> = JsonMembersWith<PresentationTimings>(
    JsonMember{"SlideRotation", &VisualizerSettings::SlideRotation},
    JsonMember{"SlideBounceRotation1", &VisualizerSettings::SlideBounceRotation1},
    JsonMember{"SlideRotationDuration", &VisualizerSettings::SlideRotationDuration},
    JsonMember{"MaxCellsMultiplier", &VisualizerSettings::MaxCellsMultiplier},
    JsonMember{"jumpEase", &VisualizerSettings::jumpEase},
    JsonMember{"TeleportInAddPos", &VisualizerSettings::TeleportInAddPos},
    JsonMember{"shovelHitDelay", &VisualizerSettings::shovelHitDelay},
    JsonMember{"shovelThrowDelay", &VisualizerSettings::shovelThrowDelay},
    JsonMember{"darklightColor", &VisualizerSettings::darklightColor},
    JsonMember{"darklightDuration", &VisualizerSettings::darklightDuration},
    JsonMember{"gravityShiftElementDelay", &VisualizerSettings::gravityShiftElementDelay},
    JsonMember{"gravityShiftCurve", &VisualizerSettings::gravityShiftCurve},
    JsonMember{"cullingBoundsOffset", &VisualizerSettings::cullingBoundsOffset},
    JsonMember{"DamageImpulseTime", &VisualizerSettings::DamageImpulseTime},
    JsonMember{"MarbleDestroyTime", &VisualizerSettings::MarbleDestroyTime},
    JsonMember{"fireflyScaleDuration", &VisualizerSettings::fireflyScaleDuration},
    JsonMember{"fireflyMoveDuration", &VisualizerSettings::fireflyMoveDuration},
    JsonMember{"bushAppearDuration", &VisualizerSettings::bushAppearDuration},
    JsonMember{"KiteTrajectoryDeltaPercent", &VisualizerSettings::KiteTrajectoryDeltaPercent},
    JsonMember{"KiteShadowIsOn", &VisualizerSettings::KiteShadowIsOn},
    JsonMember{"KiteShadowOffset", &VisualizerSettings::KiteShadowOffset},
    JsonMember{"kiteFlyEase", &VisualizerSettings::kiteFlyEase},
    JsonMember{"kiteFlyDuration", &VisualizerSettings::kiteFlyDuration},
    JsonMember{"HoneyPotKiteFlyDuration", &VisualizerSettings::HoneyPotKiteFlyDuration},
    JsonMember{"LineEffectCellsCount", &VisualizerSettings::LineEffectCellsCount},
    JsonMember{"LineEffectStopDuration", &VisualizerSettings::LineEffectStopDuration},
    JsonMember{"CupcakeFlyDownFirstDuration", &VisualizerSettings::CupcakeFlyDownFirstDuration},
    JsonMember{"CupcakeFlyDownFirstYOffset", &VisualizerSettings::CupcakeFlyDownFirstYOffset},
    JsonMember{"CupcakeScaleFirst", &VisualizerSettings::CupcakeScaleFirst},
    JsonMember{"CupcakeFlyDownFirstEase", &VisualizerSettings::CupcakeFlyDownFirstEase},
    JsonMember{"CupcakeFlyUpDuration", &VisualizerSettings::CupcakeFlyUpDuration},
    JsonMember{"CupcakeFlyUpYOffset", &VisualizerSettings::CupcakeFlyUpYOffset},
    JsonMember{"CupcakeFlyUpEase", &VisualizerSettings::CupcakeFlyUpEase},
    JsonMember{"CupcakeScaleSecond", &VisualizerSettings::CupcakeScaleSecond},
    JsonMember{"CupcakeFlyDownDuration", &VisualizerSettings::CupcakeFlyDownDuration},
    JsonMember{"CupcakeFlyDownYOffset", &VisualizerSettings::CupcakeFlyDownYOffset},
    JsonMember{"CupcakeScaleThird", &VisualizerSettings::CupcakeScaleThird},
    JsonMember{"CupcakeFlyDownEase", &VisualizerSettings::CupcakeFlyDownEase},
    JsonMember{"CupcakeFlyFadeDelay", &VisualizerSettings::CupcakeFlyFadeDelay},
    JsonMember{"CupcakeFlyFadeDuration", &VisualizerSettings::CupcakeFlyFadeDuration},
    JsonMember{"MergeEase", &VisualizerSettings::MergeEase},
    JsonMember{"MergeFadeAmount", &VisualizerSettings::MergeFadeAmount},
    JsonMember{"MergeFadeEase", &VisualizerSettings::MergeFadeEase},
    JsonMember{"MergeLayer", &VisualizerSettings::MergeLayer}, JsonMember{"SwapEase", &VisualizerSettings::SwapEase},
    JsonMember{"SwapDuration", &VisualizerSettings::SwapDuration},
    JsonMember{"SwapScaleDelta", &VisualizerSettings::SwapScaleDelta},
    JsonMember{"TurnHighlightingDelay", &VisualizerSettings::TurnHighlightingDelay},
    JsonMember{"TurnSuperBonusNextHighlightDelay", &VisualizerSettings::TurnSuperBonusNextHighlightDelay},
    JsonMember{"TurnSuperBonusHighlightRepeatDelay", &VisualizerSettings::TurnSuperBonusHighlightRepeatDelay},
    JsonMember{"TurnHighlightDuration", &VisualizerSettings::TurnHighlightDuration},
    JsonMember{"TurnHighlightRepeatDelay", &VisualizerSettings::TurnHighlightRepeatDelay});

// Replaces the general Settings for this one type, so code that asks platform for
// VisualizerSettings and code that calls Instance reach the same object.
template <>
VisualizerSettings& Settings<VisualizerSettings>() {
    // The name is a template argument, so it is fixed at compile time and is part of what selects
    // the shared object. Another spelling elsewhere would not name the same settings.
    return SharedSettings<VisualizerSettings, "visualizer_settings">();
}

}  // namespace platform

namespace board_view {

// Hands out a reference that can be written through. A caller that stores it with auto instead of
// auto& gets a copy, and changes to that copy don't reach the shared settings.
VisualizerSettings& VisualizerSettings::Instance() { return platform::Settings<VisualizerSettings>(); }

}  // namespace board_view
