/*
 * Lists which members of the views of squares, covers and belts are filled from JSON, and then
 * registers those views as components. A table is a tuple of pairs, each a key and a pointer to a
 * member; the tables that several views share come first and are joined into the longer ones. They
 * specialise a template of the platform namespace, so they stand in that namespace, and they come
 * before AddCellComponents because a specialisation has to be declared ahead of a use that would
 * instantiate the general template.
 */
#include "board_view/cells/cell_components.h"

#include "board_view/cells/colored_tile.h"
#include "board_view/cells/m3_cell_blocker_view.h"
#include "board_view/cells/m3_cell_view.h"
#include "board_view/cells/m3_conveyor_view.h"
#include "board_view/cells/m3_native_cell_view_textured.h"
#include "board_view/cells/m3_wall_view.h"
#include "board_view/cells/own_covers.h"
#include "platform/component_types.h"

namespace platform {

using namespace board_view;

// A key is separate from the C++ name beside it: the member can be renamed freely, but a changed
// string no longer matches data that holds the old one.
constexpr auto MembersOfMarks = std::tuple{JsonMember{"EffectorLoopDuration", &MarkedCellView::EffectorLoopDuration},
                                           JsonMember{"EffectorMaxAlpha", &MarkedCellView::EffectorMaxAlpha},
                                           JsonMember{"EffectorMinAlpha", &MarkedCellView::EffectorMinAlpha}};
// Copies the three entries above and adds four, so a view built on this table starts with seven.
// An entry added to the shared tables reaches every table joined from them.
constexpr auto MembersOfSprites =
    std::tuple_cat(MembersOfMarks, std::tuple{JsonMember{"Spawner", &SpriteCellView::Spawner},
                                              JsonMember{"CustomSpawner1", &SpriteCellView::CustomSpawner1},
                                              JsonMember{"CustomSpawner2", &SpriteCellView::CustomSpawner2},
                                              JsonMember{"CustomSpawner3", &SpriteCellView::CustomSpawner3}});

// Pointers to members of MarkedCellView work here because M3CellView derives from it.
template <>
constexpr auto JsonMembers<M3CellView> = MembersOfMarks;

template <>
constexpr auto JsonMembers<M3NativeCellView> =
    std::tuple_cat(MembersOfSprites, std::tuple{JsonMember{"InnerTileSize", &M3NativeCellView::InnerTileSize}});

// Seven shared entries and sixteen of its own make twenty-three. A picture added to the class is
// not filled through this table until it is listed here as well.
template <>
constexpr auto JsonMembers<M3NativeCellViewTextured> = std::tuple_cat(
    MembersOfSprites, std::tuple{JsonMember{"outLeftUp", &M3NativeCellViewTextured::outLeftUp},
                                 JsonMember{"outRightUp", &M3NativeCellViewTextured::outRightUp},
                                 JsonMember{"outRightDown", &M3NativeCellViewTextured::outRightDown},
                                 JsonMember{"outLeftDown", &M3NativeCellViewTextured::outLeftDown},
                                 JsonMember{"outVertLeftUp", &M3NativeCellViewTextured::outVertLeftUp},
                                 JsonMember{"outVertRightUp", &M3NativeCellViewTextured::outVertRightUp},
                                 JsonMember{"outHorRightUp", &M3NativeCellViewTextured::outHorRightUp},
                                 JsonMember{"outHorRightDown", &M3NativeCellViewTextured::outHorRightDown},
                                 JsonMember{"insideLeftUp", &M3NativeCellViewTextured::insideLeftUp},
                                 JsonMember{"insideRightUp", &M3NativeCellViewTextured::insideRightUp},
                                 JsonMember{"insideRightDown", &M3NativeCellViewTextured::insideRightDown},
                                 JsonMember{"insideLeftDown", &M3NativeCellViewTextured::insideLeftDown},
                                 JsonMember{"chessBG", &M3NativeCellViewTextured::chessBG},
                                 JsonMember{"chessBGCorner", &M3NativeCellViewTextured::chessBGCorner},
                                 JsonMember{"fillSprite", &M3NativeCellViewTextured::fillSprite},
                                 JsonMember{"fillRoundedSprite", &M3NativeCellViewTextured::fillRoundedSprite}});

template <>
constexpr auto JsonMembers<M3Bubble> =
    std::tuple{JsonMember{"Full01", &M3Bubble::Full01}, JsonMember{"Full02", &M3Bubble::Full02}};

template <>
constexpr auto JsonMembers<M3HoneyView> =
    std::tuple{JsonMember{"bodyVariants", &M3HoneyView::bodyVariants},
               JsonMember{"availableRotations", &M3HoneyView::availableRotations}};

// The seven pictures are listed but the two animation names are not, so this table leaves those at
// their defaults, "forward" and "corner".
template <>
constexpr auto JsonMembers<M3ConveyorView> =
    std::tuple{JsonMember{"Full", &M3ConveyorView::Full},         JsonMember{"hor", &M3ConveyorView::hor},
               JsonMember{"vert", &M3ConveyorView::vert},         JsonMember{"topLeft", &M3ConveyorView::topLeft},
               JsonMember{"topRight", &M3ConveyorView::topRight}, JsonMember{"botLeft", &M3ConveyorView::botLeft},
               JsonMember{"botRight", &M3ConveyorView::botRight}};

}  // namespace platform

namespace board_view {

// A table alone registers nothing: a new view has to be named in this list, too. Some of the types
// here, such as ColoredTile and M3SnowView, have no table above.
void AddCellComponents() {
    platform::ComponentTypes::Add<M3CellView, M3NativeCellView, M3NativeCellViewTextured, ColoredTile, M3SnowView,
                                  M3SlimeView, M3Bubble, M3HoneyView, M3Mist, M3TopazView, M3WallView,
                                  M3ConveyorView>();
}

}  // namespace board_view
