#pragma once

#include "board_view/effects/m3_effect_view.h"

namespace board_view {

// Shines where a pre-booster's bonus is placed or a key leaves its bunch, and goes back to the pool by itself.
class ShowPreboosterEffect : public M3EffectView {
protected:
    void OnEffectPlayed() override { Match3Pool().Despawn(GetObject()); }
};

}  // namespace board_view
