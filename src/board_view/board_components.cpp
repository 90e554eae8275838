#include "board_view/board_components.h"

#include "board_view/cells/cover_views.h"
#include "board_view/cells/m3_conveyor_view.h"
#include "board_view/cells/m3_native_cell_view.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/destroy/generic_destroy_view.h"
#include "board_view/effects/awesome_word_effect.h"
#include "board_view/effects/cell_glow_effect.h"
#include "board_view/effects/evo_bomb_preappear.h"
#include "board_view/effects/lighting_line.h"
#include "board_view/effects/m3_effect_view.h"
#include "board_view/effects/native_flyers.h"
#include "board_view/effects/visual_connection_line.h"
#include "board_view/pieces/blocker_views.h"
#include "board_view/pieces/bonus_views.h"
#include "board_view/pieces/drop_views.h"
#include "board_view/pieces/heart_view.h"
#include "board_view/pieces/m3_element_view.h"
#include "board_view/pieces/marble_views.h"
#include "board_view/visualizer/board_frame.h"
#include "platform/component_types.h"

namespace platform {

using namespace board_view;

template <>
constexpr auto JsonMembers<Range> = std::tuple{JsonMember{"Min", &Range::Min}, JsonMember{"Max", &Range::Max}};

template <>
constexpr auto JsonMembers<EditorStateSettings> =
    std::tuple{JsonMember{"StartTimeFactor", &EditorStateSettings::StartTimeFactor},
               JsonMember{"Speed", &EditorStateSettings::Speed}};

template <>
constexpr auto JsonMembers<ElementAnimator> = std::tuple{
    JsonMember{"clips", &ElementAnimator::clips}, JsonMember{"playAutomatically", &ElementAnimator::playAutomatically},
    JsonMember{"settings", &ElementAnimator::settings}};

template <>
constexpr auto JsonMembers<DestroyAnimator> = JsonMembers<ElementAnimator>;

template <>
constexpr auto JsonMembers<M3EffectView> = std::tuple{JsonMember{"AnimationName", &M3EffectView::AnimationName}};

template <>
constexpr auto JsonMembers<LightingLine> = std::tuple{JsonMember{"bonusesData", &LightingLine::bonusesData}};

template <>
constexpr auto JsonMembers<M3CellGlowEffect> =
    std::tuple{JsonMember{"fadeOutDuration", &M3CellGlowEffect::fadeOutDuration},
               JsonMember{"showDuration", &M3CellGlowEffect::showDuration}};

template <>
constexpr auto JsonMembers<BonusIconController> =
    std::tuple{JsonMember{"KiteSprite", &BonusIconController::KiteSprite},
               JsonMember{"LineSprite", &BonusIconController::LineSprite},
               JsonMember{"LineVerticalSprite", &BonusIconController::LineVerticalSprite},
               JsonMember{"BombSprite", &BonusIconController::BombSprite},
               JsonMember{"LightningSprite", &BonusIconController::LightningSprite}};

constexpr auto SpritesOfBlockers = std::tuple{JsonMember{"Sprites", &M3BlockerPieceView::Sprites}};
template <>
constexpr auto JsonMembers<M3NativeBoxView> = SpritesOfBlockers;
template <>
constexpr auto JsonMembers<M3NativeGraniteView> = SpritesOfBlockers;
template <>
constexpr auto JsonMembers<M3NativeFireworks> = SpritesOfBlockers;

template <>
constexpr auto JsonMembers<M3NativeIce> = std::tuple{JsonMember{"FrontSprites", &M3NativeIce::FrontSprites},
                                                     JsonMember{"BackSprites", &M3NativeIce::BackSprites}};

template <>
constexpr auto JsonMembers<M3LivesView> =
    std::tuple{JsonMember{"Sprites", &M3LivesView::Sprites}, JsonMember{"touch", &M3LivesView::touch},
               JsonMember{"damage", &M3LivesView::damage}};

template <>
constexpr auto JsonMembers<M3NativeLightningView> =
    std::tuple{JsonMember{"ColoredSprites", &M3NativeLightningView::ColoredSprites}};

template <>
constexpr auto JsonMembers<M3NativeEvoBombView> =
    std::tuple{JsonMember{"SpriteLevel1", &M3NativeEvoBombView::SpriteLevel1},
               JsonMember{"SpriteLevel2", &M3NativeEvoBombView::SpriteLevel2},
               JsonMember{"SpriteLevel3", &M3NativeEvoBombView::SpriteLevel3}};

template <>
constexpr auto JsonMembers<M3NativeCellView> = std::tuple{
    JsonMember{"Spawner", &M3NativeCellView::Spawner}, JsonMember{"CustomSpawner1", &M3NativeCellView::CustomSpawner1},
    JsonMember{"CustomSpawner2", &M3NativeCellView::CustomSpawner2},
    JsonMember{"CustomSpawner3", &M3NativeCellView::CustomSpawner3},
    JsonMember{"CustomSpawnerEmpty", &M3NativeCellView::CustomSpawnerEmpty}};

template <>
constexpr auto JsonMembers<M3HalfHearthView> = std::tuple{JsonMember{"Sprites", &M3HalfHearthView::Sprites}};

template <>
constexpr auto JsonMembers<AwesomeWordEffect> =
    std::tuple{JsonMember{"awesomeWords", &AwesomeWordEffect::awesomeWords},
               JsonMember{"fxSounds", &AwesomeWordEffect::fxSounds}};

template <>
constexpr auto JsonMembers<M3Bubble> =
    std::tuple{JsonMember{"Full01", &M3Bubble::Full01}, JsonMember{"Full02", &M3Bubble::Full02}};

template <>
constexpr auto JsonMembers<M3HoneyView> =
    std::tuple{JsonMember{"bodyVariants", &M3HoneyView::bodyVariants},
               JsonMember{"availableRotations", &M3HoneyView::availableRotations}};

template <>
constexpr auto JsonMembers<M3ConveyorView> = std::tuple{
    JsonMember{"Full", &M3ConveyorView::Full},         JsonMember{"hor", &M3ConveyorView::hor},
    JsonMember{"vert", &M3ConveyorView::vert},         JsonMember{"topLeft", &M3ConveyorView::topLeft},
    JsonMember{"topRight", &M3ConveyorView::topRight}, JsonMember{"botLeft", &M3ConveyorView::botLeft},
    JsonMember{"botRight", &M3ConveyorView::botRight}};

}  // namespace platform

namespace board_view {

void AddBoardComponents() {
    platform::ComponentTypes::Add<
        // The board.
        M3ElementView, M3NativeCellView, M3WallView, M3GroupDestroyView, VisualConnectionLine,
        M3Bubble, M3HoneyView, M3Mist, M3TopazView, M3ConveyorView,
        // Pieces and covers.
        M3GenericMarbleView, M3NativeMarbleView, BonusIconController, M3NativeBoxView, M3NativeGraniteView,
        M3NativeFireworks, M3NativeBoxWithBolts, M3HalfHearthView, M3NativeIce, M3DropElementView, M3LivesView, M3NativeSpringView,
        M3NativeKiteBonusView, M3NativeLightningView, M3SimpleBombView, M3NativeEvoBombView,
        // Effects and ends.
        M3EffectView, AwesomeWordEffect, M3CellGlowEffect, EvoBombPreappear, M3GenericDestroyView, M3NativeLineEffect, M3NativeKiteEffect,
        M3KiteTargetEffect, M3Firefly, LightingLineEffect, LightingLine, ElementAnimator, DestroyAnimator>();
}

}  // namespace board_view
