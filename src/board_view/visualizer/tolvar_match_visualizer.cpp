#include "board_view/visualizer/tolvar_match_visualizer.h"

namespace board_view {

// Every operation has one answer, and none is left open.
static_assert(!std::is_abstract_v<TolvarMatchVisualizer>);

}  // namespace board_view
