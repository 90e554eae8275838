/*
 * Ties the effect and destroy views to the template data that fills them. Each JsonMembers table
 * pairs a key with the field it sets, and AddEffectComponents hands the component types to
 * platform::ComponentTypes. One value, the wave pattern of LineWaveAnimator, is read by a function
 * instead of a plain field entry. The keys are texts of their own, so renaming a field in C++ does
 * not rename its key.
 */
#include "board_view/effects/effect_components.h"

#include "board_view/destroy/lightning_destroy_view.h"
#include "board_view/destroy/other_destroy_views.h"
#include "board_view/destroy/sheet_destroy_views.h"
#include "board_view/effects/animator_effects.h"
#include "board_view/effects/awesome_word_effect.h"
#include "board_view/effects/cell_glow_effect.h"
#include "board_view/effects/dark_effects.h"
#include "board_view/effects/evo_bomb_preappear.h"
#include "board_view/effects/heart_tail.h"
#include "board_view/effects/lighting_line.h"
#include "board_view/effects/lightning_effects.h"
#include "board_view/effects/line_wave_animator.h"
#include "board_view/effects/native_flyers.h"
#include "board_view/effects/particle_ends.h"
#include "board_view/effects/ray_effector.h"
#include "board_view/effects/sheet_effects.h"
#include "board_view/effects/sheet_flyers.h"
#include "board_view/effects/show_prebooster_effect.h"
#include "board_view/effects/thrown_things.h"
#include "board_view/effects/visual_connection_line.h"
#include "platform/component_types.h"

namespace platform {

using namespace board_view;

// A specialization of JsonMembers holds for one exact type and is not inherited, so
// ShowPreboosterEffect and the lightning ray and combo take this shared tuple into their own
// tables.
constexpr auto MembersOfEffects = std::tuple{JsonMember{"AnimationName", &M3EffectView::AnimationName},
                                             JsonMember{"playsWhenSpawned", &M3EffectView::playsWhenSpawned}};
// Specializations belong to the template's own namespace and must stand before the first use that
// would instantiate the general one, hence their place above AddEffectComponents.
template <>
constexpr auto JsonMembers<M3EffectView> = MembersOfEffects;

constexpr auto MembersOfAnimatorEffects =
    std::tuple{JsonMember{"AnimatorTriggerName", &M3AnimatorEffect::AnimatorTriggerName},
               JsonMember{"reverseRootScaled", &M3AnimatorEffect::reverseRootScaled}};
template <>
constexpr auto JsonMembers<M3FingerEffect> = MembersOfAnimatorEffects;
template <>
constexpr auto JsonMembers<M3UIEffect> = MembersOfAnimatorEffects;

template <>
constexpr auto JsonMembers<ShowPreboosterEffect> = MembersOfEffects;

// SetTarget divides by ReferenceDistance, so a template must not give 0.
template <>
constexpr auto JsonMembers<M3LightningRayEffect> = std::tuple_cat(
    MembersOfEffects, std::tuple{JsonMember{"ScaleWhole", &M3LightningRayEffect::ScaleWhole},
                                 JsonMember{"ReferenceDistance", &M3LightningRayEffect::ReferenceDistance}});

// A colour without an entry leaves the ball with the sprite it has.
template <>
constexpr auto JsonMembers<M3LightningComboEffect> =
    std::tuple_cat(MembersOfEffects, std::tuple{JsonMember{"ColoredSprites", &M3LightningComboEffect::ColoredSprites}});

// A bonus kind without a picture here leaves the icon's sprite unchanged.
template <>
constexpr auto JsonMembers<LightingLine> = std::tuple{JsonMember{"bonusesData", &LightingLine::bonusesData}};

// The colours stay text until Show parses them, and text that cannot be parsed becomes the default
// stage::Color. showDuration is multiplied at each Show, while fadeOutDuration is used as it is.
template <>
constexpr auto JsonMembers<M3CellGlowEffect> =
    std::tuple{JsonMember{"startColor", &M3CellGlowEffect::startColor},
               JsonMember{"startBonusColor", &M3CellGlowEffect::startBonusColor},
               JsonMember{"fadeOutDuration", &M3CellGlowEffect::fadeOutDuration},
               JsonMember{"showDuration", &M3CellGlowEffect::showDuration}};

template <>
constexpr auto JsonMembers<M3KiteTargetEffect> =
    std::tuple{JsonMember{"startColor", &M3KiteTargetEffect::startColor},
               JsonMember{"showDuration", &M3KiteTargetEffect::showDuration},
               JsonMember{"effectorLoopDuration", &M3KiteTargetEffect::effectorLoopDuration},
               JsonMember{"effectorMaxAlpha", &M3KiteTargetEffect::effectorMaxAlpha},
               JsonMember{"effectorMinAlpha", &M3KiteTargetEffect::effectorMinAlpha}};

// A template sets how dark the screen gets but not how fast, since the fade times are constants in
// dark_effects.cpp.
template <>
constexpr auto JsonMembers<M3ScreenDarkEffect> =
    std::tuple{JsonMember{"targetAlpha", &M3ScreenDarkEffect::targetAlpha}};

template <>
constexpr auto JsonMembers<M3LeafEffect> = std::tuple{JsonMember{"simpleColor", &M3LeafEffect::simpleColor},
                                                      JsonMember{"immoColor", &M3LeafEffect::immoColor}};

template <>
constexpr auto JsonMembers<M3LightningEffect> =
    std::tuple{JsonMember{"waveScaleStep", &M3LightningEffect::waveScaleStep},
               JsonMember{"halfDelta", &M3LightningEffect::halfDelta}};

template <>
constexpr auto JsonMembers<M3KiteArrowsTargetEffect> =
    std::tuple{JsonMember{"endDelay", &M3KiteArrowsTargetEffect::endDelay}};

template <>
constexpr auto JsonMembers<M3ParticleCompleteHandler> =
    std::tuple{JsonMember{"calls", &M3ParticleCompleteHandler::calls}};

template <>
constexpr auto JsonMembers<LineWaveAnimator> = std::tuple{JsonMember{"AnimateEnds", &LineWaveAnimator::AnimateEnds},
                                                          JsonMember{"AnimateWaving", &LineWaveAnimator::AnimateWaving},
                                                          JsonMember{"AnimationAxis", &LineWaveAnimator::AnimationAxis},
                                                          JsonMember{"WaveStrenght", &LineWaveAnimator::WaveStrenght},
                                                          JsonMember{"Offset", &LineWaveAnimator::Offset},
                                                          JsonMember{"Speed", &LineWaveAnimator::Speed},
                                                          JsonMember{"RandomOffset", &LineWaveAnimator::RandomOffset},
                                                          JsonMember{"Resolution", &LineWaveAnimator::Resolution},
                                                          JsonMember{"Segments", &LineWaveAnimator::Segments}};

// This is a value inside the map of AwesomeWordEffect, not a component, so it has a table but no
// entry in AddEffectComponents.
template <>
constexpr auto JsonMembers<AwesomeWordModel> =
    std::tuple{JsonMember{"text", &AwesomeWordModel::text}, JsonMember{"plate", &AwesomeWordModel::plate},
               JsonMember{"toy", &AwesomeWordModel::toy}, JsonMember{"soundNames", &AwesomeWordModel::soundNames}};

template <>
constexpr auto JsonMembers<AwesomeWordEffect> = std::tuple{JsonMember{"awesomeWords", &AwesomeWordEffect::awesomeWords},
                                                           JsonMember{"fxSounds", &AwesomeWordEffect::fxSounds}};

template <>
constexpr auto JsonMembers<M3NativeMarbleDestroyView> =
    std::tuple{JsonMember{"spriteColor", &M3NativeMarbleDestroyView::spriteColor}};

template <>
constexpr auto JsonMembers<M3LightningDestroyView> =
    std::tuple{JsonMember{"ColoredSprites", &M3LightningDestroyView::ColoredSprites}};

template <>
constexpr auto JsonMembers<M3BonusMatchRoundDestroyView> =
    std::tuple{JsonMember{"poolDestroyView", &M3BonusMatchRoundDestroyView::poolDestroyView}};

}  // namespace platform

namespace board_view {
namespace {

// The stored form is a list of number pairs, which a function turns into a curve: [[0, 0], [0.5,
// 1]] becomes the keys {0, 0} and {0.5, 1}.
constexpr platform::TemplateWord<LineWaveAnimator> WaveWords[]{
    {"WavePattern", [](LineWaveAnimator& wave, const platform::JsonValue& keys) {
         std::vector<stage::Curve::Key> read;
         for (std::size_t i = 0; i < keys.ItemCount(); ++i)
             read.push_back({keys.ItemAt(i).ItemAt(0).Number(), keys.ItemAt(i).ItemAt(1).Number()});
         // The keys are gathered first and assigned at once, so they replace the earlier pattern
         // instead of adding to it.
         wave.WavePattern = std::move(read);
     }}};

}  // namespace

void AddEffectComponents() {
    // Added by itself because it brings its own word reader along, which the lists below do not.
    platform::ComponentTypes::Add<LineWaveAnimator>(WaveWords);
    // A new effect needs its header included above, a place in this list and, if a template sets
    // its fields, a JsonMembers table. Types without a table in this file, such as
    // M3BackDarkEffect, are listed all the same.
    platform::ComponentTypes::Add<
        // Effects.
        M3EffectView, ShowPreboosterEffect, AwesomeWordEffect, M3CellGlowEffect, EvoBombPreappear, M3ScreenDarkEffect,
        M3BackDarkEffect, M3FingerEffect, M3UIEffect, M3LightningStrike, M3LightningRayEffect, M3LightningComboEffect,
        VisualConnectionLine, LightingLineEffect, LightingLine, M3RayEffector, M3ParticleCompleteHandler,
        M3DestroyParticleEffect,
        // Effects made of sheet clips.
        M3DustEffect, M3BombMatchSpawnEffect, M3TeleportInEffect, M3LeafEffect, M3BushAppearEffect,
        M3BushConnectorAppearEffect, M3LightningEffect,
        // What flies, and the marks on its targets.
        M3NativeLineEffect, M3RayEffect, M3NativeKiteEffect, M3KiteEffect, M3KiteTargetEffect, M3KiteArrowsTargetEffect,
        M3HoneyPotKiteEffect, M3KeysBunchKiteEffect, M3Firefly, M3HearthTailView>();
    // Of these, M3NativeMarbleDestroyView, M3LightningDestroyView and M3BonusMatchRoundDestroyView
    // have tables above.
    platform::ComponentTypes::Add<
        // What breaks up.
        M3GenericDestroyView, M3NativeMarbleDestroyView, M3ChainDestroyView, M3LightningDestroyView,
        M3ParticleDestroyView, M3AnimatorDestroyView, M3HoneyPotCapDestroyView, M3BonusMatchRoundDestroyView,
        // What breaks up, made of sheet clips.
        M3MarbleDestroyView, M3SouvenirDestroyView, M3ShellDestroyView, M3SlimeDestroyView, M3DuckDestroyView,
        M3Snow1DestroyView, M3Snow2DestroyView, M3IceDestroyView, M3FireworksDestroyView, M3FireworksDamageView,
        M3GraniteADestroyView, M3GraniteBDestroyView, M3GroundDestroyView, M3BushDestroyView, M3HoneyPotDestroyView,
        M3Box1DestroyView, M3Box2DestroyView, M3Box3DestroyView, M3EvoBomb2DestroyView, M3EvoBomb3DestroyView,
        M3EvoBomb4DestroyView, RocketExplosion>();
}

}  // namespace board_view
