#include "board_view/visualizer/tolvar_match_visualizer.h"

#include "board_view/view_sounds.h"
#include "platform/stage/sorting_layer.h"

namespace board_view {

TolvarMatchVisualizer::TolvarMatchVisualizer() {
    stage::SortingLayers::Set({"Back", "Rim", "Cells", "Covers", "Default", "Element", "Bonus Merge Target",
                               "Ray Effector Add", "Effects", "Booster Damaged"});
    ViewSounds() = [this](std::string_view clip) {
        if (rooms) rooms->PlaySound(clip);
    };
}

TolvarMatchVisualizer::~TolvarMatchVisualizer() { ViewSounds() = nullptr; }

}  // namespace board_view
