#pragma once

#include <optional>

#include "engine/model/vocabulary.h"

namespace meta {

// The booster that would do what is left of the last goal, when there is hardly a move for it. None most of the time.
std::optional<engine::M3BoosterKind> BoosterThatWouldWin();

}  // namespace meta
