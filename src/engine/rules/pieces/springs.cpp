/*
 * Turns each spring that is not excused for this turn, then forgets the excuses. Ignore collects
 * them beforehand, for instance for springs that Refill has just spawned.
 */
#include "engine/rules/pieces/springs.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/model/contains.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

void Springs::RotateSprings(double turnDelay) {
    for (M3Element* element : rooms.board.Elements()) {
        auto* spring = dynamic_cast<M3SpringElement*>(element);
        if (!spring || Contains(ignoreElementsTurnSprings, element)) continue;
        // Without a started animation isHor keeps its value, so the model doesn't turn ahead of
        // the view.
        if (!rooms.visualizer.TryAnimateSpringView(*spring, turnDelay)) continue;
        spring->isHor = !spring->isHor;
        spring->flowDelay = turnDelay + rooms.visualizer.timings.SpringRotateDuration;
    }
    ignoreElementsTurnSprings.clear();
}

}  // namespace engine
