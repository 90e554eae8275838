#pragma once

#include "board_view/effects/m3_effect_view.h"

namespace board_view {

// Shines where a bonus from the window before the level is placed, and looks after its own way back.
class ShowPreboosterEffect : public M3EffectView {
protected:
    void OnEffectPlayed() override { Match3Pool().Despawn(GetObject()); }
};

}  // namespace board_view
