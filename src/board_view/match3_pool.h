#pragma once

#include "platform/pool.h"

namespace board_view {

// All views of the board come from this pool and go back to it.
inline platform::Pool& Match3Pool() { return platform::Pool::Named("Match3"); }

}  // namespace board_view
