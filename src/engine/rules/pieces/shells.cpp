/*
 * Puts shells back to two lives: once no rockets are charged, a shell at one life that is not
 * among the pieces hurt since the last check gains a life, provided something was hurt at all.
 */
#include "engine/rules/pieces/shells.h"

#include <algorithm>

#include "engine/board/board.h"
#include "engine/model/contains.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/damage.h"
#include "engine/rules/pieces/rockets.h"
#include "engine/rules/rule_rooms.h"

namespace engine {

void Shells::IncreaseLiveIfNoDamage() {
    if (rooms.rockets.HaveCharged()) return;  // hits of the move and of its rockets count together
    const std::vector<M3Element*> hit = rooms.damage.TakeHurtElements();
    if (hit.empty()) return;
    for (M3Element* shell : rooms.board.GetAllElementsOfKind(M3ElementKind::Shell)) {
        // A shell that has just gone from 2 lives to 1 is itself in the list, so it stays open
        // this time.
        if (shell->lives != 1 || Contains(hit, shell)) continue;
        shell->SetLives(2);
        rooms.visualizer.UpdateElemLives(*shell, shell->lives);
    }
}

}  // namespace engine
