/*
 * Supplies the default reset of the board's views, an empty coroutine.
 */
#include "engine/ports/visuals/cell_visuals.h"

namespace engine {

platform::Routine CellVisuals::ResetViews() { co_return; }

}  // namespace engine
