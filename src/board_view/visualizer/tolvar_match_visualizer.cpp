/*
 * Routes the shared ViewSounds hook to this visualizer's rooms while it lives, and gives the
 * engine the colours that the current look allows.
 */
#include "board_view/visualizer/tolvar_match_visualizer.h"

#include "board_view/config/m3_elements_config.h"
#include "board_view/view_sounds.h"
#include "engine/ports/board_config.h"

namespace board_view {

TolvarMatchVisualizer::TolvarMatchVisualizer() {
    ViewSounds() = [this](std::string_view clip, double volume) {
        if (rooms) rooms->PlaySound(clip, {.volume = volume});
    };
    engine::MatchDependencies::Instance().BoardConfig.AllowedColors = PresentLook().GetAllowedColors();
}

// The hook's function captures this, so it must be emptied before the object goes.
TolvarMatchVisualizer::~TolvarMatchVisualizer() { ViewSounds() = nullptr; }

}  // namespace board_view
