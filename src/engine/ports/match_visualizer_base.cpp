/*
 * Defaults of a board that shows nothing: resetting ends at once, and a firefly answers with its
 * own delay.
 */
#include "engine/ports/match_visualizer_base.h"

#include "engine/ports/firefly.h"

namespace engine {

platform::Routine MatchVisualizerBase::ResetViews() { co_return; }

double MatchVisualizerBase::CreateFirefly(const Firefly& firefly, platform::Vector2) { return firefly.delay; }

}  // namespace engine
