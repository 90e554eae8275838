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
#include "board_view/pieces/piece_components.h"
#include "board_view/visualizer/board_frame.h"
#include "platform/component_types.h"

namespace platform {

using namespace board_view;

template <>
constexpr auto JsonMembers<M3EffectView> = std::tuple{JsonMember{"AnimationName", &M3EffectView::AnimationName}};

template <>
constexpr auto JsonMembers<LightingLine> = std::tuple{JsonMember{"bonusesData", &LightingLine::bonusesData}};

template <>
constexpr auto JsonMembers<M3CellGlowEffect> =
    std::tuple{JsonMember{"fadeOutDuration", &M3CellGlowEffect::fadeOutDuration},
               JsonMember{"showDuration", &M3CellGlowEffect::showDuration}};

template <>
constexpr auto JsonMembers<M3NativeCellView> = std::tuple{
    JsonMember{"Spawner", &M3NativeCellView::Spawner}, JsonMember{"CustomSpawner1", &M3NativeCellView::CustomSpawner1},
    JsonMember{"CustomSpawner2", &M3NativeCellView::CustomSpawner2},
    JsonMember{"CustomSpawner3", &M3NativeCellView::CustomSpawner3},
    JsonMember{"CustomSpawnerEmpty", &M3NativeCellView::CustomSpawnerEmpty}};

template <>
constexpr auto JsonMembers<AwesomeWordEffect> = std::tuple{JsonMember{"awesomeWords", &AwesomeWordEffect::awesomeWords},
                                                           JsonMember{"fxSounds", &AwesomeWordEffect::fxSounds}};

template <>
constexpr auto JsonMembers<M3Bubble> =
    std::tuple{JsonMember{"Full01", &M3Bubble::Full01}, JsonMember{"Full02", &M3Bubble::Full02}};

template <>
constexpr auto JsonMembers<M3HoneyView> =
    std::tuple{JsonMember{"bodyVariants", &M3HoneyView::bodyVariants},
               JsonMember{"availableRotations", &M3HoneyView::availableRotations}};

template <>
constexpr auto JsonMembers<M3ConveyorView> =
    std::tuple{JsonMember{"Full", &M3ConveyorView::Full},         JsonMember{"hor", &M3ConveyorView::hor},
               JsonMember{"vert", &M3ConveyorView::vert},         JsonMember{"topLeft", &M3ConveyorView::topLeft},
               JsonMember{"topRight", &M3ConveyorView::topRight}, JsonMember{"botLeft", &M3ConveyorView::botLeft},
               JsonMember{"botRight", &M3ConveyorView::botRight}};

}  // namespace platform

namespace board_view {

void AddBoardComponents() {
    AddPieceComponents();
    platform::ComponentTypes::Add<
        // The board.
        M3NativeCellView, M3WallView, M3GroupDestroyView, VisualConnectionLine, M3Bubble, M3HoneyView, M3Mist,
        M3TopazView, M3ConveyorView,
        // Effects and ends.
        M3EffectView, AwesomeWordEffect, M3CellGlowEffect, EvoBombPreappear, M3GenericDestroyView, M3NativeLineEffect,
        M3NativeKiteEffect, M3KiteTargetEffect, M3Firefly, LightingLineEffect, LightingLine>();
}

}  // namespace board_view
