/*
 * Turns each spring on the board the other way, unless Ignore has named it for this turn or its
 * view can't be animated.
 */
#include "engine/rules/springs.h"

#include <algorithm>

#include "engine/core/board.h"
#include "engine/core/m3_engine_line.h"
#include "engine/core/match_visualizer_base.h"
#include "engine/model/contains.h"

namespace engine {

void Springs::RotateSprings(double turnDelay) {
    for (M3Element* element : engine.board.elements) {
        auto* spring = dynamic_cast<M3SpringElement*>(element);
        if (!spring || Contains(ignoreElementsTurnSprings, spring)) continue;
        // The model turns only when the view does, so the two can't disagree.
        if (!engine.visualizer.TryAnimateSpringView(*spring, turnDelay)) continue;
        spring->isHor = !spring->isHor;
        spring->flowDelay = turnDelay + engine.visualizer.timings.SpringRotateDuration;
    }
    // Emptied after the loop, so a spring is spared for one call only.
    ignoreElementsTurnSprings.clear();
}

}  // namespace engine
