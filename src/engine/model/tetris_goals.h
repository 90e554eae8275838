#pragma once

#include <array>
#include <optional>

#include "engine/model/m3_tier.h"

namespace engine {

// A goal that asks for figures: where a tier and its record keep how many, and in which colour.
struct TetrisGoal {
    M3TaskKind task;
    M3ElementKind form;
    int M3Tier::*count;
    M3Color M3Tier::*color;
    std::optional<TetrisModel> M3TierModel::*record;
};

// clang-format off
inline constexpr std::array TetrisGoals{
    TetrisGoal{M3TaskKind::TetrisS, M3ElementKind::TetrisS,
               &M3Tier::tetrisSCount, &M3Tier::tetrisSColor, &M3TierModel::TetrisS},
    TetrisGoal{M3TaskKind::TetrisT, M3ElementKind::TetrisT,
               &M3Tier::tetrisTCount, &M3Tier::tetrisTColor, &M3TierModel::TetrisT},
    TetrisGoal{M3TaskKind::TetrisSquare, M3ElementKind::TetrisSquare,
               &M3Tier::tetrisSquareCount, &M3Tier::tetrisSquareColor, &M3TierModel::TetrisSquare},
    TetrisGoal{M3TaskKind::TetrisG, M3ElementKind::TetrisG,
               &M3Tier::tetrisGCount, &M3Tier::tetrisGColor, &M3TierModel::TetrisG},
    TetrisGoal{M3TaskKind::TetrisLine, M3ElementKind::TetrisLine,
               &M3Tier::tetrisLineCount, &M3Tier::tetrisLineColor, &M3TierModel::TetrisLine},
};
// clang-format on

}  // namespace engine
