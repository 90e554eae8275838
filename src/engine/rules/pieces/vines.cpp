/*
 * Keeps the list of pieces held by spreading vines and lets one vine grow per call of
 * HandleVineGrow. TakeTier, Add and Remove keep the list in step with the board, and OnDestroyed
 * also cancels the next growth. A growth changes the model at once, then schedules the views and
 * raises the goal.
 */
#include "engine/rules/pieces/vines.h"

#include <map>
#include <utility>

#include "engine/board/board.h"
#include "engine/board/tiles.h"
#include "engine/ports/match_visualizer_base.h"
#include "engine/rules/goal_progress.h"
#include "engine/rules/pieces/bushes.h"
#include "engine/rules/rule_rooms.h"
#include "platform/random.h"

namespace engine {

void Vines::Reset(bool) {
    vines.clear();
    vineDestroyedThisTurn = false;
}

// The level's vines on pieces with data of their own (springs, cupcakes) hold them, but don't spread.
void Vines::TakeTier() {
    for (M3Element* element : rooms.board.Elements())
        if (IsBlockedByVine(element) && !dynamic_cast<M3AdvancedElement*>(element)) Add(*element);
}

// The piece must leave the list here, since HandleVineGrow follows each pointer in it.
void Vines::OnDestroyed(const M3Element& element) {
    Remove(element);
    vineDestroyedThisTurn = true;
}

void Vines::HandleVineGrow(double delay) {
    // Reading the flag also clears it, so however many vines were destroyed, one growth is lost.
    if (vines.empty() || std::exchange(vineDestroyedThisTurn, false)) return;
    std::map<int, std::vector<M3Element*>> candidates;  // a piece next to two vines counts twice
    for (const M3Element* vine : vines)
        for (const Position side : {Position::Left, Position::Up, Position::Right, Position::Down})
            if (M3Element* near = rooms.board.GetElementAt(vine->GetPosition() + side))
                if (Bushes::ElementCanBeEatenByBush(*near))
                    candidates[Bushes::GetVineSpotPriority(*near)].push_back(near);
    if (candidates.empty()) return;

    // The map is sorted by priority, so its first entry has the lowest number. With two pieces at
    // 0 and five at 1, the choice is between the two.
    M3Element& taken = *rooms.random.Pick(candidates.begin()->second);
    taken.blocker = MakeElementBlocker(M3ElementBlockerKind::Vine, 1);
    Add(taken);
    // The vine's own view waits until the appear effect has played.
    const double seen =
        delay + rooms.visualizer.ShowVineAppearEffect(delay, rooms.board.GenerateM3Position(taken.GetPosition()));
    rooms.visualizer.CreateVineBlockerView(seen, taken);
    rooms.visualizer.UpdateTilableElementsBlockers(rooms.tiles.GetNearBlockersOfSameKind(taken, false), seen);
    // The new vine has to be destroyed as well, so the target grows with it.
    rooms.goals.RaiseTarget(M3TaskKind::Vine, 1, delay);
}

}  // namespace engine
