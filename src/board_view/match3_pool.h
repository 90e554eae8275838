#pragma once

#include "platform/pool.h"

namespace board_view {

// Everything on the board comes from this pool and goes back to it.
inline platform::Pool& Match3Pool() { return platform::Pool::Named("Match3"); }

}  // namespace board_view
