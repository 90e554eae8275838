/*
 * Once a match loop's hits are known, shells with one life left that were not hit go back to two
 * lives.
 */
#include "engine/rules/shells.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/model/contains.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/damage.h"
#include "engine/rules/rockets.h"
#include "engine/turn/m3_engine_line.h"

namespace engine {

void Shells::IncreaseLiveIfNoDamage() {
    std::vector<M3Element*>& hit = engine.damage.decreaseLiveElements;
    if (hit.empty() || engine.rockets.HaveCharged()) return;  // hits of the move and of its rockets count together
    for (M3Element* shell : engine.board.GetAllElementsOfKind(M3ElementKind::Shell)) {
        // A shell with one life that is in the list was hit just now, so it stays open.
        if (shell->lives != 1 || Contains(hit, shell)) continue;
        shell->SetLives(2);
        engine.visualizer.UpdateElemLives(*shell, shell->lives);
    }
    // Emptied only here, so hits gathered while rockets are charged stay for the next call.
    hit.clear();
}

}  // namespace engine
