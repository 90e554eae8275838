#pragma once

#include <optional>

#include "engine/model/vocabulary.h"

namespace meta {

// The booster that could still win the board, when one goal and hardly a move are left. None most of the time.
std::optional<engine::M3BoosterKind> BoosterThatWouldWin();

}  // namespace meta
