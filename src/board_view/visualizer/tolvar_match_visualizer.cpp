#include "board_view/visualizer/tolvar_match_visualizer.h"

#include "board_view/view_sounds.h"

namespace board_view {

TolvarMatchVisualizer::TolvarMatchVisualizer() {
    ViewSounds() = [this](std::string_view clip, double volume) {
        if (rooms) rooms->PlaySound(clip, {.volume = volume});
    };
}

TolvarMatchVisualizer::~TolvarMatchVisualizer() { ViewSounds() = nullptr; }

}  // namespace board_view
