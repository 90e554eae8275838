#include "board_view/visualizer/tolvar_match_visualizer.h"

#include "board_view/view_sounds.h"
#include "platform/stage/sorting_layer.h"

namespace board_view {

TolvarMatchVisualizer::TolvarMatchVisualizer() {
    stage::SortingLayers::Set({"Back", "Rim", "Cells", "Covers", "Walls", "Default", "Element", "Mists",
                               "Bonus Merge Target", "Ray Effector Add", "Effects", "Booster Damaged"});
    ViewSounds() = [this](std::string_view clip, double volume) {
        if (rooms) rooms->PlaySound(clip, {.volume = volume});
    };
}

TolvarMatchVisualizer::~TolvarMatchVisualizer() { ViewSounds() = nullptr; }

}  // namespace board_view
