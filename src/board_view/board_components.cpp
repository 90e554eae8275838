/*
 * Gives the stage the names and order of the board's sorting layers, names the still ones, and
 * registers the component types of pieces, cells and effects.
 */
#include "board_view/board_components.h"

#include "board_view/cells/cell_components.h"
#include "board_view/config/sorting_layer_setter.h"
#include "board_view/effects/effect_components.h"
#include "board_view/pieces/piece_components.h"
#include "board_view/visualizer/board_frame.h"
#include "platform/component_types.h"
#include "platform/stage/sorting_layer.h"
#include "platform/stage/still_layers.h"

namespace board_view {

void AddBoardComponents() {
    stage::SortingLayers::Set({"Back", "Rim", "Cells", "Covers", "Walls", "Default", "Element", "Mists",
                               "Bonus Merge Target", "Ray Effector Add", "Effects", "Booster Damaged"});
    // Both names have to be spelled as in the list above, where they stand side by side.
    stage::StillLayers::Set("Rim", "Cells");
    AddPieceComponents();
    AddCellComponents();
    AddEffectComponents();
    platform::ComponentTypes::Add<M3GroupDestroyView, SortingLayerSetter>();
}

}  // namespace board_view
