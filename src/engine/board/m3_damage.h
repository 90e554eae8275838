#pragma once

#include <optional>

#include "engine/model/board_entities.h"
#include "engine/ports/m3_effect.h"

namespace engine {

// What a damage may carry along, as a bonus, and how the piece that it hits leaves its cell.
struct ExtraDamageData {
    M3ElementKind Kind = M3ElementKind::None;
    M3Color Color = M3Color::None;
    std::optional<bool> IsHorizontal = std::nullopt;
    bool IsMerge = false;           // the piece slides into the bonus being made instead of exploding
    double AdditionalDuration = 0;  // added to the cell's wait for a new piece
};

// One hit that is to land on a cell at its time on the turn's timeline.
struct M3Damage {
    Position cell{-1, -1};  // (-1, -1): a kite chooses its target when its time comes
    double delay = 0;
    M3DamageType type = M3DamageType::Default;
    bool createHoney = false;  // spreads honey on honey levels
    M3Color color = M3Color::None;
    M3Direction direction = M3Direction::Center;
    int impulse = 0;
    std::optional<Position> scoreCell = std::nullopt;  // where the score is shown; the cell itself when none
    std::optional<Position> fromCell = std::nullopt;   // where the hit comes from; the cell itself when none
    bool moving = false;                               // travels on after landing
    bool stopable = false;                             // a moving one stops at trash and molds
    int charges = -1;                                  // cells that a moving one may hit after its own; -1 = all
    M3EffectRef visualEffect = nullptr;
    ExtraDamageData extraDamage = {};
    bool damageFromRocket = false;
};

}  // namespace engine
