#include "engine/rules/shells.h"

#include <algorithm>

#include "engine/core/board.h"
#include "engine/core/m3_engine_line.h"
#include "engine/core/match_visualizer_base.h"
#include "engine/model/contains.h"
#include "engine/rules/damage.h"
#include "engine/rules/rockets.h"

namespace engine {

void Shells::IncreaseLiveIfNoDamage() {
    std::vector<M3Element*>& hit = engine.damage.decreaseLiveElements;
    if (hit.empty() || engine.rockets.HaveCharged()) return;  // hits of the move and of its rockets count together
    for (M3Element* shell : engine.board.GetAllElementsOfKind(M3ElementKind::Shell)) {
        if (shell->lives != 1 || Contains(hit, shell)) continue;
        shell->SetLives(2);
        engine.visualizer.UpdateElemLives(*shell, shell->lives);
    }
    hit.clear();
}

}  // namespace engine
